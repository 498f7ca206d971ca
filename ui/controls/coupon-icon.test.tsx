import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { CouponIcon } from './coupon-icon';

it.each([
  [18, 13],
  [32, 14],
  [40, 18],
])('gives a tournament coupon of %d a trophy badge of %d', async (size, diameter) => {
  await render(<CouponIcon scene="tournament_registration" size={size} />);
  const badge = screen.container.queryAll(({ props }) => StyleSheet.flatten(props.style)?.right === -2)[0]!;
  expect(StyleSheet.flatten(badge.props.style)).toMatchObject({ width: diameter, height: diameter, bottom: -2 });
});

it.each([undefined, '', 'general', 'mall'])('shows the scene "%s" as a general coupon', async (scene) => {
  await render(<CouponIcon scene={scene} />);
  expect(screen.getByLabelText('通用抵用券').children).toHaveLength(1);
});
