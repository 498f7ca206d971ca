import { Refusal } from '@/core/errors';

import { accountGet } from './account-call';
import { isObject } from './envelope';

export type AdministrativeDistrict = {
  code: string;
  name: string;
  virtual?: boolean;
  /** Codes that this region, or regions merged into it, had before. */
  legacy_codes?: string[];
  /** The districts that were valid under an earlier code of a city. */
  legacy_paths?: { city_code: string; district_codes: string[] }[];
};
export type AdministrativeCity = AdministrativeDistrict & { districts: AdministrativeDistrict[] };
export type AdministrativeProvince = AdministrativeDistrict & { cities: AdministrativeCity[] };

export type AdministrativeRegionCatalogue = {
  version: string;
  coverage: Record<string, unknown>;
  items: AdministrativeProvince[];
};

export type AdministrativeRegion = {
  province_code: string;
  province_name: string;
  city_code: string;
  city_name: string;
  district_code: string;
  district_name: string;
};

export type AdministrativeAddress = Partial<AdministrativeRegion> & {
  full_region?: string;
  region_valid?: boolean;
  region_error?: string;
};

export const ADMINISTRATIVE_REGION_API = '/api/v1/regions';
export const ADMINISTRATIVE_REGION_ERROR = '行政区信息已调整或不在当前官方目录中，请重新选择省、市、区';

export const EMPTY_ADMINISTRATIVE_REGION: Readonly<AdministrativeRegion> = Object.freeze({
  province_code: '',
  province_name: '',
  city_code: '',
  city_name: '',
  district_code: '',
  district_name: '',
});

type Fields = Record<string, unknown>;

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
const isTrimmedText = (value: unknown): value is string => isText(value) && value === value.trim();
const isListOf = (value: unknown, holds: (item: unknown) => boolean) => Array.isArray(value) && value.every(holds);

/** Codes from outside the mainland's own system name theirs. */
const foreignCodes = [
  { form: /^TW:(\d{5}|\d{8})$/, system: 'TW_NLSC_HOUSEHOLD' },
  { form: /^HK:(\d{2})$/, system: 'HK_CSD_2021_DC' },
];

function hasValidCode({ code, code_system, source_code }: Fields): boolean {
  if (typeof code !== 'string') return false;
  if (/^\d{6}$/.test(code)) return true;
  return foreignCodes.some(
    ({ form, system }) => code_system === system && isText(source_code) && form.exec(code)?.[1] === source_code,
  );
}

const isLegacyPath = (path: unknown) =>
  isObject(path) && isText(path.city_code) && isListOf(path.district_codes, isText);

function isRegionRecord(record: unknown): record is Fields {
  if (!isObject(record) || !hasValidCode(record) || !isTrimmedText(record.name)) return false;
  const { virtual, legacy_codes, legacy_paths } = record;
  return (
    (virtual === undefined || typeof virtual === 'boolean') &&
    (legacy_codes === undefined || isListOf(legacy_codes, isTrimmedText)) &&
    (legacy_paths === undefined || isListOf(legacy_paths, isLegacyPath))
  );
}

/** Whether all are sound records of different codes; `below` names their own lists, level by level. */
function areRegions(list: unknown, [inner, ...below]: string[]): boolean {
  if (!isListOf(list, isRegionRecord)) return false;
  const records = list as Fields[];
  if (new Set(records.map(({ code }) => code)).size < records.length) return false;
  return inner === undefined || records.every((record) => areRegions(record[inner], below));
}

/** Refuses a catalogue whole when any of its records is malformed: half a picker would mislead. */
export function readAdministrativeRegions(catalogue: unknown): AdministrativeRegionCatalogue {
  const { version, coverage, items } = isObject(catalogue) ? catalogue : {};
  const isSound =
    typeof version === 'string' &&
    version.trim() !== '' &&
    isObject(coverage) &&
    !Array.isArray(coverage) &&
    areRegions(items, ['cities', 'districts']) &&
    (items as unknown[]).length > 0;
  if (!isSound) throw new Refusal('行政区数据格式异常，请稍后重试');
  return catalogue as AdministrativeRegionCatalogue;
}

export const getAdministrativeRegions = async () =>
  readAdministrativeRegions(await accountGet(ADMINISTRATIVE_REGION_API, undefined, '行政区信息加载失败'));

/** A code in use wins over the same code in another region's past. */
function findByCode<T extends AdministrativeDistrict>(
  list: readonly T[] = [],
  code: string,
  isHeir: (record: T) => boolean = () => true,
): T | undefined {
  return (
    list.find((record) => record.code === code) ??
    list.find((record) => record.legacy_codes?.includes(code) && isHeir(record))
  );
}

export const isAdministrativeLeafCity = (city?: AdministrativeCity): boolean =>
  !!city && city.virtual !== true && city.districts.length === 0;

export function findAdministrativeRegion(
  provinces: readonly AdministrativeProvince[] | undefined,
  address: AdministrativeAddress,
): AdministrativeRegion | undefined {
  const provinceCode = String(address.province_code ?? '');
  const cityCode = String(address.city_code ?? '');
  const districtCode = String(address.district_code ?? '');

  const province = findByCode(provinces, provinceCode);
  // A city may have been divided: its old code leads to the one that took the district over.
  const city = findByCode(
    province?.cities,
    cityCode,
    ({ legacy_paths }) =>
      !!legacy_paths?.some((path) => path.city_code === cityCode && path.district_codes.includes(districtCode)),
  );
  const district = findByCode(city?.districts, districtCode);
  if (!province || !city) return undefined;
  if (!district && (districtCode || !isAdministrativeLeafCity(city))) return undefined;

  return {
    province_code: province.code,
    province_name: province.name,
    city_code: city.code,
    city_name: city.name,
    district_code: district?.code ?? '',
    district_name: district?.name ?? '',
  };
}

export function formatAdministrativeRegion(region: AdministrativeAddress, separator = ''): string {
  return [region.province_name, region.city_name, region.district_name]
    .map((name) => (typeof name === 'string' ? name.trim() : ''))
    .filter(Boolean)
    .filter((name, index, names) => name !== names[index - 1])
    .join(separator);
}

/** The address with the names in use today, or marked as needing a new choice. */
export function normalizeAdministrativeAddress<T extends AdministrativeAddress>(
  provinces: readonly AdministrativeProvince[] | undefined,
  address: T,
): T & Pick<AdministrativeAddress, 'full_region'> & { region_valid: boolean; region_error: string } {
  const region = findAdministrativeRegion(provinces, address);
  if (!region) return { ...address, region_valid: false, region_error: ADMINISTRATIVE_REGION_ERROR };
  const full_region = formatAdministrativeRegion(region);
  return { ...address, ...region, full_region, region_valid: true, region_error: '' };
}
