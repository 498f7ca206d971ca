import type { SocketMessageService } from '@/core/realtime/message-socket';
import { type LegacySocketMessage, isPrivateMessage } from '@/core/realtime/messages';
import { COUNTED_AFTER_MS, messageUnread, refreshMessageUnreadCount } from '@/core/realtime/unread';

import { newOrderNotice } from '../start/new-order-dialog';

const isPrivateUnreadMessage = (message: LegacySocketMessage) => isPrivateMessage(message) && !message.localEcho;

/**
 * Keeps the count of unread messages in step with the socket; returns the end of it. Here and not in the messages
 * tab, which may never have been opened.
 */
export function listenForMessages(socket: Pick<SocketMessageService, 'on'>): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;

  // The last call wins: a burst of messages costs one refresh.
  function scheduleUnreadRefresh(delay: number) {
    clearTimeout(timer);
    timer = setTimeout(() => refreshMessageUnreadCount().catch(() => {}), delay);
  }

  const stopMessages = socket.on('listMessage', (message) => {
    if (message.type === 'order') newOrderNotice.set(true);
    if (isPrivateUnreadMessage(message)) {
      messageUnread.countMessageFrom(message.fromid);
      scheduleUnreadRefresh(COUNTED_AFTER_MS);
    } else if (message.localEcho) {
      scheduleUnreadRefresh(0);
    }
  });
  const stopNotices = socket.on('preferredMsg', () => scheduleUnreadRefresh(0));
  // What came while the connection was down had no frame.
  const stopConnections = socket.on('sessionConnected', () => {
    messageUnread.expectUnheardMessages();
    scheduleUnreadRefresh(0);
  });

  return () => {
    clearTimeout(timer);
    stopMessages();
    stopNotices();
    stopConnections();
  };
}
