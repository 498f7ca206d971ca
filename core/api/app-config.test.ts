/*
 * Checks how refreshes of the app config share a request, what the store holds after good, failed
 * and malformed replies, and how two readers cope with odd values. `api.get` is replaced by a spy
 * that gets one queued answer for each request a test expects. The store outlives a single test,
 * so it is emptied before each.
 */
import {
  AppConfigStore,
  getAppConfig,
  getAppEmojiGroups,
  refreshAppConfig,
  shouldShowSocialMessageShortcuts,
} from './app-config';
import { api } from './request';

const get = jest.spyOn(api, 'get');
const reply = (data: unknown) => get.mockResolvedValueOnce({ code: 1, msg: 'ok', data });

beforeEach(() => {
  // A reset also drops queued answers; one left over would reply to the next test's first request.
  get.mockReset();
  AppConfigStore.setAppConfig(null);
});

it('shares a running refresh, and asks again after a failure', async () => {
  get.mockRejectedValueOnce(new Error('offline'));
  // Both calls start before the failure arrives, so a single request rejects them both.
  const failures = await Promise.allSettled([refreshAppConfig(), refreshAppConfig()]);
  expect(failures.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect(get).toHaveBeenCalledTimes(1);

  reply({ regtype: 1 });
  const [first, second] = await Promise.all([refreshAppConfig(), refreshAppConfig()]);
  expect(first).toBe(second);
  expect(AppConfigStore.getAppConfig()).toBe(first);
  expect(get).toHaveBeenCalledTimes(2);
});

it('keeps the object in use when a refresh fails, and never holds anything but an object', async () => {
  reply({ regtype: 1 });
  await refreshAppConfig();
  get.mockResolvedValueOnce({ code: 0, msg: '维护中' });
  await expect(refreshAppConfig()).rejects.toThrow('维护中');
  expect(AppConfigStore.getAppConfig()).toEqual({ regtype: 1 });

  // A list is held as an empty config, replacing the one in use, while a text is refused as
  // malformed.
  reply(['a list']);
  await refreshAppConfig();
  expect(AppConfigStore.getAppConfig()).toEqual({});
  reply('a text');
  await expect(getAppConfig()).rejects.toThrow('全局配置格式错误');
});

it('reads the emoji groups and the review switch of whatever it is given', () => {
  const emolist = [null, { id: 1, emolist_pic: [' /a.gif ', null] }];
  expect(getAppEmojiGroups({ emolist })).toEqual([{ id: '1', name: '', emolist_pic: ['/a.gif'] }]);
  expect(getAppEmojiGroups({ emolist: { a: 1 } })).toEqual([]);
  // With no platform named, a missing switch hides the shortcuts and '0' shows them; 'android'
  // shows them without any switch.
  const shown = [{}, { ios_check: '0' }, { ios_check: 1 }].map((config) => shouldShowSocialMessageShortcuts(config));
  expect(shown).toEqual([false, true, false]);
  expect(shouldShowSocialMessageShortcuts({}, 'android')).toBe(true);
});
