// What sending, liking, pinning and deleting do to the comments that are held. A row that stays as it was stays the
// same object, so that it is not drawn again.
import { htmlToText } from '../formats';
import { moveCount } from '../readings';
import type { SquareComment, SquareCommentReply } from '../records';

/** Waits for a yes. `num` is 1 to pin; `parentId` names the comment that holds a reply. */
export type SquareCommentAction = { id: string; type: 'top' | 'del'; num: 0 | 1; isChild: boolean; parentId?: string };

/** Two ids that are both missing name nobody. */
export const isSamePerson = (one: string, other: string) => one !== '' && one === other;

const changeRow = (rows: SquareComment[], id: string | undefined, edit: (row: SquareComment) => SquareComment) =>
  rows.map((row) => (row.id === id ? edit(row) : row));

/** A pull may have brought them before their own answer did. */
const inFront = <T extends { id: string }>(added: T[], held: T[]) => [
  ...added.filter(({ id }) => !id || !held.some((row) => row.id === id)),
  ...held,
];

/** At the top, or with a `pid` at the top of that comment's replies. */
export const withNewRows = (rows: SquareComment[], added: SquareComment[], pid = '') =>
  pid ? changeRow(rows, pid, (row) => ({ ...row, child: inFront(added, row.child) })) : inFront(added, rows);

export function withLike(rows: SquareComment[], id: string, is_like: boolean): SquareComment[] {
  // Another device may have done the opposite before: then the mark stands as it is, and so does the count.
  const like = <T extends SquareCommentReply>(row: T): T =>
    row.id === id && row.is_like !== is_like
      ? { ...row, is_like, like_num: moveCount(row.like_num, is_like ? 1 : -1) }
      : row;
  return rows.map((row) =>
    row.child.some((reply) => reply.id === id) ? { ...row, child: row.child.map(like) } : like(row),
  );
}

/** A pinned comment keeps its place until the list is loaded again. A whole comment goes by the list's `dropRows`. */
export function withAction(rows: SquareComment[], { id, type, num, parentId }: SquareCommentAction): SquareComment[] {
  if (type === 'top') return changeRow(rows, id, (row) => ({ ...row, is_ding: num === 1 }));
  return changeRow(rows, parentId, (row) => ({ ...row, child: row.child.filter((reply) => reply.id !== id) }));
}

const withReplies = (rows: SquareComment[]) => rows.flatMap((row) => [row, ...row.child]);

export const findRow = (rows: SquareComment[], id: string) => withReplies(rows).find((row) => row.id === id);

/** After a lost answer: whether these rows, read since, show the action done. */
export const isCarriedOut = (rows: SquareComment[], { id, type, num }: SquareCommentAction): boolean =>
  type === 'top' ? rows.some((row) => row.id === id && row.is_ding === (num === 1)) : !findRow(rows, id);

/** The same for a comment of the viewer's: one that says it has come since. */
export function hasNewOwn(before: SquareComment[], now: SquareComment[], content: string): boolean {
  const known = new Set(withReplies(before).map(({ id }) => id));
  return withReplies(now).some(
    (row) => !known.has(row.id) && isSamePerson(row.user_id, row.ziji_id) && row.content === htmlToText(content),
  );
}
