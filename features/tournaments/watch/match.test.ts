/*
 * Checks how a match is loaded and how a stream is told from a file. Only api.get is replaced, so
 * its replies still pass through the real reading code before loadMatch judges them.
 */
import { api } from '@/core/api/request';

import { readScheduleDetail } from '../records';
import { isHls, loadMatch } from './match';

const ask = jest.spyOn(api, 'get');
const { signal } = new AbortController();
const match = {
  schedule: { s_id: 42 },
  participants: { a: {}, b: {} },
  context: { category: {} },
};

it('takes a match that names both sides and its project', async () => {
  ask.mockResolvedValue({ code: 1, data: match });
  await expect(loadMatch('42', signal)).resolves.toMatchObject({ schedule: { s_id: '42' } });
});

// The id has to come back as the same text: 042 does not pass for 42.
it.each([
  { ...match, schedule: { s_id: '042' } },
  { ...match, participants: { a: {} } },
  { ...match, context: { comp: {} } },
  undefined,
])('refuses any other reply: %j', async (reply) => {
  ask.mockResolvedValue({ code: 1, data: reply });
  await expect(loadMatch('42', signal)).rejects.toThrow('比赛资料暂不可用，请稍后重试');
});

// The last id is 2^53 + 1, past the integers that a JavaScript number holds exactly.
it.each(['', '0', '012', '1.5', '-3', 'abc', '9007199254740993'])('asks nothing for the id "%s"', async (id) => {
  // Drops the calls of the earlier tests, which would fail the last expectation.
  ask.mockClear();
  await expect(loadMatch(id, signal)).rejects.toThrow('比赛编号无效');
  expect(ask).not.toHaveBeenCalled();
});

// The first address has no .m3u8 in it and counts as a stream only because the service names it as
// m3u8_url.
it.each([
  ['https://a.cn/live', { m3u8_url: 'https://a.cn/live' }, true],
  ['https://a.cn/b.M3U8', {}, true],
  ['https://a.cn/b.m3u8?c=1', {}, true],
  ['https://a.cn/b.m3u8#t', {}, true],
  ['https://a.cn/b.m3u8/c.mp4', {}, false],
  ['https://a.cn/b.mp4', undefined, false],
])('tells a stream from a file: %s', (url, replay, expected) => {
  expect(isHls(url, readScheduleDetail({ replay }).replay)).toBe(expected);
});
