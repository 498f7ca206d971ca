import { readSession, saveSession } from '@/core/account/session';
import { normalizeGiftItem, sendPrivateGift } from '@/core/commerce/gifts';
import { oweMessage } from '@/core/realtime/owed-messages';

import { payForGift } from './gift-payment';

jest.mock('@/core/account/session');
jest.mock('@/core/commerce/gifts', () => ({
  ...jest.requireActual('@/core/commerce/gifts'),
  sendPrivateGift: jest.fn(),
}));
jest.mock('@/core/realtime/owed-messages');

const session = { loginToken: 'ada', userId: 1, nickname: '', avatar: '', openId: '' };
const work = { token: 'ada', userId: 1, isSameAccount: () => true, ensureSameAccount: () => {} };
const item = normalizeGiftItem({ id: 5, title: '玫瑰', money: 1 });

it('owes the receiver a message of its own for each payment, and keeps the balance of whoever paid', async () => {
  jest.mocked(sendPrivateGift).mockResolvedValue({ userMoney: 0, data: {} });
  jest.mocked(saveSession).mockResolvedValue(session);
  jest
    .mocked(readSession)
    .mockResolvedValueOnce(session)
    .mockResolvedValue({ ...session, loginToken: 'bob' });
  for (let time = 0; time < 2; time++) await payForGift(work, { receiverId: 2, item, num: 10 });
  const [first, second] = jest.mocked(oweMessage).mock.calls.map(([message]) => message);
  expect(first).toMatchObject({ fromid: '1', toid: '2', content: expect.stringContaining('10个玫瑰') });
  expect(second!.content).not.toBe(first!.content);
  expect(jest.mocked(saveSession).mock.calls).toEqual([[{ ...session, money: 0 }]]);
});
