import type { SocketMessageService } from '@/core/realtime/message-socket';
import type { LegacySocketMessage } from '@/core/realtime/messages';
import { incrementMessageUnreadCount, refreshMessageUnreadCount } from '@/core/realtime/unread';

import { newOrderNotice } from '../start/new-order-dialog';

/** Long enough for the service to have counted a message that the socket already brought. */
const COUNTED_AFTER_MS = 2000;

const privateTypes = ['text', 'liwuuser', 'mp3', 'music', 'image', 'face'];

const isPrivateUnreadMessage = ({ type, localEcho }: LegacySocketMessage) =>
  privateTypes.includes(type ?? '') && !localEcho;

/** Keeps the badge of the messages tab in step with the socket; returns the end of it. */
export function listenForMessages(socket: Pick<SocketMessageService, 'on'>): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;

  // The last call wins: a burst of messages costs one refresh.
  function refreshIn(delay: number) {
    clearTimeout(timer);
    timer = setTimeout(() => refreshMessageUnreadCount().catch(() => {}), delay);
  }

  const stopMessages = socket.on('listMessage', (message) => {
    if (message.type === 'order') newOrderNotice.set(true);
    if (isPrivateUnreadMessage(message)) {
      incrementMessageUnreadCount();
      refreshIn(COUNTED_AFTER_MS);
    } else if (message.localEcho) {
      refreshIn(0);
    }
  });
  const stopNotices = socket.on('preferredMsg', () => refreshIn(0));

  return () => {
    clearTimeout(timer);
    stopMessages();
    stopNotices();
  };
}
