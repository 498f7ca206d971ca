/*
 * Checks that a schedule card finds words for what a match leaves out, by rendering the reader's
 * result and looking up its button name and texts.
 */
import { render, screen } from '@testing-library/react-native';

import { readSchedule } from '../records';
import { TournamentScheduleCard } from './schedule-card';

// The first row gives nothing and gets the fallbacks; in the last, the bye outranks status 2.
it.each<[object, string, string[]]>([
  [{}, '查看比赛：待定 对 待定', ['对战', '状态待更新', 'VS', '时间待定']],
  [
    { group_name: 'A 组', schedule_status: 1, score: { a: 10, b: 8 }, participants: { a: { name: '白鲸' } } },
    '查看比赛：白鲸 对 待定',
    ['A 组', '进行中', '10 : 8'],
  ],
  [
    { round_name: '决赛', group_name: 'B 组', match_type: 'bye', schedule_status: 2, has_replay: true },
    '查看比赛：待定 对 待定',
    ['决赛 · B 组', '轮空晋级', '轮空', '有回放'],
  ],
])('tells what is known of a match: %j', async (match, name, texts) => {
  await render(<TournamentScheduleCard item={readSchedule(match)} onPress={() => {}} />);
  expect(screen.getByRole('button', { name })).toBeTruthy();
  for (const text of texts) expect(screen.getByText(text)).toBeTruthy();
});
