import { onAccountChange } from '@/core/account/account-change';
import { createEmitter } from '@/core/emitter';

import type { Conversation } from '../kit/conversation';

/** Texts that failed after their chat had closed, by chat. Nothing else remembers them. */
const unsent = new Map<string, string>();
const events = createEmitter<{ kept: void }>();

onAccountChange(() => unsent.clear());

export function keepUnsentText(chatKey: string, text: string) {
  unsent.set(chatKey, text);
  events.emit('kept', undefined);
}

/** Puts the chat's unsent text into its empty field, now or when it fails. Returns the end of the waiting. */
export function refillWithUnsentText(chatKey: string, conversation: Conversation) {
  function refill() {
    const text = unsent.get(chatKey);
    if (!text || conversation.get().draft) return;
    unsent.delete(chatKey);
    conversation.setDraft(text);
  }
  refill();
  return events.on('kept', refill);
}
