/**
 * 45 products on sale. A variant's id is its product's × 100 + its place: 102 is the second of product 1.
 *
 * 1 three variants, the last sold out · 2 two prices · 3 twelve variants · 4 a single variant · 5 a long title ·
 * 6 sold out · 7 no picture and no description · 8 only 2 left · 46 taken off the shelves
 */
import { type Ware, goodsPictures } from '../../art/goods.ts';
import type { Product } from '../shelves.ts';

/**
 * Each kind below points to one of these ids through its categoryId, and the catalogue's filter
 * compares the same numbers.
 */
export const categories = [
  { id: 1, title: '电竞外设' },
  { id: 2, title: '战队服饰' },
  { id: 3, title: '潮玩周边' },
  { id: 4, title: '桌面生活' },
];

/** A variant's title, what it costs more than the first, and its stock where that matters. */
type Choice = [title: string, surcharge?: number, stock?: number];
/**
 * What products of one ware share unless their sketch says otherwise.
 */
type Kind = { categoryId: number; subtitle: string; detail: string; choices: Choice[] };

const SIZES = ['S', 'M', 'L', 'XL', '2XL', '3XL'];
/**
 * Bare names: no surcharge, and a stock that is reckoned later. The two largest sizes are left to
 * the jersey with home and away versions.
 */
const sizes = SIZES.slice(0, 4).map((size): Choice => [size]);

/**
 * The order of the choices matters, because a variant's id comes from its place. Inserting one in
 * the middle shifts the ids after it, and the sample cart and orders refer to variants by number.
 */
const kind = (categoryId: number, subtitle: string, detail: string, ...choices: Choice[]): Kind => ({
  categoryId,
  subtitle,
  detail,
  choices,
});

/**
 * The Record type demands an entry for each Ware. A surcharge is added to the price in the sketch,
 * so the wireless version of the headset at 299 costs 299 + 100 = 399.
 */
const kinds: Record<Ware, Kind> = {
  headset: kind(
    1,
    '听声辨位，久戴不闷',
    '50mm 动圈单元，可拆卸降噪麦克风。\n记忆海绵耳罩，戴眼镜也不夹耳。',
    ['有线版'],
    ['无线版', 100],
    ['冠军礼盒版', 200, 0],
  ),
  keyboard: kind(
    1,
    '全键热插拔，落键清脆',
    '五层消音结构，PBT 键帽久用不打油。\n有线、蓝牙、2.4G 三种连接。',
    ['线性轴'],
    ['段落轴', 30],
  ),
  mouse: kind(
    1,
    '轻至 58 克，指哪打哪',
    '26000 DPI 光学传感器，五档可调。\n充电一次可用约 90 小时。',
    ['标准版'],
    ['充电底座套装', 60],
  ),
  controller: kind(
    1,
    '霍尔摇杆，久用不漂移',
    '手机、平板、电脑通用，两枚背键可自定义。',
    ['单手柄'],
    ['含手机支架', 20],
  ),
  microphone: kind(1, '开黑、直播都清楚', '心形指向收音，轻触即可静音，即插即用。', ['桌面支架款'], ['悬臂支架款', 70]),
  jersey: kind(
    2,
    '选手同款，速干透气',
    '轻量网眼面料，队徽热转印，机洗不开裂。\n版型偏宽松，按平时尺码选购即可。',
    ...sizes,
  ),
  hoodie: kind(2, '380 克重磅，观赛不怕冷', '内里细绒，双层帽檐，胸前刺绣队徽。', ...sizes),
  cap: kind(2, '立体刺绣，头围可调', '纯棉斜纹面料，适合 54–60 厘米头围。', ['均码']),
  backpack: kind(2, '键盘、耳机一包带走', '防泼水面料，独立键盘仓，可放 16 英寸笔记本。', ['22 升'], ['28 升', 40]),
  plush: kind(3, '软乎乎的上分搭子', '短毛绒面料，填充饱满，可手洗。', ['20 厘米'], ['35 厘米', 50]),
  medal: kind(3, '把高光时刻收进口袋', '锌合金珐琅工艺，背面刻有独立编号，附收藏盒。', ['收藏盒装']),
  trophy: kind(3, '按赛场奖杯等比还原', '合金杯身，实木底座，附赠空白铭牌。', ['12 厘米'], ['20 厘米', 90]),
  mug: kind(4, '中场休息，喝口热的', '高温陶瓷，容量 420 毫升，可进微波炉和洗碗机。', ['420 毫升']),
  chair: kind(
    4,
    '撑住腰，再来一局',
    '可调腰托与头枕，椅背最大后仰 155°。\n附安装工具，约 20 分钟装好。',
    ['标准款'],
    ['带脚托款', 150],
  ),
  lamp: kind(4, '照亮桌面，不晃屏幕', '无频闪，亮度与色温无级调节，USB-C 供电。', ['插电款'], ['充电款', 30]),
};

/**
 * The place in the list decides the product's id, so new sketches belong at the end. Whatever
 * unlikeItsKind holds replaces the kind's value outright: choices given here are not added to the
 * usual ones.
 */
type Sketch = [
  ware: Ware,
  colour: number,
  title: string,
  price: number,
  unlikeItsKind?: Partial<Product> & { choices?: Choice[] },
];

/**
 * Two sides times six sizes make twelve choices, the home side first. As product 3 they get the
 * ids 301 to 312, so 303 is the home shirt in L. The surcharge of 0 is spelled out only to reach
 * the stock in third place.
 */
