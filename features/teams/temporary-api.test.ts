import * as calls from './temporary-api';

jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'secret' }));

const network = jest.spyOn(globalThis, 'fetch');

function answer(data: unknown, msg = '') {
  network.mockImplementation(async () => new Response(JSON.stringify({ code: 1, msg, data })));
}

const texts = { team_id: '7', team_name: '白鲸', team_intro: '', team_logo: '' };
const member = { member_id: 4, music_id: '', nickname: '松果' };

it.each([
  ['teamLogos', null, undefined, () => calls.getTournamentTeamLogos()],
  ['memberGameRecord?member_id=4&music_id=', 'secret', undefined, () => calls.getTournamentMemberGameRecord(member)],
  ['memberGameRecord?member_id=4', 'secret', undefined, () => calls.getTournamentMemberGameRecord({ member_id: 4 })],
  ['updateTeam', 'secret', texts, () => calls.updateTournamentTeam({ ...texts, team_id: 7, team_intro: null })],
  ['withdrawTeamAudit', 'secret', { team_id: '7' }, () => calls.withdrawTournamentTeamAudit({ team_id: 7 })],
])('calls %s with the token %s and the body %j', async (path, token, body, call) => {
  answer(null);
  await call();
  const [address, sent = {}] = network.mock.lastCall!;
  expect(String(address).split('/api/tournament/')[1]).toBe(path);
  expect(new Headers(sent.headers).get('token')).toBe(token);
  expect(sent.body && JSON.parse(String(sent.body))).toEqual(body);
});

it('hands on what the service says to a team that is handed in', async () => {
  answer({ team_id: 7, audit_status: '1' }, '已提交');
  expect(await calls.submitTournamentTeamAudit({ team_id: 7 })).toMatchObject({
    msg: '已提交',
    data: { audit_status: 1 },
  });
});
