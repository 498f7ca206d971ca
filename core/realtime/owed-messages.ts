import { readSession } from '@/core/account/session';
import { type NumberOrText, parseJson } from '@/core/api/envelope';
import { asNumber, listOf } from '@/core/api/readers';
import { createQueue } from '@/core/async';
import { isLostAnswer } from '@/core/errors';
import { platformStorage, safeKeyPart } from '@/core/platform/keyed-storage';
import { DAY_MS } from '@/core/time';

import { isInChat, saveChatMessage } from './chat-messages';
import { type LegacySocketMessage, readSocketMessage } from './messages';
import { messageUnread, refreshMessageUnreadCount } from './unread';

// Messages that somebody is owed, such as that of a paid gift. Each is kept with its account before it is first sent,
// and sent again at every new connection until the chat holds it: at any moment the line may break, or the app end.

/** The service may refuse one for good. */
const LONGEST_MS = 7 * DAY_MS;

/** After a loss the line may hold, and then no new connection comes. A dead one is replaced before the last of these. */
const AGAIN_AFTER_MS = [5_000, 20_000, 80_000];

const keyOf = (userId: NumberOrText) => safeKeyPart(`owed_messages_${userId}`);
const inStore = createQueue();
/** A new connection may come while a message is still on its way. */
const inTurn = createQueue();
/** Of those that are about to be sent for the first time. */
const fresh = new Set<unknown>();

const readOwed = async (userId: NumberOrText) =>
  listOf(readSocketMessage)(parseJson((await platformStorage.get(keyOf(userId))) ?? '')).filter(
    ({ time }) => Date.now() - asNumber(time) < LONGEST_MS,
  );

/** A store that refuses it must not keep the message from being sent. */
const change = (userId: NumberOrText, edit: (owed: LegacySocketMessage[]) => LegacySocketMessage[]) =>
  inStore(async () => {
    const owed = edit(await readOwed(userId));
    if (owed.length > 0) await platformStorage.set(keyOf(userId), JSON.stringify(owed));
    else await platformStorage.remove(keyOf(userId));
  }).catch(() => {});

const settle = ({ fromid, content }: LegacySocketMessage) =>
  change(fromid, (owed) => owed.filter((message) => message.content !== content));

/** Its content must be like no other's: the chat is searched for it. `sendOwedMessage` follows. */
export function oweMessage(message: LegacySocketMessage) {
  fresh.add(message.content);
  return change(message.fromid, (owed) => [...owed, { ...message, time: Date.now() }]);
}

/** The first try. Resolves with the service's answer. */
export const sendOwedMessage = (message: LegacySocketMessage, token: string) =>
  inTurn(async () => {
    fresh.delete(message.content);
    const answer = await saveChatMessage({ message, token }).catch((error: unknown) => {
      if (isLostAnswer(error)) AGAIN_AFTER_MS.forEach((after) => setTimeout(sendOwedMessages, after));
      throw error;
    });
    await settle(message);
    return answer;
  });

async function sendAgain(message: LegacySocketMessage, token: string) {
  // A look into the chat would count as the reading of what the peer has said since.
  if (messageUnread.ofPeer(message.toid) > 0) return;
  if (!(await isInChat(message, token))) await saveChatMessage({ message, token });
  await settle(message);
}

/** For whenever there is a line again, and for a chat that has just been read. */
export const sendOwedMessages = () =>
  inTurn(async () => {
    const session = await readSession();
    const owed = session ? (await readOwed(session.userId)).filter(({ content }) => !fresh.has(content)) : [];
    if (!session || owed.length === 0) return;
    const token = session.loginToken;
    await refreshMessageUnreadCount({ token });
    for (const message of owed) await sendAgain(message, token).catch(() => {});
  }).catch(() => {});
