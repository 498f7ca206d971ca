import assert from 'node:assert/strict';
import { test } from 'node:test';

import { DAY } from '../frame/times.ts';
import { openService } from '../testing.ts';
import { samplePosts } from './sample/history.ts';

const { world, post, enter } = await openService();
const [player, companion, owner] = [await enter('13800000001'), await enter('13800000002'), await enter('13800000003')];
type Caller = typeof player;

const cents = ({ person }: Caller) => Math.round(person.money * 100);
const detail = async (who: Caller, id: number) => (await who.call('/api/goods/goodsdetail', { id })).data;
const publish = async (who: Caller, fields: object) =>
  who.call('/api/user/addNewGoods', { content: '你好', ...fields });
const comment = (who: Caller, goods_id: number, pid = 0) =>
  who.call('/api/user/addGoodsComment', { goods_id, content: '来了', pid });

async function listed(query: object, token = '') {
  const ids: number[] = [];
  for (let page = 1; ids.length === (page - 1) * 10; page += 1) {
    const { data } = await post('/api/index/getGoodslist', { ...query, page }, token);
    ids.push(...data.data.map(({ id }: { id: number }) => id));
  }
  return ids;
}

test('every tab has more than a page, and a guest follows nobody', async () => {
  assert.equal((await listed({ hot_type: 0 })).length, 60);
  assert.equal((await listed({ tags_id: '1' })).length, 25);
  for (const hot_type of [1, 2, 5, 6, 7]) assert.ok((await listed({ hot_type }, player.token)).length > 10);
  assert.deepEqual(await listed({ hot_type: 1 }), []);
});

test('lists leave out what is private, hidden or of somebody blocked', async () => {
  const secret = (await publish(player, { type: 2 })).data.id;
  await owner.call('/api/goods/notinterested', { goods_id: String(samplePosts.poll) });
  owner.person.blocked.set(world.people.named('星野').id, 0);
  const ids = await listed({}, owner.token);
  for (const id of [secret, samplePosts.poll, samplePosts.voice]) assert.ok(!ids.includes(id));
  assert.ok((await listed({}, player.token)).includes(secret));
  assert.equal((await owner.call('/api/goods/goodsdetail', { id: secret })).msg, 0);
  assert.equal((await detail(player, secret)).content, '<p>你好</p>');
});

test('circle and post are paid once each, to their author, before anything is shown', async () => {
  const id = samplePosts.inPaidCircle;
  const author = world.people.named('林深');
  const [mine, theirs] = [player.person.money, author.money];
  const locked = await detail(player, id);
  assert.deepEqual([locked.quan_buy, locked.is_buy, locked.content], [0, 0, undefined]);
  for (let time = 0; time < 2; time += 1) {
    await player.call('/api/user/buy_cate', { id: locked.cate_id });
    await player.call('/api/user/buy_goods', { id });
  }
  assert.deepEqual([player.person.money, author.money], [mine - 42, theirs + 42]);
  assert.match((await detail(player, id)).content, /青训/);
  assert.equal((await owner.call('/api/user/buy_goods', { id: samplePosts.tooDear })).msg, '余额不足');
});

test('a packet goes to those who commented, once each, to the last cent', async () => {
  const everybody = [player, companion, owner];
  const total = () => everybody.reduce((sum, who) => sum + cents(who), 0);
  const before = total();
  const { id } = (await publish(player, { hongbaobody: '10.01', hongbaonum: '2' })).data;
  assert.equal(total(), before - 1001);
  const open = async (who: Caller) => (await who.call('/api/goods/open_hongbao', { id })).msg;
  assert.match(await open(companion), /评论/);
  for (const who of everybody) await comment(who, id);
  assert.deepEqual(
    [await open(companion), await open(companion), await open(owner), await open(player)],
    ['领取成功', '你已经领取过这个红包了', '领取成功', '来晚了，红包已经被领完'],
  );
  assert.equal(total(), before);
});

test('a refused post costs neither money nor a card; a card pins once', async () => {
  const [{ id: daojuid }] = (await player.call('/api/gift/my_daoju')).data;
  const before = cents(player);
  for (const fields of [
    { hongbaobody: '999999', hongbaonum: '1' },
    { hongbaobody: '-5', hongbaonum: '-9' },
    { hongbaobody: '5', hongbaonum: '1', talvobody: '选', talvolist: [null] },
    { price: '-3' },
  ]) {
    assert.equal((await publish(player, { ...fields, daojuid })).code, 0);
  }
  assert.equal(cents(player), before);
  const { id } = (await publish(player, { daojuid })).data;
  await publish(companion, {});
  assert.equal((await listed({}))[0], id);
  assert.equal((await publish(player, { daojuid })).code, 0);
});

test('posts, comments and likes count as the rules of the levels and the profile tell', async () => {
  const { person } = companion;
  person.growth.length = 0;
  const likes = player.person.likes;
  const toMidnight = DAY - ((world.clock.now() + 8 * 3600) % DAY);
  world.clock.advance(toMidnight - 60);
  for (let time = 0; time < 3; time += 1) {
    await publish(companion, {});
    await comment(companion, samplePosts.poll);
    await companion.call('/api/user/likeGoods', { id: samplePosts.ofPlayer });
  }
  assert.deepEqual(
    person.growth.map(({ event, experience }) => [event, experience]),
    [
      ['发布帖子', 20],
      ['发表评论', 2],
      ['发布帖子', 20],
    ],
  );
  assert.equal(player.person.likes, likes + 1);
  world.clock.advance(60);
  await publish(companion, {});
  assert.equal(person.growth.length, 4);
});

test('one vote each', async () => {
  const vote = async () => (await player.call('/api/goods/do_vote', { id: samplePosts.poll, index: 0 })).msg;
  assert.deepEqual([await vote(), await vote()], ['投票成功', '已经投票过了']);
  assert.equal((await detail(player, samplePosts.poll)).talvolist[0].zhi, 47);
});

test('the author hears of a comment and may pin it; a stranger may not even delete it', async () => {
  const goods_id = samplePosts.ofPlayer;
  const [{ id }] = (await comment(companion, goods_id)).data;
  assert.equal(world.notices.of(player.person, 'ping')[0]!.from, companion.person);
  await comment(owner, goods_id, id);
  await comment(owner, goods_id);
  const edit = async (who: Caller, type: string) =>
    (await who.call('/api/user/editcomment', { id, type, num: 1, goods_id })).code;
  assert.deepEqual([await edit(owner, 'del'), await edit(companion, 'top'), await edit(player, 'top')], [0, 0, 1]);
  const [first] = (await owner.call('/api/index/goodsCommentList', { id: goods_id })).data.data;
  assert.deepEqual([first.id, first.is_ding, first.child.length], [id, 1, 1]);
});
