/*
 * Renders the breakdown of a fee of 50 diamonds for each of three members, and checks its heading
 * and the names on its coupon cards.
 */
import { render, screen } from '@testing-library/react-native';

import { plainFee } from '../testing/storm';
import { RegistrationFeeBreakdown } from './fee-breakdown';

const fee = plainFee(50, [1, 2, 3]);

// Without a mode, the entries alone make it a fee per member; a mode that is named outweighs them.
it.each([
  [undefined, '报名原价 · 3 人'],
  ['legacy', '报名原价'],
])('with the pricing mode %s is headed %s', async (mode, label) => {
  await render(<RegistrationFeeBreakdown snapshot={{ ...fee, signup_pricing_mode: mode }} />);
  expect(screen.getByText(label)).toBeTruthy();
  expect(screen.getByText('本次未使用抵用券')).toBeTruthy();
});

it('names the holder of each coupon as well as it can', async () => {
  const member_fees = fee.member_fees.map((entry, place) => ({
    ...entry,
    discount_diamonds: 10,
    nickname: place < 2 ? '旧名' : undefined,
  }));
  await render(
    <RegistrationFeeBreakdown
      snapshot={{ ...fee, discount_diamonds: 30, member_fees }}
      members={[{ user_id: '1', nickname: '云川' }]}
    />,
  );
  // Member 1 is found although its id is text; member 3 has no name anywhere.
  expect(screen.getAllByLabelText(/^持有人/).map(({ props }) => props.children)).toEqual(['云川', '旧名', '成员 3']);
  expect(screen.getByText('−30 钻石')).toBeTruthy();
});
