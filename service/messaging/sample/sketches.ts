import type { Message } from '../conversations.ts';

type Said = string | (Pick<Message, 'kind' | 'content'> & { duration?: number });

const picture = (seed: number): Said => ({ kind: 'image', content: `/pictures/photo/${seed}.svg` });
const sticker = (seed: number): Said => ({ kind: 'face', content: `/pictures/sticker/${seed}.svg` });
const voice = (seed: number, duration: number): Said => ({
  kind: 'voice',
  content: `/sounds/${seed}-${duration}.wav`,
  duration,
});
/** Clients write a gift as JSON with single quotes. */
const gift = (id: number, title: string, look: number, num: number): Said => ({
  kind: 'gift',
  content: JSON.stringify({
    id,
    title: `${num}个${title}`,
    image: `/pictures/gift/${look}.svg`,
    svga: '',
    num,
  }).replaceAll('"', "'"),
});

/** `ago`: minutes since the last line. `>` is what the first of the two says, `<` what the other answers. */
type ChatSketch = { people: [string, string]; ago: number; lines: (string | ['>' | '<', Said])[] };

export const chatSketches: ChatSketch[] = [
  {
    people: ['小满不打野', '云川'],
    ago: 6,
    lines: [
      '> 你好，看到你主页说可以教打野？',
      '< 你好呀，可以的。你现在什么段位？',
      '> 星耀二，卡了一个赛季了',
      '< 平时玩哪些英雄',
      '> 辅助多一点，野区完全不会规划',
      '< 没事，先学刷野路线，再学抓人时机',
      '> 好的老师',
      '< 哈哈别叫老师，叫我云川就行',
      ['>', sticker(4)],
      '< 今晚八点到十二点我都在',
      '> 那我先约两局试试',
      '< 行，进房间以后开麦，我边打边讲',
      '> 我麦克风有点杂音，你别介意',
      '< 不介意，听得清就行',
      ['<', voice(3, 6)],
      '> 听到了，声音好好听',
      '< 咳，我们说打野',
      '> 昨天那两局真的学到了，今天自己单排赢了三把！',
      ['>', picture(2)],
      '< 可以啊，这个经济领先很漂亮',
      '< 第二局十二分钟那波团你站得很稳',
      ['>', gift(3, '生日蛋糕', 5, 1)],
      '< 破费了，谢谢小满',
      '> 应该的，周末还能约吗',
      '< 周六下午可以，到时候带你打一局教学局',
      '< 对了，记得把昨天的回放看一遍，尤其是第三条龙之前你在上路多停的那十几秒，如果提前去中路占视野，后面的团战会轻松很多',
    ],
  },
  {
    people: ['小满不打野', '柚子汽水'],
    ago: 48,
    lines: [
      '< 周末水友赛你报名了没',
      '> 报了！我们队还差一个射手',
      '< 拉满弓可以吗，他昨天还在群里说想打比赛',
      '> 我去问问他',
      '< 队名我都想好了，叫「下次一定」',
      ['<', sticker(9)],
    ],
  },
  {
    people: ['小满不打野', '拉满弓'],
    ago: 190,
    lines: [
      '> 在吗，周末水友赛缺一个射手，来不来？',
      '< 几点',
      '> 周六晚上七点开赛，六点半签到',
      '< 来，我把晚饭提前吃了',
    ],
  },
  {
    people: ['小满不打野', '蓝鲸电竞馆'],
    ago: 1500,
    lines: [
      '> 你好，请问周末线下赛需要自己带键盘吗？',
      '< 不用的，赛区机器统一配置，想用自己的外设也可以，提前半小时来调试就行。',
      '> 好的谢谢',
      '< 到店报比赛昵称签到，送一杯饮料',
    ],
  },
  {
    people: ['小满不打野', '夏至未至'],
    ago: 4400,
    lines: ['< 上次说的头像画好啦', ['<', picture(7)], '> 太可爱了吧！！'],
  },
  {
    people: ['云川', '林深'],
    ago: 25,
    lines: [
      '< 今晚训练赛对面临时加了一个替补，阵容可能要改',
      '> 他们换谁上',
      '< 中单。听说英雄池很深',
      '> 那第一局先选个稳的，看看他习惯再说',
      '< 好，八点半语音见',
    ],
  },
  {
    people: ['云川', '九月'],
    ago: 75,
    lines: ['< 老板今天还接单吗', '> 接的，九点以后有空', '< 那我约九点半，两局', ['<', gift(1, '玫瑰', 0, 10)]],
  },
  {
    people: ['云川', '蓝鲸电竞馆'],
    ago: 2900,
    lines: [
      '< 下个月有场电竞师见面会，有兴趣来坐坐吗？',
      '> 可以，具体哪天？',
      '< 暂定第二个周六下午，场地和设备我们出，定了发你流程。',
      '> 没问题',
    ],
  },
  {
    people: ['蓝鲸电竞馆', '风起时'],
    ago: 15,
    lines: [
      '< 老板，五连坐周六下午还有吗',
      '> 还有两组，靠窗那组和里面的包间',
      '< 包间吧，安静点好指挥',
      '> 给你留到两点',
      ['>', picture(10)],
      '< 环境不错！',
    ],
  },
  {
    people: ['蓝鲸电竞馆', '唐宋'],
    ago: 310,
    lines: ['< 请问抽奖中的鼠标垫什么时候可以领', '> 营业时间都可以，带上中奖凭证到前台核销', '< 明天下班过去'],
  },
  {
    people: ['阿洛', '星野'],
    ago: 130,
    lines: ['< 作业写完了吗', '> 写完了，就差一篇作文', '< 那先写完再看比赛', '> 知道啦'],
  },
  {
    people: ['阿洛', '老陈不老'],
    ago: 2600,
    lines: ['> 叔叔你上次那波操作怎么做到的', '< 手速不够，意识来凑。多看比赛录像。'],
  },
];

