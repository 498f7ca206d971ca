import { getGameMyOrder } from '../api';
import { isCarriedOut } from './order-changes';

jest.mock('../api');

test.each([
  ['where it leads to', 3, true],
  ['where it was', 1, false],
  ['on no first page', null, undefined],
])('a refund whose order stands %s: carried out %s', async (_, place, answer) => {
  const order = { id: 7, status: place, is_tui: 0 };
  jest.mocked(getGameMyOrder).mockImplementation(async (list) => ({ data: list?.status === place ? [order] : [] }));
  expect(await isCarriedOut('serviceRefund', '7', 2)).toBe(answer);
});
