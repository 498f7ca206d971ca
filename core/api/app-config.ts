import { singleFlight } from '@/core/async';
import { createStore, useStore } from '@/core/store';

import { ApiError } from './api-error';
import { ensureSuccess, isObject } from './envelope';
import { asRecord, asText, firstText, listOf, recordOf } from './readers';
import { type RequestOptions, api } from './request';

/** What the service tells every client; any key may be missing. */
export type AppConfig = Record<string, unknown>;

type ConfigOptions = Pick<RequestOptions, 'credentials'>;

/** Asks the service. The object in use is that of `AppConfigStore`. */
export async function getAppConfig({ credentials }: ConfigOptions = {}): Promise<AppConfig> {
  const config = ensureSuccess(await api.get('/api/index/GetConfig', { credentials }), '全局配置加载失败');
  if (!isObject(config)) throw new ApiError('全局配置格式错误');
  return config;
}

const normalizeAppConfig = (value: unknown): AppConfig => asRecord(value) ?? {};

const store = createStore<AppConfig>({});

export const AppConfigStore = {
  getAppConfig: store.get,
  setAppConfig: (value: unknown) => store.set(normalizeAppConfig(value)),
  subscribe: store.subscribe,
};

export const useAppConfig = () => useStore(store);

/** A failure leaves the object in use as it was. */
export const refreshAppConfig = singleFlight(async (options?: ConfigOptions) => {
  const config = await getAppConfig(options);
  AppConfigStore.setAppConfig(config);
  return config;
});

const readEmojiGroup = recordOf({
  id: asText,
  name: asText,
  emolist_pic: (value) => (Array.isArray(value) ? value.map((url) => firstText(url)).filter(Boolean) : []),
});
export type AppEmojiGroup = ReturnType<typeof readEmojiGroup>;

export const getAppEmojiGroups = (config: unknown = store.get()) =>
  listOf(readEmojiGroup)(normalizeAppConfig(config).emolist);

/** On iOS they wait for the service to say that the shop's review is over. */
export function shouldShowSocialMessageShortcuts(config: unknown = store.get(), platform = 'ios'): boolean {
  return platform !== 'ios' || Number(normalizeAppConfig(config).ios_check) === 0;
}
