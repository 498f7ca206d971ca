import { render, screen, userEvent } from '@testing-library/react-native';

import { getTournamentProjectParticipants } from '../api';
import type { ProjectParticipantPage } from '../records';
import { TournamentProjectParticipants } from './participants';

jest.mock('../api', () => ({ getTournamentProjectParticipants: jest.fn() }));
jest.mock('@/ui/page/open-route', () => ({}));

const reply = jest.mocked(getTournamentProjectParticipants);

const entry = (participant_id: number, name: string) => ({
  participant_id,
  name,
  avatar: '',
  member_count: 1,
  members: [],
  platform_team: null,
});

const page = (change: Partial<ProjectParticipantPage>): ProjectParticipantPage => ({
  participant_type: 'personal',
  total: 12,
  current_page: 1,
  last_page: 2,
  list: [entry(1, '晚风'), entry(2, '松果')],
  ...change,
});

const BROKEN = '参赛名单资料暂不可用，请稍后重试';

const show = () => render(<TournamentProjectParticipants compId="1" categoryId="2" personal />);

it('joins a further page, and keeps the rows when another page comes in its place', async () => {
  const user = userEvent.setup();
  reply.mockResolvedValueOnce(page({}));
  await show();
  reply.mockResolvedValueOnce(page({ current_page: 3, list: [entry(9, '别页')] }));
  await user.press(await screen.findByText('加载更多参赛选手'));
  expect(await screen.findByText(BROKEN)).toBeTruthy();

  reply.mockResolvedValueOnce(page({ current_page: 2, total: 3, list: [entry(1, '晚风改名'), entry(3, '木鱼')] }));
  await user.press(screen.getByText('重试加载更多'));
  expect(await screen.findByText('共 3 位')).toBeTruthy();
  expect(screen.getAllByText(/晚风|松果|木鱼|别页/).map(({ children }) => children[0])).toEqual([
    '晚风改名',
    '松果',
    '木鱼',
  ]);
  expect(screen.queryByText(BROKEN)).toBeNull();
  expect(reply.mock.calls.map(([query]) => query.page)).toEqual([1, 2, 2]);
});

it('refuses teams where players are asked for', async () => {
  const user = userEvent.setup();
  reply.mockResolvedValueOnce(page({ participant_type: 'team' }));
  await show();
  expect(await screen.findByText(BROKEN)).toBeTruthy();
  reply.mockResolvedValueOnce(page({ list: [], last_page: 0 }));
  await user.press(screen.getByText('重新加载名单'));
  expect(await screen.findByText('暂无有效参赛选手')).toBeTruthy();
});
