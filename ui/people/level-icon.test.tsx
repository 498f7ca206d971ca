import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { UserLevelIcon, getUserLevelIconUrl, normalizeUserLevel } from './level-icon';
import { UserBadge } from './user-badge';

it.each([
  ['12', 12],
  [3.9, 3],
  [0.9, 0],
  [-4, 0],
  [null, 0],
  ['新手', 0],
  [Infinity, 0],
])('reads the level %j as %d', (value, level) => {
  expect(normalizeUserLevel(value)).toBe(level);
});

it.each([
  [120, ' https://files.test// ', 'https://files.test/static/level_icon/80.png'],
  ['7', 'https://files.test', 'https://files.test/static/level_icon/7.png'],
  [0, 'https://files.test', ''],
  [7, ' ', ''],
])('finds the picture of level %j on "%s"', (level, host, url) => {
  expect(getUserLevelIconUrl(level, host)).toBe(url);
});

const picture = () => screen.container.queryAll((node) => 'onError' in node.props)[0];

it('shows the level as text once its picture has failed, and tries the next picture', async () => {
  await render(<UserLevelIcon level={120} />);
  const badge = screen.getByLabelText('用户等级 120');
  expect(StyleSheet.flatten(badge.props.style)).toMatchObject({ width: 30, height: 24 });
  expect(screen.queryByText('LV120')).toBeNull();

  await fireEvent(picture()!, 'error', { nativeEvent: {} });
  screen.getByText('LV120');

  await screen.rerender(<UserLevelIcon level={12} />);
  expect(screen.queryByText('LV12')).toBeNull();
});

it.each([
  [2.2, 58],
  [0, 29],
  [NaN, 29],
])('gives a badge of the aspect %d a width of %d', async (aspectRatio, width) => {
  await render(<UserBadge source="/mvp.png" fallbackText="MVP" size="normal" aspectRatio={aspectRatio} />);
  expect(StyleSheet.flatten(screen.getByLabelText('MVP').props.style)).toMatchObject({ width, height: 29 });
});

it('draws no empty box', async () => {
  await render(
    <>
      <UserBadge />
      <UserLevelIcon level={null} />
    </>,
  );
  expect(screen.toJSON()).toBeNull();
});
