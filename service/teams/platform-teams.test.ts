import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';
import { clubs } from '../tournaments/sample/teams.ts';

const ROOT = '/api/v4/platform-team';
const region = { province_code: '440000', province_name: '广东省', city_code: '441900', city_name: '东莞市' };

const { world, enter } = await openService();

async function meet(mobile: string) {
  const { id, get, call } = await enter(mobile);
  return {
    id,
    ask: async (query: string, params = {}) => (await get(`${ROOT}/${query}`, params)).data,
    /** "ok", or the refusal. */
    act: async (action: string, body: object) => (await call(`${ROOT}/${action}`, body)).msg,
  };
}

test('a team is founded, reviewed, joined, handed over and disbanded', async () => {
  const [founder, guest] = [await meet('13900001020'), await meet('13900001021')];
  assert.equal(await founder.act('create', { name: '晨光', ...region }), 'ok');
  assert.match(await founder.act('create', { name: '暮色', ...region }), /已加入/);
  const team_id = (await founder.ask('mine')).team.id;
  assert.deepEqual((await guest.ask('list', { keyword: '晨光' })).list, []);
  assert.match(await guest.act('apply', { team_id }), /尚未通过审核/);

  world.clock.advance(20);
  assert.equal((await guest.ask('list', { keyword: team_id })).list[0].name, '晨光');
  assert.equal(await guest.act('apply', { team_id }), 'ok');
  assert.equal(await guest.act('apply', { team_id: 3101 }), 'ok');
  world.clock.advance(20);
  assert.equal((await guest.ask('my-applications')).total, 2);
  assert.match(await guest.act('create', { name: '暮色', ...region }), /待审核/);

  const [{ id: application_id }] = (await founder.ask('applications', { team_id })).list;
  assert.equal(await founder.act('review', { application_id, decision: 'approved' }), 'ok');
  assert.equal((await guest.ask('my-applications')).total, 0);

  assert.match(await founder.act('leave', { team_id }), /队长不能退出/);
  assert.equal(await founder.act('transfer', { team_id, user_id: guest.id }), 'ok');
  const { members } = await founder.ask('detail', { team_id });
  assert.deepEqual(
    members.map(({ user_id, role }: any) => [user_id, role]),
    [
      [guest.id, 'captain'],
      [founder.id, 'member'],
    ],
  );
  assert.equal(await guest.act('disband', { team_id }), 'ok');
  assert.equal((await founder.ask('mine')).team, null);
  assert.equal((await founder.ask('honors', { team_id })).team.status, 'disbanded');
});

test('only a captain runs a team, and only its members hear it talk', async () => {
  const [member, stranger] = [await meet('13800000002'), await meet('13900001022')];
  const body = { team_id: 3101, user_id: member.id, application_id: 1, decision: 'approved', name: '夺权', ...region };
  for (const action of ['update', 'review', 'remove', 'transfer', 'disband']) {
    assert.match(await member.act(action, body), /只有队长/, action);
  }
  assert.equal(await member.ask('applications', { team_id: 3101 }), null);

  const said = { team_id: 3101, channel: 'chat', content: '有人吗' };
  assert.match(await stranger.act('messages', said), /仅对成员/);
  assert.equal(await stranger.ask('messages', said), null);
  assert.equal(await member.act('messages', said), 'ok');
  const lastIn = async (channel: string) => (await member.ask('messages', { ...said, channel })).list.at(-1).content;
  assert.equal(await lastIn('all'), '有人吗');
  assert.notEqual(await lastIn('match'), '有人吗');
});

test('the clubs of the tournaments stand here, and let an applicant in by themselves unless they are full', async () => {
  const guest = await meet('13900001023');
  const club = clubs[4]!;
  assert.match(await guest.act('apply', { team_id: 3103 }), /已满/);
  await guest.act('apply', { team_id: club.id });
  world.clock.advance(20);
  const { team } = await guest.ask('mine');
  assert.deepEqual([team.name, team.member_count], [club.name, club.players.length + 1]);
});

test('an application is not left open when a player without an account takes over', async () => {
  const [captain, guest] = [await meet('13800000001'), await meet('13900001024')];
  const team_id = 3101;
  await guest.act('apply', { team_id });
  world.clock.advance(20);
  const { members } = await captain.ask('detail', { team_id });
  const heir = members.find(({ user_id }: any) => !world.people.byId(user_id));
  await captain.act('transfer', { team_id, user_id: heir.user_id });
  world.clock.advance(20);
  assert.equal((await guest.ask('mine')).team?.id, team_id);
});
