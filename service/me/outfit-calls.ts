import { type Asked, Refusal, Said, page, whole } from '../frame/calls.ts';
import { DAY } from '../frame/times.ts';
import { TOP_CARD } from '../square/top-cards.ts';
import type { Calls, World } from '../world.ts';
import type { Owned } from './bags.ts';
import { TYPES, type Ware, categories, wares } from './shop.ts';

/** Clients never ask for a second page. */
const PAGE_SIZE = 100;

/** The first category holds everything. */
function shelf(rows: { type: number }[], asked: Asked) {
  const position = whole(asked.tabsIndex);
  const shown = rows.filter(({ type }) => position === 0 || type === position);
  return page(shown, asked, PAGE_SIZE).data;
}

const shopRow = ({ id, kind, title, body, image, price, days = 0 }: Ware) => ({
  id,
  type: TYPES[kind],
  title,
  body,
  image,
  money: price,
  tian: days,
  danwei: '天',
});

export function outfitCalls({ signedIn }: Calls, { bags, topCards, wallet, clock }: World) {
  const bagRow = (owned: Owned) => ({
    id: owned.id,
    type: TYPES[owned.ware.kind],
    gift_name: owned.ware.title,
    image: owned.ware.image,
    status: bags.hasExpired(owned) ? 1 : 0,
    is_use: owned.isInUse ? 1 : 0,
    is_permanent: owned.until === Infinity ? 1 : 0,
    daoqi: owned.until === Infinity ? '永久' : Math.max(0, Math.ceil((owned.until - clock.now()) / DAY)),
  });

  signedIn.post('/api/gift/shopclass', (_, me) => {
    const rows = categories.map((name, index) => ({ id: index + 1, name }));
    return new Said(me.money, rows);
  });

  signedIn.post('/api/gift/shopList', (asked) => shelf(wares.map(shopRow), asked));

  signedIn.post('/api/gift/my_bag', (asked, me) => {
    const card = { type: TYPES.top_card, gift_name: TOP_CARD.name, image: TOP_CARD.image, status: 0, is_use: 0 };
    const rows = [...bags.of(me).map(bagRow), ...topCards.of(me).map(({ id }) => ({ id, ...card }))];
    rows.sort((one, other) => one.status - other.status);
    return shelf(rows, asked);
  });

  signedIn.post('/api/gift/goumaipass', (asked, me) => {
    const ware = wares.find(({ id }) => id === whole(asked.id));
    if (!ware) throw new Refusal('该装扮已下架');
    if (bags.find(me, ware)?.until === Infinity) throw new Refusal('你已永久拥有该装扮');
    wallet.spend(me, ware.price, `购买装扮：${ware.title}`);
    if (ware.kind === 'top_card') topCards.give(me);
    else bags.give(me, ware);
  });

  signedIn.post('/api/gift/use_gift', (asked, me) => {
    const owned = bags.of(me).find(({ id }) => id === whole(asked.id));
    if (!owned) throw new Refusal('背包里没有该装扮');
    if (bags.hasExpired(owned)) throw new Refusal('该装扮已过期');
    bags.use(owned);
  });
}
