import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const V3 = '/api/v3/tournament';

const { world, get } = await openService();

async function ask(path: string, query: Record<string, string | number> = {}) {
  const { code, msg, data } = await get(path, query);
  assert.equal(code, 1, `${path}: ${msg}`);
  return data;
}

async function askAll(path: string, query: Record<string, string | number> = {}) {
  const first = await ask(path, query);
  const list = [...first.list];
  for (let page = 2; page <= first.last_page; page += 1) {
    list.push(...(await ask(path, { ...query, page })).list);
  }
  assert.equal(list.length, first.total);
  return list;
}

const tournaments = await askAll(`${V3}/list`, { limit: 10 });

test('what is asked for selects tournaments, page by page', async () => {
  assert.ok(tournaments.length >= 35);
  assert.equal(new Set(tournaments.map(({ comp_id }) => comp_id)).size, tournaments.length);

  const cases = [
    [{ keyword: '蓝鲸杯' }, ({ name }: any) => name.includes('蓝鲸杯')],
    [{ event_status: 'signup' }, ({ event_status }: any) => event_status === 'signup'],
    [{ event_status: 'running' }, ({ event_status }: any) => event_status === 'running'],
    [
      { event_status: 'ended', keyword: '杯' },
      ({ event_status, name }: any) => event_status === 'ended' && name.includes('杯'),
    ],
  ] as const;
  for (const [query, isMeant] of cases) {
    const found = await askAll(`${V3}/list`, query);
    assert.ok(found.length > 0);
    assert.deepEqual(found, tournaments.filter(isMeant), JSON.stringify(query));
  }
  const { total: hot } = await ask(`${V3}/list`, { is_hot: 1 });
  assert.ok(hot > 10 && hot < tournaments.length);
  assert.deepEqual((await ask(`${V3}/list`, { keyword: '没有这个赛事' })).list, []);
});

test('every project has the details and the participants that a client insists on', async () => {
  for (const { comp_id } of tournaments) {
    const { info, categories } = await ask(`${V3}/bootstrap`, { comp_id });
    assert.equal(info.comp_id, comp_id);
    for (const { category_id, type, signup_count } of categories) {
      const { content, registration, schedule } = await ask(`${V3}/project-detail`, { comp_id, category_id });
      assert.equal(registration.participation_mode === '仅线上', schedule.venue === '线上赛场');
      const texts = [content.intro_html, content.rules_html, content.reward_html];
      assert.ok(texts.every((html) => typeof html === 'string'));

      const page = await ask(`${V3}/project-participants`, { comp_id, category_id, page: 2, limit: 10 });
      assert.deepEqual([page.current_page, page.total], [2, signup_count]);
      assert.equal(page.participant_type, type === 1 ? 'personal' : 'team');
      for (const { participant_id, member_count, members, platform_team } of page.list) {
        assert.ok(participant_id > 0 && member_count === members.length);
        assert.ok(platform_team === null || platform_team.team_id > 0);
      }
    }
  }
});

test('a tournament that takes entries begins with a project that a player can enter', async () => {
  for (const { comp_id, name } of tournaments.filter(({ signup_status }) => signup_status === 'open')) {
    const [first] = (await ask(`${V3}/bootstrap`, { comp_id })).categories;
    assert.ok(first.signup_model !== 'legacy_team' && !first.signup_lock_status, name);
  }
});

test('a match is found by its project, its players and its recording', async () => {
  const league = await askAll(`${V3}/published-schedules`, { comp_id: 301, category_id: 3011, limit: 50 });
  assert.equal(league.length, 55);
  const seen = new Set(league.map((match) => (match.match_type === 'bye' ? 'bye' : match.schedule_status)));
  assert.deepEqual(seen, new Set([2, 'bye', 1, 0]));

  const player = league[0].participants.a.team.member_users[2].nickname;
  const found = await askAll(`${V3}/published-schedules`, { keyword: player, limit: 10 });
  assert.ok(found.some(({ s_id }) => s_id === league[0].s_id));
  assert.ok(found.every(({ participants }) => JSON.stringify(participants).includes(player)));

  for (const { s_id } of await askAll(`${V3}/published-replays`, { sort: 'latest', limit: 10 })) {
    const { schedule, replay } = await ask(`${V3}/schedule-detail`, { s_id });
    assert.equal(schedule.s_id, s_id);
    assert.ok(replay.m3u8_url || replay.video_url || replay.external_url);
  }
});

test('a recording can be wound, as a file and as a stream', async () => {
  const { replay } = await ask(`${V3}/schedule-detail`, { s_id: 9002 });
  const playlist = await (await fetch(replay.m3u8_url)).text();
  const [, length, start] = /BYTERANGE:(\d+)@(\d+)/.exec(playlist)!.map(Number);
  const file = new URL(
    playlist.split('\n').find((line) => line && !line.startsWith('#'))!,
    replay.m3u8_url,
  );
  const part = await fetch(file, { headers: { Range: `bytes=${start}-` } });
  assert.deepEqual([part.status, part.headers.get('content-type')], [206, 'video/mp4']);
  assert.equal((await part.arrayBuffer()).byteLength, length);
});

test('photos have the sizes that are told', async () => {
  const photos = await askAll('/api/tournament/photos', { comp_id: 301, limit: 50 });
  const sized = photos.filter(({ width }) => width);
  assert.deepEqual([photos.length, sized.length], [45, 44]);
  for (const { thumb_url, width, height } of sized) {
    const drawing = await (await fetch(thumb_url)).text();
    assert.ok(drawing.includes(`width="${width}" height="${height}"`), thumb_url);
  }
});

test('entries and time are those of the world, and of this world only', async () => {
  const other = await openService();
  const { id, dates, projects } = other.world.tournaments.find('', 'signup', false)[0]!;
  projects[0]!.entries.length = 0;
  other.world.clock.advance(dates.to - world.clock.now());

  const seenBy = async (service: { get: typeof get }) => {
    const { info, categories } = (await service.get(`${V3}/bootstrap`, { comp_id: id })).data;
    return [info.signup_status, categories[0].signup_count > 0];
  };
  assert.deepEqual(await seenBy(other), ['closed', false]);
  assert.deepEqual(await seenBy({ get }), ['open', true]);
});

test('no lettering lies where a page writes the name of its tournament', async () => {
  for (const { pic } of tournaments) {
    if (pic) assert.doesNotMatch(await (await fetch(pic)).text(), /<text/, pic);
  }
});
