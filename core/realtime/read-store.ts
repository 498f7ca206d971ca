import { onAccountChange } from '@/core/account/account-change';
import { firstText } from '@/core/api/readers';
import { createStore } from '@/core/store';

/**
 * The private conversations that were looked at since their last message, and the one on show. The service may
 * hear of the reading late or never, so a viewed conversation counts as read whatever it says.
 */
const viewed = new Set<string>();
const version = createStore(0);
let activePeer = '';

const tellOfChange = () => version.set(version.get() + 1);

export const subscribeToViewedConversations = version.subscribe;

export const getViewedPrivateConversationIds = (): Set<string> => new Set(viewed);

export function markPrivateConversationViewed(peerId: unknown) {
  const id = firstText(peerId);
  if (!id || viewed.has(id)) return;
  viewed.add(id);
  tellOfChange();
}

export function clearPrivateConversationViewed(peerId: unknown) {
  if (viewed.delete(firstText(peerId))) tellOfChange();
}

/** For when messages may have come unheard: only the chat on show is still known to be read. */
export function clearInactiveViewedConversations() {
  for (const id of viewed) if (id !== activePeer) clearPrivateConversationViewed(id);
}

export function setActivePrivateConversationPeer(peerId: unknown) {
  activePeer = firstText(peerId);
}

/** A chat that closes after another has taken its place leaves that one active. */
export function clearActivePrivateConversationPeer(peerId: unknown) {
  if (isPrivateConversationActive(peerId)) activePeer = '';
}

export const isPrivateConversationActive = (peerId: unknown): boolean =>
  activePeer !== '' && activePeer === firstText(peerId);

onAccountChange(() => {
  activePeer = '';
  clearInactiveViewedConversations();
});
