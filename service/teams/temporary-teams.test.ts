import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const { world, enter } = await openService();
const [player, companion, owner, teen] = await Promise.all([
  enter('13800000001'),
  enter('13800000002'),
  enter('13800000003'),
  enter('13800000004'),
]);

type Somebody = typeof player;
const said = async (who: Somebody, call: string, body: object) => (await who.call(`/api/tournament/${call}`, body)).msg;
const detail = async (who: Somebody, team_id: number) =>
  (await who.get('/api/tournament/teamDetail', { team_id })).data;

test('the ready player meets every role in the samples, and only a captain sees applications and records', async () => {
  const teams = await Promise.all([1, 2, 3, 4, 5].map((id) => detail(player, id)));
  assert.deepEqual(
    teams.map(({ current_user_role, applications }) => `${current_user_role} ${applications.length}`),
    ['captain 3', 'captain 0', 'member 0', 'applicant 0', 'none 0'],
  );
  const asked = { member_id: teams[0].members[0].member_id, music_id: 1 };
  assert.equal((await player.get('/api/tournament/memberGameRecord', asked)).data.record_images.length, 3);
  assert.match((await companion.get('/api/tournament/memberGameRecord', asked)).msg, /只有队长/);
});

test('what a role, a full team or a submitted one forbids is refused', async () => {
  const [full, submitted] = [await detail(player, 1), await detail(player, 2)];
  const [captain, , third] = full.members;
  const approval = { member_id: full.applications[0].member_id, action: 'approve' };
  const refusals: [Somebody, string, object, RegExp][] = [
    [companion, 'updateTeam', { team_id: 1, team_name: '我的了' }, /只有队长/],
    [companion, 'removeTeamMember', third, /只有队长/],
    [companion, 'reviewTeamMember', approval, /只有队长/],
    [companion, 'submitTeamAudit', { team_id: 1 }, /只有队长/],
    [companion, 'withdrawTeamAudit', { team_id: 2 }, /只有队长/],
    [companion, 'leaveTeam', third, /只能退出自己/],
    [companion, 'submitTeamAudit', { team_id: 4 }, /满员后/],
    [player, 'leaveTeam', captain, /队长不能退出/],
    [player, 'reviewTeamMember', approval, /人数已满/],
    [player, 'removeTeamMember', submitted.members[1], /撤回后/],
    [player, 'createTeam', { comp_id: 312, category_ids: '3121', team_name: '另起炉灶' }, /已加入或申请/],
    [owner, 'createTeam', { comp_id: 302, category_ids: '3022,3021', team_name: '半个' }, /不支持/],
    [owner, 'createTeam', { comp_id: 320, category_ids: '3201', team_name: '来晚了' }, /已关闭/],
    [owner, 'applyTeam', { team_id: 1 }, /人数已满/],
    [teen, 'applyTeam', { team_id: 5 }, /实名认证/],
  ];
  for (const [who, call, body, refusal] of refusals) assert.match(await said(who, call, body), refusal, call);
  assert.equal(world.temporaryTeams.all.length, 5);
});

test('each chosen project gets a team of its own, for which no verified name is needed', async () => {
  await said(teen, 'createTeam', { comp_id: 304, category_ids: '3042,3041', team_name: '新生' });
  const made = [await detail(teen, 6), await detail(teen, 7)];
  assert.deepEqual(
    made.map(({ game, team }) => `${game.music_name} ${team.member_count}/${team.member_limit}`),
    ['英雄联盟 1/5', '王者荣耀 1/5'],
  );
});

test('a captain without an account accepts while there is room, any other decides in person', async () => {
  for (const who of [player, companion, owner]) await said(who, 'applyTeam', { team_id: 5 });
  await said(owner, 'applyTeam', { team_id: 4 });
  const roles = async () => {
    const teams = await Promise.all([detail(player, 5), detail(companion, 5), detail(owner, 5), detail(owner, 4)]);
    return teams.map((team) => team.current_user_role);
  };
  assert.deepEqual(await roles(), ['applicant', 'applicant', 'applicant', 'applicant']);
  world.clock.advance(20);
  assert.deepEqual(await roles(), ['member', 'member', 'none', 'applicant']);
});

test('a submitted team stands once among the participants, where there is room, until it is withdrawn', async () => {
  const { tournament, project } = world.temporaryTeams.byId(2)!;
  const asked = { comp_id: tournament.id, category_id: project.id, limit: 50 };
  async function timesListed(name: string) {
    const { list } = (await player.get('/api/v3/tournament/project-participants', asked)).data;
    return list.filter((row: { name: string }) => row.name === name).length;
  }
  await said(player, 'updateTeam', { team_id: 2, team_name: '改个名' });
  assert.equal(await timesListed('改个名'), 1);
  await said(player, 'withdrawTeamAudit', { team_id: 2 });
  assert.equal(await timesListed('改个名'), 0);

  project.limit = project.entries.length;
  assert.match(await said(player, 'submitTeamAudit', { team_id: 2 }), /名额已满/);
  project.limit += 1;
  for (const _ of [1, 2]) assert.match(await said(player, 'submitTeamAudit', { team_id: 2 }), /已提交/);
  assert.equal(await timesListed('改个名'), 1);
});
