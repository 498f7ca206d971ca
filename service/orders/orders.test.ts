import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const { world, post, enter } = await openService();
const buyer = await enter('13800000001');
const seller = await enter('13800000002');
const stranger = await enter('13800000003');

type Caller = typeof buyer;
const call = (who: Caller, name: string, body?: object) => who.call(`/api/games/${name}`, body);
const twoGames = { id: 101, danwei: '局', num: 2 };
const buy = async (order = twoGames): Promise<number> => (await call(buyer, 'paygoods', order)).data.id;
const statusOf = (id: number) => world.orders.find(id, buyer.person).status;

test('an order costs the own price less a coupon, pays the seller once, and is reviewed once', async () => {
  const [money, income] = [buyer.person.money, world.giftBox(seller.person).income];
  const socket = await seller.listen();
  const { id } = (await call(buyer, 'paygoods', { ...twoGames, price: 30, lufei: 0 })).data;
  assert.equal(buyer.person.money, money - 60 + 8);
  assert.equal((await socket.next('system.notification.created')).data.legacy_type, 'order');
  assert.equal(world.notices.of(seller.person, 'xitong')[0]!.title, '你有一个新的订单');

  const review = { id, body: '很耐心', dafen: 4 };
  const steps: [Caller, string, object, number][] = [
    [buyer, 'status', { id, status: 1 }, 0],
    [seller, 'tuipass', { id, type: 3 }, 0],
    [seller, 'status', { id, status: 1 }, 1],
    [buyer, 'tuipass', { id, type: 2 }, 0],
    [stranger, 'tuipass', { id, type: 3 }, 0],
    [buyer, 'dianping', review, 0],
    [buyer, 'tuipass', { id, type: 3 }, 1],
    [seller, 'tuipass', { id, type: 3 }, 0],
    [seller, 'tuipass', { id, type: 2 }, 0],
    [seller, 'dianping', review, 0],
    [buyer, 'dianping', review, 1],
    [buyer, 'dianping', review, 0],
  ];
  for (const [index, [who, name, body, code]] of steps.entries()) {
    assert.equal((await call(who, name, body)).code, code, `step ${index}`);
  }
  assert.equal(buyer.person.money, money - 60 + 8);
  assert.equal((await call(seller, 'userIndex')).data.info.money_total, income + 48);
  assert.equal((await post('/api/games/good_show', { game_id: 101 })).data.order[0].p_content, '很耐心');
});

test('a refused order costs nothing', async () => {
  const money = buyer.person.money;
  for (const [odd, message] of [
    [{ num: 2.5 }, '购买数量不正确'],
    [{ num: -1 }, '购买数量不正确'],
    [{ id: 103, danwei: '小时' }, '该服务已暂停接单'],
    [{ id: 104, danwei: '小时' }, '该服务不提供此单位，请重新选择'],
    [{ price: 1 }, '价格已变化，请确认后重新下单'],
    [{ price: 30, lufei: -50 }, '价格已变化，请确认后重新下单'],
    [{ id: 105 }, '余额不足'],
  ] as const) {
    assert.equal((await call(buyer, 'paygoods', { ...twoGames, ...odd })).msg, message);
  }
  assert.equal((await call(seller, 'paygoods', twoGames)).msg, '不能购买自己的服务');
  assert.equal((await call(await enter('13800000004'), 'paygoods', twoGames)).msg, '请先完成实名认证后再下单');
  // Bound nowhere, to another venue, and only applying: the venue would get its share all the same.
  for (const id of [101, 130, 127]) {
    const { unit } = world.companions.onShow().find((companion) => companion.id === id)!.prices[0]!;
    const { msg } = await buyer.call('/api/v1/netbar/order/online', { id, danwei: unit, num: 1, netbar_id: 7 });
    assert.equal(msg, '该电竞师未绑定此网吧，请返回网吧页面重新选择');
  }
  assert.equal(buyer.person.money, money);
});

