import { asFlag, asText, listOf, recordOf } from '@/core/api/readers';

const readPolicy = recordOf({ id: asText, title: (value) => asText(value) || '详情' });

export const readSettings = recordOf({
  mobile: asText,
  app_openid: asFlag,
  is_renzheng: (value) => value === 1,
  is_tuisong: asFlag,
  /** These two hide a list, while their switches say that it is shown. */
  is_see_follow: asFlag,
  is_see_fans: asFlag,
  is_qsn: asFlag,
  news: listOf(readPolicy),
  regtype: (value) => Number(value ?? 1),
});
export type Settings = ReturnType<typeof readSettings>;

export const NO_SETTINGS = readSettings({});

/** The configuration's registration type beats the account's. */
export const hasPassword = (configured: unknown, { regtype }: Settings) => Number(configured ?? regtype) === 1;
