import {
  type AdministrativeProvince,
  findAdministrativeRegion,
  formatAdministrativeRegion,
  normalizeAdministrativeAddress,
  readAdministrativeRegions,
} from './regions';

const taiwan = { code: 'TW:63000', name: '台北市', code_system: 'TW_NLSC_HOUSEHOLD', source_code: '63000' };
const hongKong = { code: 'HK:01', name: '中西区', code_system: 'HK_CSD_2021_DC', source_code: '01' };
const district = (code: string, name = code) => ({ code, name });

const heirOf = (...district_codes: string[]) => ({
  legacy_codes: ['320500'],
  legacy_paths: [{ city_code: '320500', district_codes }],
});
const items: AdministrativeProvince[] = [
  {
    code: '110000',
    name: '北京市',
    cities: [{ code: '110100', name: '北京市', districts: [district('110101', '东城区')] }],
  },
  {
    code: '320000',
    name: '江苏省',
    legacy_codes: ['110000', '320001'],
    cities: [
      { code: '320100', name: '南京市', ...heirOf('320101'), districts: [district('320101')] },
      { code: '320200', name: '无锡市', ...heirOf('320201'), districts: [district('320201')] },
      { code: '320300', name: '中山市', districts: [] },
    ],
  },
];

const catalogue = (record: object) => ({
  version: '2026',
  coverage: {},
  items: [{ ...district('110000'), cities: [{ ...district('110100'), districts: [record] }] }],
});

it.each([taiwan, hongKong, { ...district('110101'), legacy_codes: ['1'], virtual: true }])('accepts %j', (record) => {
  const read = catalogue(record);
  expect(readAdministrativeRegions(read)).toBe(read);
});

it.each([
  { ...taiwan, code_system: undefined },
  { ...taiwan, code: 'TW:6300000', source_code: '6300000' },
  { ...hongKong, source_code: '02' },
  { ...hongKong, code_system: taiwan.code_system },
  district('110101 '),
  district('110101', ' 东城区'),
  { ...district('110101'), legacy_codes: [''] },
  { ...district('110101'), legacy_paths: [{ city_code: '1' }] },
  { ...district('110101'), virtual: 1 },
])('refuses a whole catalogue for %j', (record) => {
  expect(() => readAdministrativeRegions(catalogue(record))).toThrow('行政区数据格式异常，请稍后重试');
});

it('refuses a code that comes twice in one list, and an empty catalogue', () => {
  const twice = catalogue(hongKong);
  twice.items[0]?.cities[0]?.districts.push(hongKong);
  for (const broken of [twice, { ...twice, items: [] }, { ...catalogue(hongKong), version: ' ' }, null]) {
    expect(() => readAdministrativeRegions(broken)).toThrow();
  }
});

it.each([
  ['a code in use before the same code of the past', ['110000', '110100', '110101'], '110101'],
  ['a province by its old code', ['320001', '320100', '320101'], '320101'],
  ['the heir of a divided city', ['320000', '320500', '320201'], '320201'],
  ['a city without districts', ['320000', '320300', ''], ''],
  ['no old city without its district', ['320000', '320500', ''], undefined],
  ['no old city with a district it never had', ['320000', '320500', '320301'], undefined],
  ['no city whose district is missing', ['320000', '320100', ''], undefined],
])('finds %s', (_what, [province_code, city_code, district_code], found) => {
  const region = findAdministrativeRegion(items, { province_code, city_code, district_code });
  expect(region?.district_code).toBe(found);
});

it('marks an address, whose other fields stay', () => {
  const known = { province_code: '110000', city_code: '110100', district_code: '110101', detail: '1号' };
  expect(normalizeAdministrativeAddress(items, known)).toMatchObject({
    detail: '1号',
    full_region: '北京市东城区',
    region_valid: true,
    region_error: '',
  });
  const gone = { ...known, city_code: '9', full_region: '旧址' };
  expect(normalizeAdministrativeAddress(items, gone)).toMatchObject({ ...gone, region_valid: false });
  expect(formatAdministrativeRegion({ province_name: ' 江苏省 ', city_name: '南京市' }, ' / ')).toBe('江苏省 / 南京市');
});
