// A row is drawn anew only where it is another object: with hundreds of chats each message would cost a tenth of a second.

/** What a load brings unchanged stays the same object, so that no row is drawn anew for it. */
export function keepSame<Row>(next: Row[], held: Row[]): Row[] {
  const known = new Map(held.map((row) => [JSON.stringify(row), row]));
  return next.map((row) => known.get(JSON.stringify(row)) ?? row);
}

/** Adds the count to a row: the same object again until one of the two changes. */
export function countedBy<Row extends { id: string }>(countOf: (id: string) => number) {
  const counted = new WeakMap<Row, Row & { unread: number }>();
  return (row: Row) => {
    const unread = countOf(row.id);
    const held = counted.get(row);
    if (held?.unread === unread) return held;
    const next = { ...row, unread };
    counted.set(row, next);
    return next;
  };
}
