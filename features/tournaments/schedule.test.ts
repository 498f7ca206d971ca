import { readSchedule, readScheduleDetail } from './records';
import {
  formatScheduleDateTime,
  getScheduleReplaySources,
  getScheduleScoreFontSize,
  getScheduleScoreText,
  getScheduleStatusLabel,
  getTournamentMatchRoute,
  groupTournamentSchedules,
} from './schedule';

it.each([
  [{ schedule_status: 1, score: { a: '3', b: 2 } }, '3 : 2'],
  [{ schedule_status: '2', score: { a: 0, b: 0 } }, '0 : 0'],
  [{ schedule_status: 0, score: { a: 1, b: 0 } }, 'VS'],
  [{ schedule_status: 1, score: { a: 1, b: ' ' } }, 'VS'],
  [{ schedule_status: 1, score: { a: 1, b: 1.5 } }, 'VS'],
  [{ schedule_status: 2, match_type: 'bye', score: { a: 1, b: 0 } }, '轮空'],
  [{ match_type: 'normal', schedule: { s_id: 1, match_type: 'bye' } }, '轮空'],
])('writes the score of %j', (match, text) => {
  expect(getScheduleScoreText('schedule' in match ? readScheduleDetail(match) : readSchedule(match))).toBe(text);
});

it('shrinks a long score to its room', () => {
  expect(getScheduleScoreFontSize('1 : 0', 36, 84)).toBe(36);
  expect(getScheduleScoreFontSize('10 : 12', 36, 84)).toBe(23);
});

it('names a status, and a bye by what became of it', () => {
  expect([1, 2, 3, null].map((status) => getScheduleStatusLabel(status))).toEqual([
    '进行中',
    '已结束',
    '状态待更新',
    '状态待更新',
  ]);
  expect([getScheduleStatusLabel(2, 'bye'), getScheduleStatusLabel(null, 'bye')]).toEqual(['轮空晋级', '轮空']);
});

it('reads seconds and milliseconds as the same time', () => {
  const seconds = 1_780_000_000;
  expect(formatScheduleDateTime(seconds)).toBe(formatScheduleDateTime(seconds * 1000));
  expect([0, -5, 'soon', null].map(formatScheduleDateTime)).toEqual(Array(4).fill('时间待定'));
});

it('groups matches by stage in the order they come', () => {
  const match = (s_id: number, stage_id?: number | string, stage_name?: string) => ({
    s_id,
    context: { stage: { stage_id, stage_name } },
  });
  const groups = groupTournamentSchedules(
    [match(1, 5, '小组赛'), match(2, 0), match(3, '5', '淘汰赛')].map(readSchedule),
  );
  expect(groups.map(({ title, list }) => [title, list.map((one) => one.s_id)])).toEqual([
    ['小组赛', ['1', '3']],
    ['赛程', ['2']],
  ]);
});

it.each([
  [
    { m3u8_url: 'HTTPS://a/x.m3u8', video_url: 'https://a/x.mp4' },
    { videoUrl: 'HTTPS://a/x.m3u8', externalUrl: '' },
  ],
  [
    { m3u8_url: 'ftp://a/x', video_url: 'https://a/x.mp4' },
    { videoUrl: 'https://a/x.mp4', externalUrl: '' },
  ],
  [
    { video_url: 'https://b/1', external_url: 'https://b/1' },
    { videoUrl: '', externalUrl: 'https://b/1' },
  ],
  [null, { videoUrl: '', externalUrl: '' }],
])('finds what plays in the app in %j', (replay, sources) => {
  expect(getScheduleReplaySources(readScheduleDetail({ replay }).replay)).toEqual(sources);
});

it('builds the way to a match only for a match id', () => {
  expect(getTournamentMatchRoute(12, 'replay')).toEqual({
    pathname: '/events/match-detail',
    params: { s_id: '12', section: 'replay' },
  });
  for (const id of ['007', '', null, '1e3', '9007199254740993']) expect(getTournamentMatchRoute(id)).toBeNull();
});