test('a seller whom the service plays accepts an order; a cancelled one comes back with its coupon, whoever sells', async () => {
  const kept = await buy({ ...twoGames, id: 104 });
  const money = buyer.person.money;
  const couponsUsed = () => world.coupons.of(buyer.person).filter(({ state }) => state === 'used').length;
  const usedBefore = couponsUsed();
  const cancelled = await buy();
  assert.equal(couponsUsed(), usedBefore + 1);
  await call(buyer, 'tuipass', { id: cancelled, type: 1 });
  assert.match((await call(seller, 'status', { id: cancelled, status: 1 })).msg, /已申请取消/);
  world.clock.advance(20);
  assert.deepEqual([statusOf(kept), statusOf(cancelled), buyer.person.money], [1, 3, money]);
  assert.equal(couponsUsed(), usedBefore);
});

test('an order from a venue counts for it once it is completed; the travel fee is paid but not shared', async () => {
  const meeting = { id: 109, danwei: '小时', num: 2, yutime: '2027-01-02 19:00', address: '二楼包间', netbar_id: 7 };
  const { code, data } = await buyer.call('/api/v1/netbar/order/offline', meeting);
  const counted = () => world.venueOrders.all.filter(({ id }) => id === data.id);
  world.clock.advance(20);
  assert.deepEqual([code, counted()], [200, []]);
  await call(buyer, 'tuipass', { id: data.id, type: 3 });
  assert.deepEqual(
    counted().map(({ venue, scene, paid, share }) => [venue.id, scene, paid, share / 100]),
    [[7, 'offline', 67 * 2 + 15, 20.1]],
  );
});

test('anybody sees a queue, and a buyer their own orders in it', async () => {
  const path = '/api/games/peiwan_progress';
  const marks = async (reply: ReturnType<typeof post>) => (await reply).data.list.map((order: any) => order.is_mine);
  assert.deepEqual(await marks(post(path, { sell_id: seller.id })), [0, 0, 0, 0, 0]);
  assert.deepEqual(await marks(buyer.call(path, { sell_id: seller.id })), [1, 0, 0, 1, 0]);
});

test('a service is on show only while what was last sent in has passed', async () => {
  const onShow = async () => (await post('/api/games/user_goods', { user_id: buyer.id })).data;
  const money_list = [
    { body: '小时', zhi: '0' },
    { body: '局', zhi: '8.2' },
  ];
  const application = { game_id: 1, city: '杭州', dec: '辅助', bg_img: '/a.png', voc: '/a.m4a', money_list };
  assert.equal((await call(buyer, 'add_new', application)).code, 1);
  assert.equal((await call(buyer, 'add_new', application)).code, 0);
  assert.deepEqual([await onShow(), (await call(buyer, 'userIndex')).data.game], [[], []]);
  world.clock.advance(20);
  const [{ id }] = await onShow();

  const change = { id, dec: '中单', money_list, images: '', status: 1 };
  assert.equal((await call(stranger, 'edit_goods', change)).code, 0);
  await call(buyer, 'edit_goods', change);
  assert.deepEqual([await onShow(), (await buyer.call('/api/four/GetUser_mine')).data.goods_id], [[], id]);
  world.clock.advance(20);
  assert.equal((await onShow())[0].dec, '中单');

  await call(buyer, 'delGoods', { id });
  assert.equal((await call(buyer, 'game_auth', { game_id: 1 })).data.game, null);
});

test('a rating is the mean of what buyers gave, however many gave none', () => {
  const companion = world.companions.certifiedOf(seller.person).find(({ orders }) => orders === 0)!;
  const booking = { companion, buyer: buyer.person, price: companion.prices[0]!, count: 1, remark: '' };
  const served = [1, 5, 5, 0, 0].map((stars) => ({ stars, order: world.orders.place(booking) }));
  for (const { order } of served) {
    world.orders.accept(order, seller.person);
    world.orders.complete(order);
  }
  for (const { order, stars } of served) if (stars) world.orders.review(order, buyer.person, stars, '很耐心');
  assert.equal(companion.rating, 3.67);
});
