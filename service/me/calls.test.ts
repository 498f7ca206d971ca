/*
 * Tests the shop, bag and feedback calls through a running service, with time moved by hand on its
 * clock. The tests share one service and two people, so purchases and elapsed days carry over from
 * one test to the next; balances are therefore compared with what they were at a test's start.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { DAY } from '../frame/times.ts';
import { openService } from '../testing.ts';
import { wareNamed } from './shop.ts';

const { enter, world, origin } = await openService();
const [player, owner] = [await enter('13800000001'), await enter('13800000003')];

type Somebody = typeof player;
const buy = (who: Somebody, title: string) => who.call('/api/gift/goumaipass', { id: wareNamed(title).id, money: 1 });
/**
 * Tab 2 lists what can be worn; the top cards are read from tab 4.
 */
const bag = async (who: Somebody, tabsIndex = 2): Promise<any[]> =>
  (await who.call('/api/gift/my_bag', { tabsIndex })).data;
const inBag = async (who: Somebody, title: string) => (await bag(who)).find((row) => row.gift_name === title);
const wornFrame = async (who: Somebody) =>
  (await who.call('/api/four/GetUser_mine')).data.appearance.avatar_frame?.title;

test('a frame costs the shop’s price, replaces the one in use, lasts longer when bought again, and expires', async () => {
  const before = owner.person.money;
  for (const title of ['极地冰晶', '星河入梦']) {
    await buy(owner, title);
    await owner.call('/api/gift/use_gift', { id: (await inBag(owner, title)).id });
    assert.equal(await wornFrame(owner), title);
  }
  await buy(owner, '星河入梦');
  // 680 pays for the frame owned for good, and 60 is paid twice for the other one.
  assert.equal((await owner.call('/api/gift/shopclass')).msg, before - 680 - 60 - 60);
  // Buying again moves the frame to the front of the bag and adds 7 days to the 7 it had, without
  // taking it off.
  assert.deepEqual(
    (await bag(owner)).map(({ is_use, daoqi }) => [is_use, daoqi]),
    [
      [1, 14],
      [0, '永久'],
    ],
  );

  // Day 8 lies beyond a single purchase, so the frame is still worn only if the second one
  // extended it.
  world.clock.advance(8 * DAY);
  assert.equal(await wornFrame(owner), '星河入梦');
  // This reaches day 14 exactly, the moment at which it expires.
  world.clock.advance(6 * DAY);
  assert.equal(await wornFrame(owner), undefined);
  assert.equal((await inBag(owner, '星河入梦')).status, 1);
});

test('nothing is charged or worn that is refused', async () => {
  const before = player.person.money;
  // The id always comes from the player's bag, whoever calls, so the owner can be shown trying to
  // wear something of the player's.
  const use = async (who: Somebody, title: string) =>
    who.call('/api/gift/use_gift', { id: (await inBag(player, title)).id });
  assert.equal((await buy(player, '紫金龙魂')).msg, '余额不足');
  assert.equal((await buy(player, '极地冰晶')).msg, '你已永久拥有该装扮');
  assert.equal((await use(player, '烈焰之翼')).msg, '该装扮已过期');
  assert.equal((await use(owner, '极地冰晶')).msg, '背包里没有该装扮');
  assert.equal(player.person.money, before);
  assert.equal(await inBag(player, '紫金龙魂'), undefined);
});

test('the top cards of the bag are those of the square', async () => {
  await buy(player, '置顶卡');
  const cards = await bag(player, 4);
  assert.equal(cards.length, 3);
  // Compares order as well as ids.
  assert.deepEqual(
    cards.map(({ id }) => id),
    world.topCards.of(player.person).map(({ id }) => id),
  );
});

test('every ware has its picture', async () => {
  for (const { image } of (await player.call('/api/gift/shopList')).data) {
    assert.ok(image.startsWith(origin) && (await fetch(image)).ok, image);
  }
});

test('feedback is its author’s alone, and is answered after 20 seconds', async () => {
  const video = { url: '/uploads/a.mp4', type: 'video' };
  const submit = (attachments: unknown[]) => owner.call('/api/feedback/submit', { content: '很好', attachments });
  const mine = async () => (await owner.call('/api/feedback/mine')).data.data.map((row: any) => row.status_text);
  // Code 0 is a refusal here: two videos exceed the limit, and null is no attachment.
  assert.equal((await submit([video, video])).code, 0);
  assert.equal((await submit([null])).code, 0);
  await submit([video]);
  // A single row also proves that the two refused attempts stored nothing.
  assert.deepEqual(await mine(), ['待处理']);
  world.clock.advance(20);
  assert.deepEqual(await mine(), ['已处理']);
});
