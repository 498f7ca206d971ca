import { onAccountChange } from '@/core/account/account-change';
import { asText } from '@/core/api/readers';
import { createEmitter } from '@/core/emitter';
import type { TimelineMessage } from '@/core/realtime/messages';

import type { Conversation, Echo } from './conversation';

/** Texts that failed after their chat had closed, by chat. Nothing else remembers them. */
const unsent = new Map<string, TimelineMessage>();
const events = createEmitter<{ kept: void }>();

onAccountChange(() => unsent.clear());

/** A text returns to the empty field after its failure, unless it turns out to have arrived. */
function refillWith(conversation: Conversation, echo: Echo) {
  const text = asText(echo.get().content);
  conversation.replaceDraft('', text);
  echo.onceStored(() => conversation.replaceDraft(text, ''));
}

/** A text that failed waits in its chat's field, or once that has closed for the next chat with the same people. */
export function handBackText(chatKey: string, conversation: Conversation, echo: Echo) {
  if (!conversation.isClosed()) return refillWith(conversation, echo);
  unsent.set(chatKey, echo.get());
  events.emit('kept', undefined);
}

/** Hands the chat's unsent text over once its field is empty, now or when it fails. Returns the end of the waiting. */
export function awaitUnsentText(
  chatKey: string,
  conversation: Conversation,
  how?: Parameters<Conversation['addEcho']>[1],
): () => void {
  function handOver() {
    const message = unsent.get(chatKey);
    if (!message || conversation.get().draft) return;
    unsent.delete(chatKey);
    refillWith(conversation, conversation.addEcho(message, how));
  }
  handOver();
  return events.on('kept', handOver);
}
