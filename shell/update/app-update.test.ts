import { api } from '@/core/api/request';

import { buildAppUpdateRequestParams, getAppUpdate, resolveAvailableAppUpdate } from './app-update';

jest.mock('@/core/api/request');
jest.mock('@/core/settings', () => ({
  ...jest.requireActual('@/core/settings'),
  settings: {
    ...jest.requireActual('@/core/settings').settings,
    updateHost: 'files.example',
    appStoreHost: 'store.example',
  },
}));

const url = 'https://files.example/58.apk';
const newest = {
  edition_number: '58',
  edition_issue: '1',
  package_type: '0',
  describe: '更快<BR />更稳',
  edition_url: url,
};
const offer = { description: '更快\n更稳', url, isForced: false };

it.each([
  [{}, offer],
  [{ edition_force: 1 }, { ...offer, isForced: true }],
  [{ describe: '<p>更快 <b>更稳</b></p>' }, { ...offer, description: '更快 更稳' }],
  [{ edition_number: 57 }, null],
  [{ edition_number: 58.5 }, null],
  [{ edition_issue: 0 }, null],
  [{ package_type: 1 }, null],
  [{ package_type: null }, null],
  [{ package_type: '' }, null],
  [{ describe: '<br><br/>' }, null],
  [{ edition_url: 'http://files.example/58.apk', edition_force: 1 }, null],
  [{ edition_url: 'https://files.example.evil.example/58.apk' }, null],
  [{ edition_url: 'https://files.example@evil.example/58.apk' }, null],
  [{ edition_url: '' }, null],
])('makes of a package with %j the offer %j', (part, expected) => {
  const payload = { ...newest, ...part };
  expect(resolveAvailableAppUpdate({ platform: 'android', currentEditionNumber: 57, payload })).toEqual(expected);
});

it.each([
  ['https://store.example/app/1', { ...offer, url: 'https://store.example/app/1' }],
  [url, null],
  [undefined, null],
])('leads to nothing but the store on iOS: %s', (ios_url, expected) => {
  const payload = { ...newest, ios_url };
  expect(resolveAvailableAppUpdate({ platform: 'ios', currentEditionNumber: 57, payload })).toEqual(expected);
});

it.each([
  ['android', 'cn.talvo.app', '57', true],
  ['ios', 'cn.talvo.app', '57', true],
  ['web', null, null, false],
  ['android', 'cn.talvo.app', 'dev', false],
  ['android', 'cn.talvo.app', '0', false],
])('asks for %s %s %s: %s', (platform, editionType, editionNumber, asks) => {
  const params = buildAppUpdateRequestParams({ platform, editionType, editionNumber });
  expect(params).toEqual(asks ? { editionType, versionType: platform, editionNumber: 57 } : null);
});

it('takes no list for an answer', async () => {
  jest.mocked(api.post).mockResolvedValue({ code: 1, data: [] });
  const app = { editionType: 'cn.talvo.app', versionType: 'android', editionNumber: 57 };
  await expect(getAppUpdate(app)).rejects.toThrow('版本检查数据格式错误');
});
