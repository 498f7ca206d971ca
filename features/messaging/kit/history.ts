import { asText } from '@/core/api/readers';
import { type TimelineMessage, isSelfMessage } from '@/core/realtime/messages';
import { serviceClock } from '@/core/realtime/service-clock';

import { sentAt } from './message-time';

/** Until a frame has told the service's time, the phone's clock may stray that far from it. */
const CLOCKS_STRAY_MS = 60_000;

/**
 * The service's id of a message. Empty where there is none: such a message is never taken for a repeat.
 * A row whose `id` was made up here says so with an empty `message_id`.
 */
export const identityOf = ({ message_id, id }: TimelineMessage): string => asText(message_id ?? id);

/** A message in its place. An echo, whose time is the phone's, is known by its row, whatever becomes of the message. */
export type Row = { message: TimelineMessage; isEcho?: true };

/** The messages of one conversation, oldest first, from wherever they come: pages, frames, replies and echoes. */
export function createHistory() {
  let rows: Row[] = [];
  let messages: TimelineMessage[] = [];
  /** Echoes of a chat that shows a message only once the service has it. */
  const unseen: Row[] = [];

  function setRows(next: Row[]) {
    rows = next;
    messages = rows.map(({ message }) => message);
  }

  function change(row: Row, fields: TimelineMessage) {
    row.message = { ...row.message, ...fields };
    setRows(rows);
  }

  const name = (row: Row, identity: string) => change(row, { message_id: identity, status: undefined });

  const placeOf = (identity: string) =>
    identity === '' ? -1 : rows.findIndex(({ message }) => identityOf(message) === identity);

  /** The echo of a message, or the message itself as it came without a name. One that has not failed is the likelier. */
  function findUnnamed(named: TimelineMessage, isNext: boolean) {
    const phoneIsAhead = Date.now() - serviceClock.now();
    const madeAt = ({ message, isEcho }: Row) => sentAt(message) - (isEcho ? phoneIsAhead : 0);
    const fitting = [...rows, ...unseen].filter(
      (row) =>
        identityOf(row.message) === '' &&
        isSelfMessage(row.message) === isSelfMessage(named) &&
        row.message.type === named.type &&
        row.message.content === named.content &&
        // An earlier page may hold the same words from long ago.
        (isNext || !(sentAt(named) < madeAt(row) - CLOCKS_STRAY_MS)),
    );
    return fitting.find(({ message }) => message.status !== 'failed') ?? fitting[0];
  }

  return {
    rows: () => [...rows],
    /** The same array until one of them changes. */
    messages: () => messages,
    change,

    /** Whether a page begins with a message that is shown, so that nothing is missing in between. */
    isReachedBy: ([oldest]: TimelineMessage[]) => oldest !== undefined && placeOf(identityOf(oldest)) >= 0,

    /**
     * Takes in what the service has, oldest first, and returns what is new of it. Whatever is shown keeps its place,
     * and the others follow the one before them. Where nothing of it is shown, a page goes in front of all, and what
     * has only just been said (`isNext`) after them.
     */
    merge: (news: TimelineMessage[], isNext = false): TimelineMessage[] => {
      const added: TimelineMessage[] = [];
      const known = news.map((message) => placeOf(identityOf(message))).find((place) => place >= 0);
      let next = known ?? (isNext ? rows.length : 0);
      for (const message of news) {
        const identity = identityOf(message);
        const echo = identity !== '' && placeOf(identity) < 0 && findUnnamed(message, isNext);
        if (echo) name(echo, identity);
        let place = placeOf(identity);
        if (place < 0) {
          place = next;
          rows.splice(place, 0, { message });
          added.push(message);
        }
        next = Math.max(next, place + 1);
      }
      if (added.length > 0) setRows(rows);
      return added;
    },

    /** An own message that the service doesn't have yet. */
    addEcho: (message: TimelineMessage, isSeen: boolean): Row => {
      const row: Row = { message, isEcho: true };
      if (isSeen) setRows([...rows, row]);
      else unseen.push(row);
      return row;
    },

    /** The reply has told the echo's name. The message itself may have come before it, in other words. */
    nameEcho: (row: Row, identity: string) => {
      if (identity === '' || identityOf(row.message) !== '') return;
      if (placeOf(identity) < 0) name(row, identity);
      else setRows(rows.filter((other) => other !== row));
    },

    /** Drops those of the given rows that the service can tell again: all but the echoes that it may not have. */
    forget: (given: Row[]) => {
      const gone = new Set(given.filter(({ message }) => identityOf(message) !== '' || !isSelfMessage(message)));
      setRows(rows.filter((row) => !gone.has(row)));
    },
  };
}
