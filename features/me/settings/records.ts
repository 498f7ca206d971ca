import { asFlag, asText, listOf, recordOf } from '@/core/api/readers';
import type { MineSettings } from '@/core/profile/mine';

const readPolicy = recordOf({ id: asText, title: (value) => asText(value) || '详情' });

/** The service's flag hides a list, while its switch says that it is shown. */
const readVisible = (isHidden: unknown) => !asFlag(isHidden);

export const readSettings = (reply?: MineSettings | null) => ({
  mobile: asText(reply?.mobile),
  wechatBound: asFlag(reply?.app_openid),
  verified: reply?.is_renzheng === 1,
  pushEnabled: asFlag(reply?.is_tuisong),
  followVisible: readVisible(reply?.is_see_follow),
  fansVisible: readVisible(reply?.is_see_fans),
  teenMode: asFlag(reply?.is_qsn),
  news: listOf(readPolicy)(reply?.news),
  regtype: Number(reply?.regtype ?? 1),
});
export type Settings = ReturnType<typeof readSettings>;

export const NO_SETTINGS = readSettings();

/** The configuration's registration type beats the account's. */
export const hasPassword = (configured: unknown, { regtype }: Settings) => Number(configured ?? regtype) === 1;
