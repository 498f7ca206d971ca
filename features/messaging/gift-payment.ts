import { readSession, saveSession } from '@/core/account/session';
import type { AccountWork } from '@/core/account/work';
import type { NumberOrText } from '@/core/api/envelope';
import { type GiftItem, sendPrivateGift } from '@/core/commerce/gifts';
import { createDeeds } from '@/core/deeds';
import { errorText, isLostAnswer } from '@/core/errors';
import { randomUuid } from '@/core/platform/random-uuid';
import { messageSocket } from '@/core/realtime/message-socket';
import { type LegacySocketMessage, createGiftSocketMessage } from '@/core/realtime/messages';
import { oweMessage, sendOwedMessage } from '@/core/realtime/owed-messages';
import { reminderOf } from '@/core/reminder';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd } from '@/ui/page/use-deeds';

import { type GiftMessagePayload, getGiftResultMoney } from './gift-message';
import { getGiftTitle } from './gifts/gift-item';

/** Outlives every sheet: whoever leaves and comes back finds the payment running, and its doubt waiting. */
export const giftPayments = createDeeds<'pay'>(toastEnd, { openReminder: reminderOf('gift') });

export type SentGift = {
  gift: GiftMessagePayload;
  /** 2 for a gift with an animation, else 1. */
  sec: number;
  /** Owed to the receiver, by whoever paid. */
  message: LegacySocketMessage;
  work: AccountWork;
};

type Purchase = { receiverId: NumberOrText; item: GiftItem; num: number };

async function keepBalance(money: NumberOrText | null, { token }: AccountWork) {
  const session = await readSession().catch(() => null);
  if (money !== null && session?.loginToken === token) await saveSession({ ...session, money }).catch(() => {});
}

/** Ends once it is on record that the receiver is owed a message. */
export async function payForGift(work: AccountWork, { receiverId, item, num }: Purchase): Promise<SentGift> {
  const result = await sendPrivateGift({ userId: receiverId, gift: item, num, token: work.token });
  // The same gift may be sent twice, and only one of its messages be lost.
  const gift = { ...item, title: `${num}个${getGiftTitle(item)}`, num, sending_id: randomUuid() };
  const sec = item.svga ? 2 : 1;
  const message = createGiftSocketMessage({ gift, sec, fromid: work.userId, toid: receiverId });
  await oweMessage(message);
  await keepBalance(getGiftResultMoney(result), work);
  return { gift, sec, message, work };
}

/**
 * Tells the receiver of a paid gift. Resolves with the service's answer, or with null where the message has to wait: the
 * user hears of that.
 */
export async function deliverPrivateGiftMessage({ message, work }: SentGift): Promise<unknown> {
  messageSocket.connect().catch(() => {});
  try {
    const answer = await sendOwedMessage(message, work.token);
    if (work.isSameAccount()) messageSocket.emit('listMessage', message);
    return answer;
  } catch (error) {
    if (!work.isSameAccount()) return null;
    const refusal = isLostAnswer(error) ? '' : errorText(error, '消息发送失败');
    if (refusal) showAppToast({ type: 'warning', message: `礼物已送出，但消息没有发出：${refusal}`, duration: 5000 });
    else showAppToast({ message: '礼物已送出，消息稍后会自动送达' });
    return null;
  }
}
