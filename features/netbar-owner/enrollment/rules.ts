import { type Unread, asText, firstText } from '@/core/api/readers';
import { type AdministrativeProvince, type AdministrativeRegion, findAdministrativeRegion } from '@/core/api/regions';
import { errorText } from '@/core/errors';
import { holds } from '@/features/home-netbar/holds';
import type { NetbarEnrollmentStatus } from '@/features/home-netbar/records';

import type { NetbarApplicationForm, NetbarEnrollmentApplication } from '../records';
import { isNetbarPublicImageUrl, normalizeNetbarTags } from '../venue-profile';

export const NETBAR_ENROLLMENT_STATES = Object.freeze({
  none: '未申请',
  pending: '审核中',
  rejected: '未通过',
  approved: '已通过',
});

export const ADDRESS_LENGTH = 255;

export const NETBAR_MATERIALS = [
  { kind: 'license', label: '营业执照', field: 'licenseAssetId', sentAs: 'license_asset_id' },
  { kind: 'authorization', label: '负责人授权书', field: 'authorizationAssetId', sentAs: 'authorization_asset_id' },
] as const;

export type Material = (typeof NETBAR_MATERIALS)[number];
export type NetbarApplication = NonNullable<NetbarEnrollmentStatus['application']>;

export const getNetbarEntryLabel = (status?: string) => (status === 'approved' ? '我的网吧' : '网吧入驻');

const regionOf = (source: Partial<AdministrativeRegion> | null): AdministrativeRegion => ({
  province_code: source?.province_code ?? '',
  province_name: source?.province_name ?? '',
  city_code: source?.city_code ?? '',
  city_name: source?.city_name ?? '',
  district_code: source?.district_code ?? '',
  district_name: source?.district_name ?? '',
});

export const createNetbarApplicationForm = (application: NetbarApplication | null): NetbarApplicationForm => ({
  subjectName: application?.entity_name ?? '',
  creditCode: application?.credit_code ?? '',
  name: application?.venue_name ?? '',
  address: application?.address ?? '',
  address_detail: application?.address_detail ?? '',
  ...regionOf(application),
  phone: application?.contact_phone ?? '',
  description: application?.intro ?? '',
  licenseAssetId: application?.license_asset_id ?? null,
  authorizationAssetId: application?.authorization_asset_id ?? null,
  cover_image: application?.cover_image ?? '',
  avatar: application?.avatar ?? '',
  tags: [...(application?.tags ?? [])],
});

/** The form as it is sent. */
export const applicationOf = (form: NetbarApplicationForm): NetbarEnrollmentApplication => ({
  ...regionOf(form),
  entity_name: form.subjectName.trim(),
  credit_code: form.creditCode.trim().toUpperCase(),
  venue_name: form.name.trim(),
  address_detail: form.address_detail.trim(),
  contact_phone: form.phone.trim(),
  intro: form.description.trim(),
  cover_image: form.cover_image?.trim() ?? '',
  avatar: form.avatar?.trim() ?? '',
  tags: normalizeNetbarTags(form.tags),
  license_asset_id: form.licenseAssetId,
  authorization_asset_id: form.authorizationAssetId,
});

/** Whether an application that was sent waits for its review, or has passed it since. */
export const isSentApplication = (application: NetbarApplication | null, form: NetbarApplicationForm) =>
  application !== null && application.status !== 'rejected' && holds(application, applicationOf(form));

const isFilled = (value: unknown) => firstText(value) !== '';

/** Digits and the capitals but I, O, S, V and Z. The check character is left to the review. */
const isCreditCode = (value: unknown) => /^[0-9A-HJ-NPQRTUWXY]{18}$/.test(asText(value).trim().toUpperCase());

const BASE_CHECKS = [
  ['subjectName', isFilled, '请填写营业执照上的主体名称'],
  ['creditCode', isCreditCode, '请填写18位统一社会信用代码'],
  ['license', Boolean, '请选择营业执照'],
  ['authorization', Boolean, '请选择已签署的负责人授权书'],
  ['name', isFilled, '请填写网吧名称'],
  ['address', isFilled, '请填写详细地址'],
  ['description', isFilled, '请填写网吧简介'],
  ['phone', isFilled, '请填写联系电话'],
  ['image', Boolean, '请选择网吧展示图片'],
] as const;

type BaseKey = (typeof BASE_CHECKS)[number][0];

export type FieldErrors = Partial<
  Record<BaseKey | 'region' | 'address_detail' | 'cover_image' | 'avatar' | 'tags', string>
>;

export function validateNetbarEnrollment(fields: Unread<BaseKey>): FieldErrors {
  const failed = BASE_CHECKS.filter(([key, passes]) => !passes(fields[key]));
  return Object.fromEntries(failed.map(([key, , message]) => [key, message]));
}

/** Empty for a form that may be sent. An empty catalogue knows no region; without one all six texts are asked for. */
export function validateNetbarApplication(
  form: NetbarApplicationForm,
  provinces: readonly AdministrativeProvince[] | null = null,
): FieldErrors {
  const { address: lacksAddress, ...errors } = validateNetbarEnrollment({
    ...form,
    address: form.address_detail,
    license: form.licenseAssetId,
    authorization: form.authorizationAssetId,
    image: true,
  });

  const hasRegion = provinces
    ? findAdministrativeRegion(provinces, form)
    : Object.values(regionOf(form)).every(isFilled);
  if (!hasRegion) errors.region = '请按官方目录选择完整的所在地区';
  if (lacksAddress) errors.address_detail = '请填写街道、门牌号等详细地址';
  if (form.address_detail.trim().length > ADDRESS_LENGTH) errors.address_detail = '详细地址不能超过255字';
  if (!isNetbarPublicImageUrl(form.cover_image)) errors.cover_image = '请上传用于详情的横版封面';
  if (!isNetbarPublicImageUrl(form.avatar)) errors.avatar = '请上传用于列表的门店方图';
  try {
    normalizeNetbarTags(form.tags);
  } catch (refusal) {
    errors.tags = errorText(refusal, '门店标签格式不正确');
  }
  return errors;
}
