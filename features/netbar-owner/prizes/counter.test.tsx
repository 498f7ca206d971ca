/*
 * Renders the counter with the scanner, the service calls and the toast mocked, and drives it as
 * its user would: scan or type, check, redeem. Results are read from the calls made, the last
 * toast and what stands on the screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { allowAccountSessionAccess } from '@/core/account/guard';
import { showAppToast } from '@/ui/overlay/toast';

import { lookupNetbarRedemption, redeemNetbarPrize } from '../api';
import { Counter } from './counter';
import { parseNetbarRedemptionQr } from './redemption';

/**
 * Jest lifts jest.mock above the imports and lets a factory use an outer variable only if its name
 * begins with `mock`. Each render of the scanner stores its newest handler here.
 */
let mockScan: (code: string) => void;
jest.mock('./scanner', () => ({
  NetbarRedemptionScanner: ({ onScanned }: { onScanned: typeof mockScan }) => ((mockScan = onScanned), null),
}));
// No navigator runs in this test, so a focus effect is run as a plain effect.
jest.mock('expo-router', () => {
  const { useEffect } = jest.requireActual('react');
  return { useFocusEffect: (effect: () => void) => useEffect(effect, [effect]) };
});
jest.mock('../api');
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));

const CODE = 'abcdef0123456789abcdef0123456789';
const lookUp = jest.mocked(lookupNetbarRedemption);
const onRedeemed = jest.fn();
const type = (text: string) => fireEvent.changeText(screen.getByLabelText('兑奖码'), text);
/**
 * The async act lets the promises behind a press go on before the test looks at the result.
 */
const press = (name: string) => act(async () => void fireEvent.press(screen.getByRole('button', { name })));
const told = () => jest.mocked(showAppToast).mock.lastCall?.[0]?.message;

beforeEach(async () => {
  jest.clearAllMocks();
  allowAccountSessionAccess();
  lookUp.mockResolvedValue({ status: 'valid' });
  await render(<Counter onRedeemed={onRedeemed} />);
});

test.each([
  [CODE.toUpperCase(), false],
  ['0123456789', false],
  // Pasted with a blank before it, which must not cost its last character.
  [` ${CODE.slice(0, 9)} ${CODE.slice(9)}`, true],
])('looks up %s, typed after a scan: %s', async (typed, isSent) => {
  // The scan comes first to show that typing replaces it: the typed code is looked up, or none is.
  await act(() => mockScan('0'.repeat(32)));
  await type(typed);
  await press('查验');
  expect(lookUp.mock.calls).toEqual(isSent ? [[CODE]] : []);
});

test('takes a lookup without data for a failure, not for a verdict on the code', async () => {
  lookUp.mockResolvedValue(null);
  await type(CODE);
  await press('查验');
  expect(screen.queryByText('奖品记录')).toBeNull();
  expect(told()).toBe('操作失败，请重试');
});

test('redeems what was looked up, also where the success brings no data', async () => {
  // A scan only fills in the code, even when it is complete; the lookup waits for the button.
  await act(() => mockScan(parseNetbarRedemptionQr(` ${CODE.toUpperCase()}\n`)));
  expect(lookUp).not.toHaveBeenCalled();
  await press('查验');
  jest.mocked(redeemNetbarPrize).mockResolvedValue(null);
  await press('确认核销');
  expect(jest.mocked(redeemNetbarPrize).mock.calls).toEqual([[CODE]]);
  expect([told(), onRedeemed.mock.calls.length]).toEqual(['核销成功，请交付奖品', 1]);
  expect(screen.queryByRole('button', { name: '确认核销' })).toBeNull();
});
