import { type AccountSessionGuard, accountSessionGuard } from '@/core/account/guard';
import { type SessionRecord, readSession } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import { readPayloadError } from '@/core/api/envelope';
import { asNumberOrNull, asRecord } from '@/core/api/readers';
import { serviceError } from '@/core/api/service-error';

/** Who is signed in, and whether that is still so. */
export type RegistrationAccount = Pick<
  AccountSessionGuard,
  'beginAccountSessionRead' | 'isAccountSessionReadCurrent'
> & { readSession: () => Promise<SessionRecord | null> };

export const signedInAccount: RegistrationAccount = { ...accountSessionGuard, readSession };

export const isApiVersion = (version: unknown): version is 3 | 4 => version === 3 || version === 4;

/** An attempt is settled under the version that it was made for; the oldest ones name none. */
export const apiVersionOf = <Version>(attempt: { api_version?: Version }) => attempt.api_version ?? 3;

/** Such as "/api/v4/platform-team/squad" for "platform-team/squad". */
export function protocolRoot(version: number, path: string): string {
  if (!isApiVersion(version)) throw new ApiError('不支持的报名接口版本');
  return `/api/v${version}/${path}`;
}

/** The error for a reply that is no success, with its code as a number: that decides whether an attempt may go. */
export function refusalOf(reply: unknown, fallback: string): ApiError & { businessCode?: number } {
  const businessCode = asNumberOrNull(asRecord(reply)?.code) ?? undefined;
  return Object.assign(serviceError(readPayloadError(reply, fallback)), { businessCode });
}
