import { draftOf, finishDraft } from './draft';
import { readNetbarActivity } from './records';

const START = Date.UTC(2026, 2, 7, 16, 30) / 1000;

const draft = draftOf(
  readNetbarActivity({
    id: 3,
    venue_id: 7,
    title: ' 水友赛 ',
    description: '来玩',
    poster_image: '/poster.png',
    activity_type: 'online',
    start_at: String(START + 59),
    end_at: START,
  }),
);

it('edits times as UTC+8, and saves all that the service gave', () => {
  expect(draft.start_at).toBe('2026-03-08 00:30');
  expect(draftOf(readNetbarActivity({ start_at: 0, end_at: 1 }))).toMatchObject({
    start_at: '',
    end_at: '1970-01-01 08:00',
  });
  expect(finishDraft({ ...draft, end_at: ' 2026-03-08T00:30 ' }, 'published')).toMatchObject({
    venue_id: 7,
    title: '水友赛',
    start_at: START,
    end_at: START,
    status: 'published',
  });
});

it.each([
  [{ start_at: '', end_at: '2026-02-31 10:00', title: '' }, '时间请按 YYYY-MM-DD HH:mm 填写'],
  [{ end_at: '2026-03-08 9:30' }, '时间请按 YYYY-MM-DD HH:mm 填写'],
  [{ start_at: '2026-02-31 10:00', end_at: '' }, '活动时间无效'],
  [{ end_at: '2026-03-08 24:00', title: '' }, '活动时间无效'],
  [{ title: ' 赛 ', end_at: '2026-03-08 00:29' }, '请填写标题、活动内容并添加宣传图'],
  [{ poster_image: '  ' }, '请填写标题、活动内容并添加宣传图'],
  [{ description: '玩' }, '请填写标题、活动内容并添加宣传图'],
  [{ end_at: '2026-03-08 00:29', activity_type: 'offline' }, '结束时间不能早于开始时间'],
  [{ activity_type: 'offline', location: ' ' }, '线下活动请填写活动地点'],
])('tells the first thing to mend in %j', (change, message) => {
  expect(() => finishDraft({ ...draft, ...change }, 'draft')).toThrow(message);
});