type GroupSketch = {
  title: string;
  intro: string;
  owner: string;
  autoJoin: boolean;
  image: string;
  members: string[];
  asking?: string[];
  ago: number;
  lines: [who: string, said: Said][];
};

export const groupSketches: GroupSketch[] = [
  {
    title: '周末水友赛交流群',
    intro: '每周六晚七点开赛，组队、约训练赛、看赛程都在这里。请文明交流，不要刷屏。',
    owner: '小满不打野',
    image: '/pictures/cover/41.svg',
    autoJoin: false,
    members: ['云川', '柚子汽水', '拉满弓', '蓝鲸电竞馆', '青柠', '林深', '阿布布', '风起时'],
    asking: ['橘子海', '慢半拍的长颈鹿先生今天也在努力上分'],
    ago: 11,
    lines: [
      ['小满不打野', '本周六照常开赛，六点半签到，大家别迟到'],
      ['拉满弓', '收到'],
      ['青柠', '有没有缺辅助的队，我可以补位'],
      ['风起时', '我们缺！晚点拉你进队'],
      ['阿布布', sticker(14)],
      ['云川', '赛前想练的可以今晚十点来自定义，我当陪练'],
      ['柚子汽水', '云川大佬也来，那我必须上线'],
      ['林深', '赛程表更新了，第一轮是三局两胜'],
      ['蓝鲸电竞馆', '线下观赛位还有六个，想来现场的群里说一声'],
    ],
  },
  {
    title: '电竞师互助小组',
    intro: '聊教学、聊复盘，也聊怎么和老板好好说话。',
    owner: '云川',
    image: '/pictures/cover/42.svg',
    autoJoin: false,
    members: ['林深', '鹿鸣', '江晚吟', '拾光', '沈知夏'],
    asking: ['满船星河'],
    ago: 62,
    lines: [
      ['拾光', '最近新手单多，大家教学局都怎么收尾？'],
      ['江晚吟', '我会留两分钟写三条建议，老板很喜欢'],
      ['云川', '对，一次只讲三个点，多了记不住'],
      ['沈知夏', picture(13)],
      ['沈知夏', '这是我做的复盘模板，有需要自取'],
    ],
  },
  {
    title: '蓝鲸电竞馆玩家群',
    intro: '武汉玩家集合地，线下赛、优惠、约车队。',
    owner: '蓝鲸电竞馆',
    image: '/pictures/cover/43.svg',
    autoJoin: true,
    members: ['小满不打野', '风起时', '唐宋', '不吃香菜', '山海', '豆包酱'],
    ago: 95,
    lines: [
      ['豆包酱', '今天的奶茶买一送一吗'],
      ['蓝鲸电竞馆', '是的，到晚上十点'],
      ['山海', '三缺二，来两个不骂人的'],
      ['不吃香菜', '来了，给我留个靠墙的位置'],
    ],
  },
  {
    title: '看比赛一起喊',
    intro: '有比赛的晚上，这里最热闹。',
    owner: '星野',
    image: '/pictures/cover/44.svg',
    autoJoin: true,
    members: ['阿洛', '小满不打野', '柚子汽水', '晴天娃娃', '听雨'],
    ago: 240,
    lines: [
      ['星野', '今晚决赛，八点准时开喊'],
      ['晴天娃娃', '零食已就位'],
      ['阿洛', '我妈说只能看到九点'],
      ['听雨', '那我们给你直播文字版'],
    ],
  },
  ...[
    ['新手不慌', '段位不重要，开心最重要。', '青柠'],
    ['深夜车队', '凌晨一点以后见。', '夜航船'],
    ['狙击手俱乐部', '一枪一个小目标。', '鹿鸣'],
    ['长沙同城开黑', '开完黑一起吃宵夜。', '三分糖'],
    ['棋牌研究所', '今日残局已更新。', '唐宋'],
  ].map(([title, intro, owner], index) => ({
    title: title!,
    intro: intro!,
    owner: owner!,
    autoJoin: index % 2 === 0,
    image: index === 3 ? '' : `/pictures/cover/${index + 50}.svg`,
    members: ['一颗薄荷糖', '北岛来信', '白桃乌龙'].slice(index % 2),
    ago: 700 + index * 900,
    lines: [[owner!, '欢迎新朋友，先看群介绍哦']] as [string, Said][],
  })),
];

export const news = [
  ['周末水友赛报名开始', '本周六 19:00 开赛，报名截止到周五 22:00。完成签到的选手都有机会获得赛事纪念徽章。'],
  ['版本更新说明', '聊天里的语音可以连续播放了，另外修复了一些小问题。'],
  ['文明游戏倡议', '尊重每一位队友和对手。遇到辱骂、作弊，请使用举报功能，我们会在 24 小时内处理。'],
] as const;

export const comments = [
  '这波操作太细了',
  '求出装！',
  '带带我，我会喊加油',
  '拍得真好看，是哪家网吧呀？',
  '笑死，队友的表情我能看一年',
];
