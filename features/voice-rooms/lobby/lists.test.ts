/*
 * Covers the reading of companion rows, the local search for rooms and the order of the game rail,
 * with plain data and no requests.
 */
import { readListItem } from '../replies';
import { gameCategories } from './categories';
import { filterEntertainmentRooms, normalizeEntertainmentCompanions } from './lists';

// The null in front of each row must be dropped, as one card is expected. Only the listed fields
// are compared.
test.each([
  [{}, { online: null, orderCount: null, priceText: '' }],
  [
    { is_online: '0', order_num: 0, price: 30 },
    { online: false, orderCount: 0, priceText: '30' },
  ],
  [
    { is_online: true, order_num: -1, price: 30, danwei: '局' },
    { online: true, orderCount: null, priceText: '30/局' },
  ],
  [
    { is_online: 2, order_num: '' },
    { online: null, orderCount: null },
  ],
])('the card of the companion %j', (row, card) => {
  expect(normalizeEntertainmentCompanions([null, row])).toMatchObject([card]);
});

// "v 星" spans the end of the title and the start of the owner's name, which pins down that both
// are searched as one text.
test.each([
  [' ', ['1', '2']],
  [' ktv ', ['1']],
  ['v 星', ['1']],
  ['星野', ['1', '2']],
  ['电台', []],
])('the search "%s" finds the rooms %j', (text, ids) => {
  const rooms = [
    { id: 1, title: 'KTV', owner: { nickname: '星野' } },
    { id: 2, title: '星野的店' },
  ].map(readListItem);
  expect(filterEntertainmentRooms(rooms, text).map(({ id }) => id)).toEqual(ids);
});

// Ids are the positions in the list, so "王者荣耀" is 4. The unfeatured 1 and 3 keep their order.
test('the rail of games begins with the featured ones, and has none for all games', () => {
  const games = ['全部游戏', '围棋', '和平精英', '象棋', '王者荣耀'].map((title, id) => ({ id, title, image: '' }));
  expect(gameCategories(games).map(({ key }) => key)).toEqual(['', '4', '2', '1', '3']);
});
