import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const P = '/api/v4/tournament/personal-registration';
const S = '/api/v4/platform-team/squad';

async function open() {
  const { world, enter } = await openService();
  const me = await enter('13800000001');
  const quote = async (category_id: number) =>
    (await me.get(`${P}/quote`, { category_id, participation_mode: 'online' })).data;
  const submit = ({ category, participation_mode, amount_diamonds, quote_version }: any, request_id: string) =>
    me.call(`${P}/submit`, { ...category, participation_mode, amount_diamonds, quote_version, request_id });
  return { world, enter, me, quote, submit };
}

test('a player pays once, gets diamonds and coupon back, and a late copy changes nothing', async () => {
  const { world, me, quote, submit } = await open();
  const terms = await quote(3391);
  assert.deepEqual([terms.original_amount_diamonds, terms.amount_diamonds], [120, 100]);
  assert.equal((await me.get(`${P}/result`, { request_id: 'a' })).code, 33004);

  const [first, again] = await Promise.all([submit(terms, 'a'), submit(terms, 'a')]);
  assert.deepEqual(again, first);
  assert.match(first.data.payment.order_no, /^\d{22}$/);
  assert.equal((await submit(terms, 'b')).code, 33002);
  assert.equal(me.person.money, 8788);
  assert.equal((await me.get('/api/tournament/registeredComps')).data.list[0].comp_id, 339);
  assert.equal((await me.call('/api/user/getMessageList')).data.data[0].signup_id, first.data.signup_id);

  const withdraw = () =>
    me.call(`${P}/withdraw`, { signup_id: first.data.signup_id, payment_id: first.data.payment.id });
  assert.equal((await withdraw()).data.status, 3);
  assert.equal((await submit(terms, 'b')).code, 33002);
  assert.equal((await submit(terms, 'a')).data.payment.status, 'refunded');
  assert.equal((await me.get(`${P}/result`, { request_id: 'b' })).code, 33004);
  assert.equal(me.person.money, 8888);
  assert.equal((await quote(3391)).quote_version, terms.quote_version);

  assert.equal((await submit(terms, 'c')).data.signup_round, 2);
  assert.equal((await withdraw()).code, 1);
  world.clock.advance(30);
  assert.equal((await quote(3391)).latest_registration.status, 1);
  assert.equal(me.person.money, 8788);
});

test('every refusal of a submit is final and costs nothing', async () => {
  const { me, quote, submit } = await open();
  const outdated = await quote(3024);
  await submit(await quote(3151), 'entered already');
  await submit(await quote(3122), 'takes the coupon');
  const before = me.person.money;
  const cases = [
    [outdated, 33003],
    [await quote(3394), 33005],
    [await quote(3012), 33002],
    [await quote(3081), 33002],
    [{ ...outdated, category: { category_id: 3021 } }, 33001],
  ] as const;
  for (const [index, [terms, code]] of cases.entries()) assert.equal((await submit(terms, `r${index}`)).code, code);
  assert.equal(me.person.money, before);
});

test('a captain pays for a squad with the coupons of its members, and only the captain', async () => {
  const { world, enter, me } = await open();
  const mate = await enter('13800000002');
  const squads = async () => (await me.get(`${S}/registration-list`, { category_id: 3392 })).data.list;
  const create = (squad_no: number, who = me) => who.call(`${S}/create`, { category_id: 3392, squad_no });
  assert.deepEqual([(await create(1, mate)).code, (await create(1)).code, (await create(1)).code], [32020, 1, 1]);
  await create(2);
  const [{ id: squad_id }, second] = await squads();

  const member_user_ids = world.platformTeams
    .teamOf(me.person)!
    .members.slice(0, 3)
    .map(({ who }) => who.id);
  await me.call(`${S}/update-roster`, { squad_id, member_user_ids, contact_user_id: me.id });
  const { fee_diamonds, quote_version } = (await me.get(`${S}/payment-quote`, { squad_id })).data;
  assert.equal(fee_diamonds, 300 - 20 - 10);
  const submit = (request_id: string, more = {}, who = me) =>
    who.call(`${S}/submit-registration`, { squad_id, request_id, expected_fee_diamonds: 270, quote_version, ...more });
  assert.equal((await submit('a', {}, mate)).code, 32020);
  assert.equal((await submit('a', { quote_version: 'old' })).code, 32014);
  assert.equal((await submit('a')).code, 32014);
  assert.equal((await me.get(`${S}/payment-result`, { request_id: 'a' })).code, 32017);

  const { payment } = (await submit('b')).data;
  assert.equal((await submit('c')).code, 32015);
  assert.equal(me.person.money, 8888 - 270);
  assert.match((await me.call(`${S}/update-roster`, { squad_id: second.id, member_user_ids })).msg, /已在其他小队/);
  assert.equal((await mate.get(`${S}/my-participations`)).data.list[0].squad_id, squad_id);

  for (const _ of ['once', 'again']) {
    assert.equal((await me.call(`${S}/withdraw-registration`, { squad_id, payment_id: payment.id })).code, 1);
    assert.equal((await me.call(`${S}/discard`, { squad_id: second.id })).code, 1);
  }
  assert.equal(me.person.money, 8888);
  assert.equal(world.coupons.of(mate.person)[0]!.state, 'available');
  assert.deepEqual(
    (await squads()).map(({ status }: any) => status),
    ['withdrawn'],
  );

  assert.equal((await submit('d')).code, 1);
  await me.call('/api/v4/platform-team/disband', { team_id: 3101 });
  // With what the team had paid for earlier entries.
  assert.equal(me.person.money, 8888 + 200);
});

test('what is said of the squads that played is what the matches show', async () => {
  const { me } = await open();
  const { list } = (await me.get(`${S}/my-participations`, { limit: 50 })).data;
  for (const { comp_id, squad_name, placement_rank, match_count, obligation_released } of list) {
    const matches = (await me.get('/api/v3/tournament/published-schedules', { comp_id, limit: 50 })).data.list;
    const own = matches.filter(({ participants: { a, b } }: any) => [a.name, b.name].includes(squad_name));
    const begun = own.filter(({ schedule_status }: any) => schedule_status > 0);
    // Before the last eight nothing is published.
    if (!obligation_released) assert.equal(begun.length, match_count);
    else if (placement_rank) assert.equal(own.length, { 1: 3, 3: 2, 5: 1 }[placement_rank as number] ?? 0);
  }
});