const homeAndAway = ['主场', '客场'].flatMap((side) =>
  SIZES.map((size): Choice => [`${side}款 ${size}`, 0, size === '3XL' ? 0 : 18]),
);

/** Colours: 0 violet, 1 blue, 2 orange, 3 green, 4 pink, 5 night, 6 gold. */
const sketches: Sketch[] = [
  ['headset', 0, '星云 7.1 电竞耳机', 299],
  ['keyboard', 1, '破晓 68 键机械键盘', 359],
  ['jersey', 2, '烈焰战队比赛队服', 169, { choices: homeAndAway }],
  ['mug', 3, '“再来一局”马克杯', 39.9],
  [
    'chair',
    5,
    '王座 Pro 人体工学电竞椅 全国总决赛选手席同款 四向扶手可躺午休 限量签名纪念版',
    1299,
    { choices: [['标准款'], ['带脚托款（含记忆棉头枕、腰靠与静音滚轮）', 150]] },
  ],
  [
    'trophy',
    0,
    '总决赛冠军奖杯摆件',
    199,
    {
      choices: [
        ['12 厘米', 0, 0],
        ['20 厘米', 90, 0],
      ],
    },
  ],
  ['medal', 0, '赛季惊喜福袋', 19.9, { pictures: [], subtitle: '', detail: '', choices: [['随机款']] }],
  ['plush', 2, '吉祥物毛绒公仔', 79, { choices: [['20 厘米', 0, 2]] }],
  ['mouse', 4, '樱落轻量无线鼠标', 189],
  ['hoodie', 0, '星云战队连帽卫衣', 239],
  ['controller', 3, '青岚无线游戏手柄', 219],
  ['lamp', 6, '暖阳护眼台灯', 129],
  ['cap', 1, '破晓战队棒球帽', 69],
  ['medal', 2, '五杀时刻纪念奖牌', 45],
  ['microphone', 5, '夜航电容麦克风', 259],
  ['backpack', 3, '青岚外设双肩包', 199],
  ['keyboard', 4, '樱落 68 键机械键盘', 379],
  ['plush', 0, '吉祥物开黑款公仔', 89],
  ['mouse', 5, '夜航竞技无线鼠标', 249],
  ['jersey', 1, '破晓战队比赛队服', 169],
  ['mug', 4, '“稳住能赢”马克杯', 39.9],
  ['headset', 3, '青岚轻量电竞耳机', 229],
  ['trophy', 1, '城市赛奖杯摆件', 119],
  ['hoodie', 5, '夜航战队连帽卫衣', 239],
  ['chair', 4, '樱落电竞椅', 899],
  ['controller', 0, '星云精英游戏手柄', 329],
  ['cap', 2, '烈焰战队棒球帽', 69],
  ['lamp', 1, '破晓桌面台灯', 109],
  ['medal', 1, 'MVP 纪念奖牌', 49],
  ['microphone', 4, '樱落直播麦克风', 279],
  ['backpack', 5, '夜航远征双肩包', 229],
  ['plush', 4, '吉祥物应援款公仔', 89],
  ['keyboard', 5, '夜航磁轴机械键盘', 499],
  ['jersey', 0, '星云战队比赛队服', 179],
  ['mug', 0, '“今晚吃鸡”马克杯', 42],
  ['mouse', 1, '破晓入门游戏鼠标', 99],
  ['hoodie', 3, '青岚战队连帽卫衣', 219],
  ['headset', 4, '樱落头戴式耳机', 269],
  ['trophy', 3, '高校联赛奖杯摆件', 99],
  ['chair', 1, '破晓电竞椅', 799],
  ['controller', 2, '烈焰格斗游戏手柄', 199],
  ['cap', 5, '夜航战队棒球帽', 75],
  ['lamp', 0, '星云氛围台灯', 139],
  ['microphone', 1, '破晓开黑麦克风', 149],
  ['backpack', 2, '烈焰通勤双肩包', 179],
  ['jersey', 6, '上赛季纪念队服', 129, { isOnSale: false }],
];

const SERVICE_NOTE = '平台自营，包邮送达。确认收货后 7 天内可申请售后。';

/**
 * Variants are built anew on each call, so a change to the stock of one set leaves the next set
 * untouched.
 */
export const sampleProducts = () =>
  sketches.map(([ware, colour, title, price, unlikeItsKind], index): Product => {
    // Ids start at 1, as a category or product id of 0 would read like none.
    const id = index + 1;
    // Later spreads win, so the empty detail of product 7 drops the service note along with the
    // kind's text. Choices are split off because they are raw material for the variants and no
    // field of a Product.
    const { choices, ...product } = {
      ...kinds[ware],
      detail: `${kinds[ware].detail}\n\n${SERVICE_NOTE}`,
      ...unlikeItsKind,
    };
    // A stock of 0 survives the ??, which keeps sold-out choices sold out; those without a stock
    // get 20 to 99. For the second choice of product 2, (74 + 11) % 80 is 5, so id 202 has 25
    // pieces and costs 359 + 30 = 389.
    const variants = choices.map(([name, surcharge = 0, stock], place) => ({
      id: id * 100 + place + 1,
      title: name,
      price: price + surcharge,
      stock: stock ?? 20 + ((id * 37 + place * 11) % 80),
    }));
    // The rest of the sketch is spread last so that its own pictures or isOnSale: false override
    // the values before it.
    return { id, title, pictures: goodsPictures(ware, colour), isOnSale: true, variants, ...product };
  });
