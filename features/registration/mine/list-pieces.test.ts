import { renewing } from './list-pieces';

/** Of a service that doesn't say how many there are in all. */
const list = (page: number, ...rows: number[]) => ({ rows, page, total: null });

it.each([
  ['its further pages, as long as the first is the same', list(1, 5, 4), list(2, 5, 4, 3), [5, 4, 3]],
  ['none of them once something is new', list(1, 6, 5), list(2, 5, 4, 3), [6, 5]],
  ['nothing that was withdrawn from a single page', list(1, 5), list(1, 5, 4), [5]],
])('a list that is seen again keeps %s', (_, next, held, rows) => {
  expect(renewing((row: number) => row)(next, held).rows).toEqual(rows);
});
