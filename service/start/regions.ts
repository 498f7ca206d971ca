import { type Asked, text } from '../frame/calls.ts';
import regions from './regions.json' with { type: 'json' };

/** Districts that are no more, by the one that took them over. */
const legacy = new Map([
  ['330102', ['330104']],
  ['330105', ['330103']],
]);
/** No city stands behind these: the province rules the places below them itself. */
const isVirtual = (code: string, name: string) => /^(11|31)0100$/.test(code) || name.startsWith('省直辖');

function record(entry: string) {
  const [code = '', name = ''] = entry.split(' ');
  const codes = legacy.get(code);
  return { code, name, ...(codes && { legacy_codes: codes }) };
}

export const regionCatalogue = {
  version: '2023',
  coverage: { provinces: Object.keys(regions).length, complete: false },
  items: Object.entries(regions).map(([province, cities]) => ({
    ...record(province),
    cities: Object.entries<string>(cities).map(([city, districts]) => {
      const { code, name } = record(city);
      return {
        code,
        name,
        ...(isVirtual(code, name) && { virtual: true }),
        districts: districts ? districts.split(', ').map(record) : [],
      };
    }),
  })),
};

/** The region behind a form's three codes, as it is called today. A city without districts has none. */
export function regionOf(asked: Asked) {
  const districtCode = text(asked.district_code);
  const province = regionCatalogue.items.find(({ code }) => code === text(asked.province_code));
  const city = province?.cities.find(({ code }) => code === text(asked.city_code));
  if (!province || !city) return undefined;
  const district = city.districts.find(({ code, legacy_codes }) =>
    [code, ...(legacy_codes ?? [])].includes(districtCode),
  );
  if (!district && (districtCode || city.districts.length > 0)) return undefined;
  return {
    province_code: province.code,
    province_name: province.name,
    city_code: city.code,
    city_name: city.name,
    district_code: district?.code ?? '',
    district_name: district?.name ?? '',
  };
}
