import { ADMINISTRATIVE_REGION_ERROR, EMPTY_ADMINISTRATIVE_REGION } from '@/core/api/regions';

import { readMallAddress } from '../records';
import { chooseRegion, draftOf, formOf } from './address-form';

const shangcheng = { code: '330102', name: '上城区', legacy_codes: ['330104'] };
const hangzhou = { code: '330100', name: '杭州市', districts: [shangcheng] };
const leaf = { code: '339900', name: '无区市', districts: [] };
const hollow = { code: '339000', name: '省直辖', virtual: true, districts: [] };
const zhejiang = { code: '330000', name: '浙江省', cities: [hangzhou, leaf, hollow] };
const bare = { code: '820000', name: '无市省', cities: [] };
const provinces = [zhejiang, bare];

const codes = { province_code: '330000', city_code: '330100' };
const stored = readMallAddress({
  id: 3,
  receiver_name: ' 小满 ',
  mobile: '13800000001',
  ...codes,
  district_code: '330104',
  district_name: '江干区',
  detail_address: ' 钱江路 ',
});

it('sends trimmed texts and the codes of today, without names', () => {
  expect(draftOf(provinces, stored)).toStrictEqual({
    id: 3,
    receiver_name: '小满',
    mobile: '13800000001',
    ...codes,
    district_code: '330102',
    detail_address: '钱江路',
    is_default: false,
  });
  expect(draftOf(provinces, { ...stored, id: '' })).not.toHaveProperty('id');
});

it.each([
  [{ receiver_name: ' ', mobile: '' }, '请填写收货人姓名'],
  [{ mobile: '23800000001', city_code: '' }, '请填写有效的 11 位手机号'],
  [{ mobile: '1380000000' }, '请填写有效的 11 位手机号'],
  [{ district_code: '', detail_address: '' }, '请选择完整且有效的省、市、区'],
  [{ detail_address: ' ' }, '请填写街道、门牌号等详细地址'],
])('refuses %j with %s', (change, text) => {
  expect(() => draftOf(provinces, { ...stored, ...change })).toThrow(text);
});

it('asks again for a region that has left the catalogue', () => {
  expect(formOf(provinces, { ...stored, district_code: '330199' })).toEqual({
    form: { ...stored, ...EMPTY_ADMINISTRATIVE_REGION },
    formError: ADMINISTRATIVE_REGION_ERROR,
  });
});

it.each([
  { level: 'province', entry: zhejiang, next: 'city', isDeadEnd: false },
  { level: 'province', entry: bare, next: 'city', isDeadEnd: true },
  { level: 'city', entry: hangzhou, next: 'district', isDeadEnd: false },
  { level: 'city', entry: leaf, next: null, isDeadEnd: false },
  { level: 'city', entry: hollow, next: 'district', isDeadEnd: true },
] as const)('goes on from $entry.name to $next, without the old district', ({ level, entry, next, isDeadEnd }) => {
  const chosen = chooseRegion(provinces, stored, level, entry);
  expect(chosen).toMatchObject({ next, form: { [`${level}_name`]: entry.name, district_code: '' } });
  expect(chosen.formError !== '').toBe(isDeadEnd);
});
