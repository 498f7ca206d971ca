import { readMallCartItem } from '../records';
import { isAllTicked, keepSelection, steppedQuantity, toggleAll, toggleItem, withAllTicked } from './cart';

const line = (cart_id: number, fields = {}) => readMallCartItem({ cart_id, quantity: 1, stock: 9, ...fields });

it('ticks all that can be bought at first, and later only unticks', () => {
  const first = withAllTicked([line(1), line(2), line(3), line(4, { stock: 0 })]);
  expect(first.selection).toEqual(['1', '2', '3']);

  const soldOut = keepSelection(
    withAllTicked([line(1), line(2, { stock: 0 }), line(3), line(4)]),
    toggleItem(first, '1'),
  );
  const restocked = keepSelection(withAllTicked([line(1), line(2), line(3)]), soldOut);
  expect(restocked.selection).toEqual(['3']);
  expect(toggleAll(restocked).selection).toEqual(['1', '2', '3']);
  expect(toggleAll(toggleAll(restocked)).selection).toEqual([]);
  expect(isAllTicked(toggleAll(withAllTicked([line(1, { available: false })])))).toBe(false);
});

it.each([
  [{ quantity: 1 }, null, 2],
  [{ quantity: 9 }, 8, null],
  [{ quantity: 5, stock: 2 }, 2, null],
  [{ quantity: 2, stock: 0 }, null, null],
  [{ quantity: 2, available: false }, null, null],
  [{ quantity: 2.5 }, null, null],
])('%j steps down to %s and up to %s', (fields, down, up) => {
  expect([steppedQuantity(line(1, fields), -1), steppedQuantity(line(1, fields), 1)]).toEqual([down, up]);
});
