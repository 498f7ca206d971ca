import assert from 'node:assert/strict';
import { test } from 'node:test';

import { timeText } from '../frame/times.ts';
import { openService } from '../testing.ts';
import { CLOSED_OWNER, NEWCOMER } from './sample/enrollments.ts';

const { origin, world, enter } = await openService();
const [companion, owner, newcomer, closedOwner] = await Promise.all([
  enter('13800000002'),
  enter('13800000003'),
  enter(NEWCOMER),
  enter(CLOSED_OWNER),
]);

const STATUS = '/api/v4/netbar/status';
const APPLY = '/api/v4/netbar/apply';

test('a paper is its applicant’s alone, to read and to apply with', async () => {
  const { application } = (await companion.get(STATUS)).data;
  const id = application.license_asset_id;
  const own = await fetch(`${origin}/api/v1/netbar/material?id=${id}`, { headers: { token: companion.token } });
  assert.equal(own.headers.get('content-type'), 'image/png');
  assert.equal((await newcomer.get('/api/v1/netbar/material', { id })).msg, '材料不存在或无权查看');
  assert.equal((await newcomer.call(APPLY, application)).msg, '请上传本人的营业执照和负责人授权书');
});

test('a file that only calls itself a picture is no paper', async () => {
  const body = new FormData();
  body.append('kind', 'license');
  body.append('file', new File(['<script>'], 'a.png', { type: 'image/png' }));
  const headers = { token: newcomer.token };
  const reply = await fetch(`${origin}/api/v1/netbar/upload`, { method: 'POST', headers, body });
  assert.partialDeepStrictEqual(await reply.json(), { msg: '材料须为JPEG、PNG或PDF文件' });
});

test('an application that is sent twice becomes one venue', async () => {
  const { application } = (await companion.get(STATUS)).data;
  const before = world.venues.all.length;
  assert.equal((await companion.call(APPLY, application)).code, 200);
  assert.equal((await companion.call(APPLY, application)).msg, '申请正在审核中，请勿重复提交');
  world.clock.advance(20);
  assert.equal(world.venues.all.length, before + 1);
  assert.equal((await companion.get(STATUS)).data.owner.venue_name, application.venue_name);
});

test('a closed venue takes no new profile', async () => {
  assert.equal((await closedOwner.call('/api/v1/netbar/owner/profile')).msg, '网吧已停止营业，暂不能修改资料');
});

test('hours and ranking of a day add up to its figures', async () => {
  const orders = world.venueOrders.at(world.venues.own(owner.person));
  const date = timeText(orders[0]!.at).slice(0, 10);
  const { data } = await owner.get('/api/v1/netbar/owner/dashboard', { date });
  const sum = (rows: { paid_amount: number }[]) => rows.reduce((all, row) => all + row.paid_amount, 0);
  assert.equal(orders.length, 45);
  assert.equal(data.metrics.order_count, 9);
  assert.equal(sum(data.hourly_trend), data.metrics.paid_amount);
  assert.equal(sum(data.player_ranking), data.metrics.paid_amount);
});
