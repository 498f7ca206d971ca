import { createStore } from '@/core/store';

import { type RoomMessage, getRoomMessageKey, isRoomMessageVisible, normalizeRoomMessage } from '../records';

/** The service counts in seconds; a line without a time got this phone's, in milliseconds. */
const inMs = ({ time }: RoomMessage) => (time < 1e12 ? time * 1000 : time);

/** A quiet room shows a line at once; a busy one draws its list no more often than this. */
const DRAW_EVERY_MS = 100;

/** What is said in a room, oldest first, for as long as one stays. */
export function createRoomLines() {
  const messages = createStore<RoomMessage[]>([]);
  const hasUnseenMessages = createStore(false);
  const ids = new Set<string>();
  let held: RoomMessage[] = [];
  let isAtEnd = true;
  let pause: 'none' | 'running' | 'something waits' = 'none';

  function publish() {
    if (pause !== 'none') return void (pause = 'something waits');
    pause = 'running';
    messages.set([...held]);
    setTimeout(() => {
      const isDue = pause === 'something waits';
      pause = 'none';
      if (isDue) publish();
    }, DRAW_EVERY_MS);
  }

  function removeRoomMessage(value: unknown) {
    const key = getRoomMessageKey(value);
    if (!ids.delete(key)) return;
    held = held.filter(({ id }) => id !== key);
    publish();
  }

  function addRoomMessage(value: unknown, { history = false } = {}) {
    if (!isRoomMessageVisible(value)) return removeRoomMessage(value);
    const read = normalizeRoomMessage(value);
    // The system's lines are never drawn.
    if (!read || read.messageType === 'system' || ids.has(read.id)) return;

    const line = { ...read, isHistory: history };
    let place = held.length;
    while (place > 0 && inMs(held[place - 1]!) > inMs(line)) place -= 1;
    ids.add(line.id);
    held.splice(place, 0, line);
    publish();
    if (!history && !isAtEnd) hasUnseenMessages.set(true);
  }

  return {
    messages,
    hasUnseenMessages,
    addRoomMessage,
    removeRoomMessage,

    /** Each time that somebody has said that since. */
    idsOf: (senderId: string, content: string, since: number) =>
      held
        .filter((line) => line.senderId === senderId && line.content === content && inMs(line) >= since)
        .map(({ id }) => id),

    /** The list tells where its reader stands. */
    setAtEnd: (atEnd: boolean) => {
      isAtEnd = atEnd;
      if (atEnd) hasUnseenMessages.set(false);
    },
  };
}
