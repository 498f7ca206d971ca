import { type Asked, Refusal, Said, page, text, whole } from '../frame/calls.ts';
import { giftRecords, receivedGifts } from '../gifts/gifts.ts';
import { talvoNumber } from '../people/people.ts';
import type { Person } from '../people/person.ts';
import { isOnline, publicRecord } from '../people/profile.ts';
import type { Calls, World } from '../world.ts';
import { banners } from './banners.ts';
import { type Companion, firstPrice, gameOf, priceRecords } from './companions.ts';
import { games } from './games.ts';

const PAGE = 12;
const sexes = new Map([
  ['男神', 1],
  ['女神', 2],
]);

/** Whoever names no price comes last. */
const rankByPrice = (companion: Companion) => firstPrice(companion)?.amount ?? Number.MAX_SAFE_INTEGER;

export function companionCalls({ open, signedIn }: Calls, world: World) {
  const { clock, people, live, companions, notices } = world;
  const samplePeople = new Set(people.all);

  const gameIcons = games.map(({ id, title, image }) => ({ id, title, image, status: 1 }));

  open.post('/api/index/index', () => ({
    swiperList: banners,
    iconnew: [{ id: 0, title: '全部', image: '/pictures/goods/3.svg', status: 1 }, ...gameIcons],
    gift_svga: giftRecords(),
  }));
  open.post('/api/games/cate', () => gameIcons);
  open.post('/api/games/game_cate', ({ game_id }) => {
    const labels = games.find(({ id }) => id === whole(game_id))?.labels ?? [];
    return labels.map((label, index) => ({ id: index + 1, label }));
  });

  const record = (companion: Companion) => {
    const { id, person, rating, orders, skill, intro, voice } = companion;
    const price = firstPrice(companion);
    return {
      id,
      user_id: person.id,
      nickname: person.nickname,
      avatar: person.avatar,
      sex: person.sex,
      is_online: isOnline(person, live) ? 1 : 0,
      dec: intro,
      game_title: gameOf(companion).title,
      game_image: gameOf(companion).image,
      jineng: skill,
      price: price?.amount ?? '',
      danwei: price?.unit ?? '',
      dafen: rating || '',
      order_num: orders,
      voc: voice.url,
      vocsen: voice.seconds,
    };
  };

  const rankings = new Map<string, (one: Companion, other: Companion) => number>([
    ['下单排行', (one, other) => other.orders - one.orders],
    ['在线排序', (one, other) => Number(isOnline(other.person, live)) - Number(isOnline(one.person, live))],
    ['价格排序', (one, other) => rankByPrice(one) - rankByPrice(other)],
  ]);

  const isMeant = (person: Person, wanted: string) =>
    person.nickname.toLowerCase().includes(wanted) || talvoNumber(person) === wanted;

  /** A label that narrows nothing ("全部特色", "不限性别") is sent like any other. */
  function select({ xiaolei, sextitle, tesetitle, searchKey, paixutitle }: Asked, me: Person | null) {
    const game = whole(xiaolei);
    const sex = sexes.get(text(sextitle));
    const label = text(tesetitle) === '全部特色' ? '' : text(tesetitle);
    const wanted = text(searchKey).toLowerCase();
    const fitting = companions
      .onShow()
      .filter(
        ({ person, ...companion }) =>
          !companion.isPaused &&
          !me?.blocked.has(person.id) &&
          (!game || companion.game === game) &&
          (!sex || person.sex === sex) &&
          (!label || companion.labels.includes(label)) &&
          isMeant(person, wanted),
      );
    return fitting.toSorted(rankings.get(text(paixutitle)));
  }

  open.post('/api/games/user_list', (asked, me) => page(select(asked, me).map(record), asked, PAGE));

  open.post('/api/index/getuserlist', (asked) => {
    const wanted = text(asked.keys).toLowerCase();
    const found = wanted ? people.all.filter((person) => isMeant(person, wanted)) : [];
    const rows = found.map((person) => ({
      id: person.id,
      nickname: person.nickname,
      avatar: person.avatar,
      talvo_id: talvoNumber(person),
      dec: person.intro,
    }));
    return page(rows, asked);
  });

  function find(id: unknown): Person {
    const person = people.byId(whole(id));
    if (!person) throw new Refusal('用户不存在');
    return person;
  }
  function findOther(id: unknown, me: Person): Person {
    const person = find(id);
    if (person === me) throw new Refusal('不能对自己进行此操作');
    return person;
  }

  signedIn.post('/api/index/GetUser', ({ user_id }, me) => {
    const person = find(user_id);
    if (me.blocked.has(person.id)) throw new Refusal('你已拉黑该用户');
    const gifts = receivedGifts(world.giftBox(person));
    return {
      userinfo: {
        ...publicRecord(person, world),
        // No screen asks for these two.
        gameage: samplePeople.has(person) ? `${2 + (person.id % 9)}年` : '',
        online_time: samplePeople.has(person) && companions.of(person).length > 0 ? '20:00-24:00' : '',
        is_follow: me.follows.has(person.id) ? 1 : 0,
        giftlog: gifts.slice(0, 8),
        giftCount: gifts.reduce((sum, { gift_num }) => sum + gift_num, 0),
      },
    };
  });

  open.post('/api/games/user_goods', ({ user_id }) =>
    companions.of(find(user_id)).map((companion) => ({
      id: companion.id,
      user_id: companion.person.id,
      game_title: gameOf(companion).title,
      game_image: gameOf(companion).image,
      dec: companion.intro,
      // A profile shows the first, whatever it is.
      money_list: priceRecords(companion).filter(({ zhi }) => zhi > 0),
      tags: companion.labels,
      zanting: companion.isPaused ? 1 : 0,
    })),
  );

  signedIn.post('/api/user/followUser', ({ user_id }, me) => {
    const person = findOther(user_id, me);
    if (me.follows.delete(person.id)) return { is_follow: 0 };
    if (person.blocked.has(me.id)) throw new Refusal('暂时无法关注该用户');
    me.follows.set(person.id, clock.now());
    notices.tellOfFollower(person, me);
    return { is_follow: 1 };
  });

  /** Whom one doesn't want to hear of, one doesn't follow either, nor the other way round. */
  signedIn.post('/api/user/blacklist/add', ({ user_id }, me) => {
    const person = findOther(user_id, me);
    me.blocked.set(person.id, clock.now());
    me.follows.delete(person.id);
    person.follows.delete(me.id);
    return new Said('已拉黑该用户');
  });
}
