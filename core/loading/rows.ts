type IdOf<T> = (row: T) => unknown;

/** A key for every row, also where the service sends the same record twice. */
export function keysOf<T>(rows: T[], idOf: IdOf<T>): string[] {
  const seen = new Map<string, number>();
  return rows.map((row) => {
    const id = String(idOf(row));
    const before = seen.get(id) ?? 0;
    seen.set(id, before + 1);
    return before ? `${id}#${before}` : id;
  });
}

/**
 * One row for each id: what comes again keeps its place and takes the newer record. Without any the held array stays:
 * with a new one a list asks for the next page.
 */
export function mergeRows<T>(held: T[], next: T[], idOf: IdOf<T>): T[] {
  if (next.length === 0) return held;
  const rows = new Map(held.map((row) => [String(idOf(row)), row]));
  for (const row of next) rows.set(String(idOf(row)), row);
  return [...rows.values()];
}
