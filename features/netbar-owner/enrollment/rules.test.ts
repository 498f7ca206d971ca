import type { NetbarApplicationForm } from '../records';
import { createNetbarApplicationForm, validateNetbarApplication } from './rules';

const provinces = [{ code: '440000', name: '广东省', cities: [{ code: '441900', name: '东莞市', districts: [] }] }];

const form: NetbarApplicationForm = {
  ...createNetbarApplicationForm(null),
  subjectName: '潮汐网络',
  creditCode: ' 91441900ma4k10008x ',
  name: '潮汐',
  phone: '1',
  description: '新店',
  province_code: '440000',
  province_name: '广东省',
  city_code: '441900',
  city_name: '东莞市',
  address_detail: '路'.repeat(255),
  licenseAssetId: 1,
  authorizationAssetId: 'a2',
  cover_image: 'https://files.example/a.png',
  avatar: 'http://files.example/b.png',
  tags: ['𠮷'.repeat(20)],
};

it.each<[Partial<NetbarApplicationForm>, object]>([
  [{}, {}],
  [{ creditCode: '91441900MA4K10008I' }, { creditCode: '请填写18位统一社会信用代码' }],
  [{ creditCode: '91441900MA4K10008' }, { creditCode: '请填写18位统一社会信用代码' }],
  [{ address_detail: '  ' }, { address_detail: '请填写街道、门牌号等详细地址' }],
  [{ address_detail: '𠮷'.repeat(128) }, { address_detail: '详细地址不能超过255字' }],
  [{ licenseAssetId: null }, { license: '请选择营业执照' }],
  [{ avatar: 'https://files.example/netbar/material?id=1' }, { avatar: '请上传用于列表的门店方图' }],
  [{ tags: [...'123456789'] }, { tags: '门店标签最多8个' }],
])('checks form %#', (change, errors) => {
  expect(validateNetbarApplication({ ...form, ...change }, provinces)).toEqual(errors);
});

it('finds no region in an empty catalogue, and asks for all six texts without one', () => {
  const whole = { ...form, district_code: '441901', district_name: '南城' };
  const errors = { region: '请按官方目录选择完整的所在地区' };
  expect(validateNetbarApplication(whole, [])).toEqual(errors);
  expect(validateNetbarApplication(form)).toEqual(errors);
  expect(validateNetbarApplication(whole)).toEqual({});
});
