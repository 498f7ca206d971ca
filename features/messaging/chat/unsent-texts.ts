import { onAccountChange } from '@/core/account/account-change';
import { createEmitter } from '@/core/emitter';
import type { TimelineMessage } from '@/core/realtime/messages';

import type { Conversation } from '../kit/conversation';

/** Texts that failed after their chat had closed, by chat. Nothing else remembers them. */
const unsent = new Map<string, TimelineMessage>();
const events = createEmitter<{ kept: void }>();

onAccountChange(() => unsent.clear());

export function keepUnsentText(chatKey: string, message: TimelineMessage) {
  unsent.set(chatKey, message);
  events.emit('kept', undefined);
}

/** Hands the chat's unsent text over once its field is empty, now or when it fails. Returns the end of the waiting. */
export function awaitUnsentText(
  chatKey: string,
  conversation: Conversation,
  take: (message: TimelineMessage) => void,
): () => void {
  function handOver() {
    const message = unsent.get(chatKey);
    if (!message || conversation.get().draft) return;
    unsent.delete(chatKey);
    take(message);
  }
  handOver();
  return events.on('kept', handOver);
}
