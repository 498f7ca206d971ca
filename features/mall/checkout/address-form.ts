import {
  ADMINISTRATIVE_REGION_ERROR,
  type AdministrativeCity,
  type AdministrativeDistrict,
  type AdministrativeProvince,
  EMPTY_ADMINISTRATIVE_REGION,
  findAdministrativeRegion,
  isAdministrativeLeafCity,
} from '@/core/api/regions';
import { Refusal } from '@/core/errors';

import type { MallAddress, MallAddressDraft } from '../records';

/** Has an `id` while an address that is there is edited. */
export type MallAddressForm = Omit<MallAddress, 'id'> & Partial<Pick<MallAddress, 'id'>>;

export type RegionLevel = 'province' | 'city' | 'district';

type Provinces = readonly AdministrativeProvince[];

export const EMPTY_ADDRESS_FORM: MallAddressForm = Object.freeze({
  receiver_name: '',
  mobile: '',
  ...EMPTY_ADMINISTRATIVE_REGION,
  detail_address: '',
  is_default: false,
});

const NOTHING_BELOW = '当前官方目录暂未提供该地区下级行政区，请选择其他地区或联系平台客服';

/** Cut only after the cleaning, so that a number pasted with spaces keeps all its digits. */
export const cleanMobile = (typed: string) => typed.replace(/\D/g, '').slice(0, 11);

/** A region that has left the catalogue must be chosen again. */
export function formOf(provinces: Provinces, address?: MallAddress): { form: MallAddressForm; formError: string } {
  if (!address) return { form: EMPTY_ADDRESS_FORM, formError: '' };
  const region = findAdministrativeRegion(provinces, address);
  return {
    form: { ...address, ...(region ?? EMPTY_ADMINISTRATIVE_REGION) },
    formError: region ? '' : ADMINISTRATIVE_REGION_ERROR,
  };
}

/** What is sent for a form; refuses one that is not complete. */
export function draftOf(provinces: Provinces, form: MallAddressForm): MallAddressDraft {
  const receiver_name = form.receiver_name.trim();
  const mobile = form.mobile.trim();
  const region = findAdministrativeRegion(provinces, form);
  const detail_address = form.detail_address.trim();
  if (!receiver_name) throw new Refusal('请填写收货人姓名');
  if (!/^1\d{10}$/.test(mobile)) throw new Refusal('请填写有效的 11 位手机号');
  if (!region) throw new Refusal('请选择完整且有效的省、市、区');
  if (!detail_address) throw new Refusal('请填写街道、门牌号等详细地址');

  const { province_code, city_code, district_code } = region;
  const draft = { receiver_name, mobile, province_code, city_code, district_code, detail_address };
  return { ...(form.id ? { id: form.id } : null), ...draft, is_default: form.is_default };
}

const TELLING_FIELDS = ['receiver_name', 'mobile', 'city_code', 'district_code', 'detail_address'] as const;

export function isSavedFrom(draft: MallAddressDraft, address: MallAddress): boolean {
  // The service may make a first address the default by itself.
  const mayDiffer = !draft.id && !draft.is_default;
  return (
    TELLING_FIELDS.every((field) => address[field] === draft[field]) &&
    (mayDiffer || address.is_default === draft.is_default)
  );
}

export const firstOpenLevel = (form: MallAddressForm): RegionLevel =>
  !form.province_code ? 'province' : !form.city_code ? 'city' : 'district';

const citiesOf = (provinces: Provinces, form: MallAddressForm): AdministrativeCity[] =>
  provinces.find(({ code }) => code === form.province_code)?.cities ?? [];

const cityOf = (provinces: Provinces, form: MallAddressForm) =>
  citiesOf(provinces, form).find(({ code }) => code === form.city_code);

export function regionOptions(
  provinces: Provinces,
  form: MallAddressForm,
  level: RegionLevel,
): readonly AdministrativeDistrict[] {
  if (level === 'province') return provinces;
  return level === 'city' ? citiesOf(provinces, form) : (cityOf(provinces, form)?.districts ?? []);
}

/** The form with one more choice, which empties the levels below it. `next` is null once the region is complete. */
export function chooseRegion(
  provinces: Provinces,
  held: MallAddressForm,
  level: RegionLevel,
  { code, name }: AdministrativeDistrict,
): { form: MallAddressForm; next: RegionLevel | null; formError: string } {
  const chosen = {
    province: { ...EMPTY_ADMINISTRATIVE_REGION, province_code: code, province_name: name },
    city: { city_code: code, city_name: name, district_code: '', district_name: '' },
    district: { district_code: code, district_name: name },
  };
  const form = { ...held, ...chosen[level] };
  const isComplete = level === 'district' || isAdministrativeLeafCity(cityOf(provinces, form));
  const next = isComplete ? null : firstOpenLevel(form);
  return { form, next, formError: next && regionOptions(provinces, form, next).length === 0 ? NOTHING_BELOW : '' };
}
