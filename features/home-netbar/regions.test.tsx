/*
 * Tests the region tree and the picker that shows it. One tree, folded from sample rows, serves
 * both the folding test and the picker tests, which press a name or read the texts on screen.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { EMPTY_NETBAR_REGION, NetbarRegionOptions, buildNetbarRegionTree } from './regions';

/**
 * Codes are the names in lower case, and a level left out gets an empty code and name, the same
 * shape as an open level in a selection.
 */
const row = (province = '', city = '', district = '') => ({
  province_code: province.toLowerCase(),
  province_name: province,
  city_code: city.toLowerCase(),
  city_name: city,
  district_code: district.toLowerCase(),
  district_name: district,
});
/**
 * The repeated P1 row and the P1, C1 row without a district must add nothing; P3 has no city and
 * must not appear.
 */
const rows = [row('P1', 'C1', 'D1'), row('P2', 'C2'), null, row('P1', 'C1', 'D1'), row('P1', 'C1'), row('P3')];
const tree = buildNetbarRegionTree(rows);

it('folds rows into a tree, each region once, and skips those without a city', () => {
  expect(tree).toEqual([
    { code: 'p1', name: 'P1', cities: [{ code: 'c1', name: 'C1', districts: [{ code: 'd1', name: 'D1' }] }] },
    { code: 'p2', name: 'P2', cities: [{ code: 'c2', name: 'C2', districts: [] }] },
  ]);
});

// `place` tells equal texts apart: 全部 stands first in the city column, then in the district
// column.
it.each([
  ['P2', 0, row('P2')],
  ['全部地区', 0, EMPTY_NETBAR_REGION],
  ['C1', 0, { ...row('P1', 'C1'), phone: '1' }],
  ['全部', 0, { ...row('P1'), phone: '1' }],
  ['全部', 1, { ...row('P1', 'C1'), phone: '1' }],
  ['D1', 0, { ...row('P1', 'C1', 'D1'), phone: '1' }],
])('%s (%i) empties the levels below it, and only a province drops further fields', async (name, place, selection) => {
  const onChange = jest.fn();
  // `phone` stands for further form fields, which a choice of city or district must keep.
  const form = { ...row('P1', 'C1', 'D1'), phone: '1' };
  await render(<NetbarRegionOptions allowAll regions={tree} value={form} onChange={onChange} />);
  await fireEvent.press(screen.getAllByText(name)[place]!);
  expect(onChange).toHaveBeenCalledWith(selection);
});

const only = (cities: (typeof tree)[number]['cities']) => [{ code: 'p1', name: 'P1', cities }];

it.each([
  [[], row(), '全部地区 暂无已开通地区 请先选择省份 请先选择城市'],
  [tree, row('P2', 'C2'), '全部地区 P1 P2 全部 C2 该城市未设区县，已完成地区选择'],
  [only([]), row('P1'), '全部地区 P1 该官方发布未覆盖下级行政区 请先选择城市'],
  [
    only([{ code: 'c1', name: 'C1', virtual: true, districts: [] }]),
    row('P1', 'C1'),
    '全部地区 P1 全部 C1 该官方目录暂无区县数据',
  ],
])('says why a column is empty (%#)', async (regions, value, texts) => {
  await render(<NetbarRegionOptions allowAll regions={regions} value={value} onChange={jest.fn()} />);
  // Texts are read in screen order and compared with the expected line split at spaces, so no
  // expected text may contain a space.
  expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual(texts.split(' '));
});
