/**
 * What the ready player has in the mall; everybody else begins with nothing.
 *
 * Cart lines, newest first: 6 and 5 can be bought · 4 too, with a long title · 3 is one of the last two ·
 * 2 is sold out · 1 was taken off the shelves.
 * Addresses: 1 the default · 2 in a city without districts · 3 with a district's former code ·
 * 4 in a district that is no more. The shop delivers everywhere but to 浙江省 舟山市 嵊泗县.
 */
import type { Person } from '../../people/person.ts';
import type { AddressBooks } from '../address-books.ts';
import type { Carts } from '../carts.ts';
import type { Shelves } from '../shelves.ts';

const cart = [
  [4601, 1],
  [601, 1],
  [801, 1],
  [502, 1],
  [401, 2],
  [201, 1],
] as const;

const addresses = [
  ['林小满', '13800000001', '330000 浙江省 330100 杭州市 330106 西湖区', '文三路 188 号桂语小区 6 幢 2 单元 1202'],
  ['林建国', '13900000012', '440000 广东省 441900 东莞市', '南城街道鸿福路 66 号'],
  [
    '小满（公司）',
    '13800000001',
    '330000 浙江省 330100 杭州市 330104 江干区',
    '钱江路 1366 号创意设计中心 B 座 18 层插画工作室，工作日请放前台，周末请提前电话联系',
  ],
  ['陈外婆', '13700000034', '320000 江苏省 320100 南京市 320103 白下区', '瑞金路 21 号 3 栋 101'],
] as const;

export function fillCart(player: Person, carts: Carts, shelves: Shelves) {
  for (const [variantId, quantity] of cart) carts.put(player, shelves.line(variantId, quantity));
}

export function fillAddressBook(player: Person, books: AddressBooks) {
  for (const [index, [receiver_name, mobile, region, detail_address]] of addresses.entries()) {
    const [
      province_code = '',
      province_name = '',
      city_code = '',
      city_name = '',
      district_code = '',
      district_name = '',
    ] = region.split(' ');
    books.add(player, {
      receiver_name,
      mobile,
      province_code,
      province_name,
      city_code,
      city_name,
      district_code,
      district_name,
      detail_address,
      is_default: index === 0,
    });
  }
}
