/*
 * Runs the real calls of the API module against a replaced `fetch`, so that the address, token and
 * body are checked as they leave for the network. Each test sets the reply with `answer`, makes a
 * call, then looks at its result or at `lastSent`. The spy is shared and keeps its last reply, so
 * a test has to call `answer` before its own first request.
 */
import * as calls from './api';

jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'secret' }));

const network = jest.spyOn(globalThis, 'fetch');

/**
 * Builds a new Response for each request, since a body can be read only once and some tests call
 * several times on one answer.
 */
function answer(data: unknown, code = 1) {
  network.mockImplementation(async () => new Response(JSON.stringify({ code, data })));
}

/**
 * The token is null when the header is absent, which is how the table below tells an open read
 * from one of the account.
 */
function lastSent() {
  const [address, { headers, body } = {}] = network.mock.lastCall!;
  const { pathname, search } = new URL(String(address));
  return { path: pathname + search, token: new Headers(headers).get('token'), body: body && JSON.parse(String(body)) };
}

/**
 * Has more fields than `music_id` on purpose: the expected address shows that the others stay out
 * of the query, and that an empty id is still sent.
 */
const member = { member_id: 4, music_id: '', nickname: '松果' };

it.each([
  ['photos?comp_id=3&page=1&limit=20', null, () => calls.getTournamentPhotos({ comp_id: 3, page: 1, limit: 20 })],
  ['myTeams?audit_status=', 'secret', () => calls.getMyTournamentTeams({ audit_status: '' })],
  ['gameRecord?music_id=', 'secret', () => calls.getGameRecord(member)],
])('asks for %s with the token %s', async (path, token, call) => {
  answer(null);
  await call();
  expect(lastSent()).toEqual({ path: `/api/tournament/${path}`, token });
});

it('keeps the text of a record within its limit', async () => {
  answer(null);
  await calls.saveGameRecord({ music_id: 2, record_text: '胜'.repeat(1200) });
  const body = { music_id: 2, record_images: '', record_text: '胜'.repeat(1000) };
  expect(lastSent()).toEqual({ path: '/api/tournament/saveGameRecord', token: 'secret', body });
});

const query = { comp_id: 3, category_id: 5, page: 1, limit: 10 };

it('takes a reply without a list for an empty page, unless the caller calls that broken', async () => {
  answer({ total: 0 });
  expect((await calls.getTournamentSchedulesV3(query)).rows).toEqual([]);
  expect((await calls.getTournamentListV3(query)).rows).toEqual([]);
  await expect(calls.getTournamentListV3(query, { broken: '数据异常' })).rejects.toThrow('数据异常');
});

it('takes a project with empty texts, but none with a text missing', async () => {
  // Empty texts are still strings and pass; the null further down is what gets the reply refused.
  const content = { intro_html: '', rules_html: '', reward_html: '' };
  answer({ content });
  expect(await calls.getTournamentProjectDetail(query)).toMatchObject({ content, hasProject: false });
  answer({ content: { ...content, reward_html: null } });
  await expect(calls.getTournamentProjectDetail(query)).rejects.toThrow('项目资料暂不可用，请稍后重试');
});

it('takes a roster whole or not at all', async () => {
  const entry = { participant_id: 1, name: '白鲸', avatar: '', member_count: 5, members: [], platform_team: null };
  const page = { participant_type: 'team', total: 1, current_page: 1, last_page: 1, list: [entry] };
  answer(page);
  expect(await calls.getTournamentProjectParticipants(query)).toEqual(page);

  // Each case spoils one thing: a total sent as text, a null entry, and a missing `platform_team`.
  // JSON drops an undefined field, so the last one arrives without it, whereas the null above is
  // accepted.
  for (const odd of [{ total: '1' }, { list: [entry, null] }, { list: [{ ...entry, platform_team: undefined }] }]) {
    answer({ ...page, ...odd });
    await expect(calls.getTournamentProjectParticipants(query)).rejects.toThrow('参赛名单资料暂不可用，请稍后重试');
  }
  // Code 0 is a refusal by the service, and gives the text of the failed call rather than that of
  // a malformed roster.
  answer(null, 0);
  await expect(calls.getTournamentProjectParticipants(query)).rejects.toThrow('参赛名单加载失败');
});
