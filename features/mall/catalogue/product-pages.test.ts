import { readMallProductPage } from '../records';
import { hasMoreProducts, joinProductPages } from './product-pages';

const pageOf = (page: number, total: number, ...items: object[]) => readMallProductPage({ items, total }, page);
const held = pageOf(1, 41, { id: 1 }, { id: 2, title: '旧' });

it('keeps a repeated product in its place, with its newer record', () => {
  const joined = joinProductPages(pageOf(2, 41, { id: '2', title: '新' }, { id: 3 }), held);
  expect(joined.items.map(({ id, title }) => id + title)).toEqual(['1', '2新', '3']);
  expect([hasMoreProducts(joined), hasMoreProducts({ ...joined, total: 40 })]).toEqual([true, false]);
});

it.each([
  ['an empty page', pageOf(2, 9999)],
  ['the same page again', pageOf(1, 41, { id: 1 })],
])('%s gives the list no reason to ask again', (_, next) => {
  expect(joinProductPages(next, held).items).toBe(held.items);
});
