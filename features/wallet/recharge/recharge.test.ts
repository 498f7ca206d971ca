import { createRecharge } from './recharge';
import { readPriceLabel, readRechargeSubmitLabel } from './texts';

jest.useFakeTimers();

function open() {
  const reloadBalance = jest.fn();
  const recharge = createRecharge(reloadBalance);
  return { recharge, reloadBalance, leave: recharge.attend() };
}

it('tells of a success for 1800 ms, and leaves no timer behind its screen', () => {
  const { recharge, leave } = open();
  const paid = { is: 'done', result: { status: 'success' }, text: '', isSeen: true } as const;
  recharge.takeEnd(paid);
  jest.advanceTimersByTime(1799);
  expect(recharge.get().isSuccessShown).toBe(true);
  jest.advanceTimersByTime(1);
  expect(recharge.get().isSuccessShown).toBe(false);

  recharge.takeEnd(paid);
  leave();
  recharge.takeEnd(paid);
  expect(jest.getTimerCount()).toBe(0);
});

it('keeps the button off during a store purchase, whatever is recovered meanwhile', () => {
  const { recharge, reloadBalance } = open();
  for (const type of ['submitted', 'recovering', 'recovery-success'] as const) recharge.handleStoreEvent({ type });
  expect(recharge.get()).toMatchObject({ payPhase: 'verifying', message: { type: 'warning' } });
  expect(reloadBalance).toHaveBeenCalledTimes(1);
  recharge.handleStoreEvent({ type: 'error', message: '验单失败' });
  expect(recharge.get()).toMatchObject({ payPhase: 'idle', message: { type: 'error', text: '验单失败' } });
});

it('writes a broken price with two decimals', () => {
  const plan = { id: '1', price: 0.1, diamonds: 1, bonus: 0, appleProductId: 'a' };
  expect([readPriceLabel(plan), readRechargeSubmitLabel('idle', plan)]).toEqual(['¥ 0.10', '支付 ¥0.10']);
});
