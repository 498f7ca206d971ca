import { asText } from '@/core/api/readers';
import { type TimelineMessage, isSelfMessage } from '@/core/realtime/messages';

import { sentAt } from './message-time';

/** The service's pages so far, oldest first. `loadedCount` counts the rows that came twice too. */
export type History = { rows: TimelineMessage[]; page: number; loadedCount: number; total: number };

/**
 * The service's id of a message. Empty where there is none: such a message is never taken for a repeat.
 * A row whose `id` was made up here says so with an empty `message_id`.
 */
export const identityOf = ({ message_id, id }: TimelineMessage): string => asText(message_id ?? id);

const identitiesOf = (rows: TimelineMessage[]) => new Set(rows.map(identityOf).filter(Boolean));

/**
 * Pages are counted from the newest message, so they shift while people talk: an older page may hold
 * rows of the pages before it, and of the tail. Only what precedes the oldest row held goes in front.
 */
export function joinOlderPage(older: History, held: History, tail: TimelineMessage[]): History {
  const [oldest] = held.rows;
  const known = identitiesOf([...held.rows, ...tail]);
  const firstKnown = older.rows.findIndex((row) => known.has(identityOf(row)));
  const heldSince = oldest ? sentAt(oldest) : Number.NaN;
  const before = older.rows
    .slice(0, firstKnown < 0 ? undefined : firstKnown)
    .filter((row) => !(sentAt(row) > heldSince));
  return { ...older, rows: [...before, ...held.rows], loadedCount: held.loadedCount + older.loadedCount };
}

/**
 * The rows of the tail that a new first page doesn't hold. An echo that the service has not named yet
 * is known by its type and content, one for one, among the rows that are new to the chat.
 */
export function missingFromPage(tail: TimelineMessage[], page: TimelineMessage[], shown: TimelineMessage[]) {
  const inPage = identitiesOf(page);
  const known = identitiesOf(shown);
  const unclaimed = page.filter((row) => isSelfMessage(row) && !known.has(identityOf(row)));

  return tail.filter((row) => {
    if (inPage.has(identityOf(row))) return false;
    if (!isSelfMessage(row) || row.message_id) return true;
    const twin = unclaimed.findIndex(({ type, content }) => type === row.type && content === row.content);
    if (twin >= 0) unclaimed.splice(twin, 1);
    return twin < 0;
  });
}
