import { hasGrownBy } from './recharge';
import { readPriceLabel, readRechargeSubmitLabel } from './texts';

it.each([
  ['8888.1', '8948.1', true],
  ['8888.1', '8958.1', true],
  ['8888', '8908', false],
  ['', '60', false],
  ['8888', '', false],
])('takes a balance that went from %j to %j for the payment of a tier: %j', (before, now, isPaid) => {
  expect(hasGrownBy({ diamonds: 60, bonus: 10 }, before, now)).toBe(isPaid);
});

it('writes a broken price with two decimals', () => {
  const plan = { id: '1', price: 0.1, diamonds: 1, bonus: 0, appleProductId: 'a' };
  expect([readPriceLabel(plan), readRechargeSubmitLabel('idle', plan)]).toEqual(['¥ 0.10', '支付 ¥0.10']);
});
