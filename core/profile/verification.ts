import { type AccountCallOptions, accountPost } from '@/core/api/account-call';
import { type Unread, asRecord } from '@/core/api/readers';

/**
 * `status` is none or empty for somebody who has never applied, 0 under review, 1 passed and 3 refused; `body` tells
 * why it was refused.
 */
export type VerificationInfo = Unread<'status' | 'id' | 'body'>;

export const getVerificationInfo = async (options?: AccountCallOptions): Promise<VerificationInfo | null> =>
  asRecord(await accountPost('/api/user/renzheng_info', { type: 'work' }, '认证信息加载失败', options));

export const VERIFICATION_PASSED = 1;

/** The status as a number; -1 for somebody who has never applied, NaN for one that is no number. */
export const normalizeVerificationStatus = (info?: VerificationInfo | null): number =>
  info?.status || info?.status === 0 ? Number(info.status) : -1;
