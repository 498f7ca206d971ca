import { asFlag, asNumber, asRecord, asText, recordOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';

import { NETBAR_CREDENTIAL_V2_ENABLED } from '../api';
import { FAILED } from './pool';

export const QR_CODE = /^[a-f0-9]{32}$/;

/** What may be typed: the player's ten digits only once the service takes them. */
export const TYPED_CODE = NETBAR_CREDENTIAL_V2_ENABLED
  ? ({
      form: /^\d{10}$/,
      keyboard: 'number-pad',
      placeholder: '输入10位数字兑奖码',
      refusal: '请输入10位数字兑奖码，或扫描兑奖二维码',
    } as const)
  : ({ form: QR_CODE, keyboard: 'default', placeholder: '扫描二维码后查验', refusal: '请扫描兑奖二维码' } as const);

/** Empty for what is no redemption code. */
export function parseNetbarRedemptionQr(text: unknown): string {
  const code = typeof text === 'string' ? text.trim().toLowerCase() : '';
  return QR_CODE.test(code) ? code : '';
}

const readRecord = recordOf({
  status: asText,
  prize: recordOf({ name: asText, content: asText }),
  draw_no: asText,
  expires_at: asNumber,
  redeemed_at: asNumber,
});

export type NetbarRedemption = ReturnType<typeof readRecord>;

/** A success without a record would show as a blank card, which reads as a code that can't be redeemed. */
export function readNetbarRedemption(found: unknown): NetbarRedemption {
  if (!asRecord(found)) throw new Refusal(FAILED);
  return readRecord(found);
}

export const readRedeemed = recordOf({ redeemed_at: asNumber, duplicate: asFlag });
