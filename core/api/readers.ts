/**
 * The service sends a number as text, a name as a number and null for anything. So a record is read once, where it
 * arrives, and its type follows from its reader:
 *
 *     export const readTeam = recordOf({ id: asId, size: asNumber, members: listOf(readMember) });
 *     export type Team = ReturnType<typeof readTeam>;
 *
 * No reader throws. A field with a rule of its own takes any function of the value.
 */
export type Reader<T> = (value: unknown) => T;

/** A record whose fields have not been read yet. */
export type Fields = Record<string, unknown>;

/** The same with the names that it is known to have, for a reply of which each caller reads its own part. */
export type Unread<Name extends string> = { [Field in Name]?: unknown };

/** A text as it came, a number written out; "" for anything else. */
export const asText = (value: unknown): string =>
  typeof value === 'string' || Number.isFinite(value) ? String(value) : '';

/** For a field that another stands in for only where it is missing, not where it is empty or 0. */
export const asTextOrNull = (value: unknown): string | null => (value == null ? null : asText(value));

/** The texts of a list, without the empty ones. */
export const asTexts = (value: unknown): string[] => (Array.isArray(value) ? value.map(asText).filter(Boolean) : []);

/** For an id that goes back to the service as it came. Compare it as text; "" for none. */
export const asNumberOrText = (value: unknown): number | string => (typeof value === 'number' ? value : asText(value));

/** As text, so that ids compare alike. The service's 0 for "none" is "" too. */
export const asId = (value: unknown): string => (asText(value) === '0' ? '' : asText(value));

/** The first that is not blank, trimmed; "" where all are. */
export const firstText = (...values: unknown[]): string =>
  values.map((value) => asText(value).trim()).find(Boolean) ?? '';

/** 0 and false are values too. */
export const hasValue = (value: unknown): boolean => value !== null && value !== undefined && value !== '';

/** Whatever a value is, written out and trimmed. */
export const getText = (value: unknown): string => (hasValue(value) ? String(value).trim() : '');

/** For a field where "not said" is something else than 0. */
export function asNumberOrNull(value: unknown): number | null {
  const number = Number(firstText(value) || Number.NaN);
  return Number.isFinite(number) ? number : null;
}

/** A number, also from its text; 0 for anything else. */
export const asNumber = (value: unknown): number => asNumberOrNull(value) ?? 0;

/** Where money or stock is at stake a number counts only as a JSON number, whole and exact: its text does not. */
export const isWhole = (value: unknown, least = Number.MIN_SAFE_INTEGER): value is number =>
  Number.isSafeInteger(value) && (value as number) >= least;

/** On for true and 1, also as texts. */
export const asFlag = (value: unknown): boolean => value === true || value === 'true' || asNumber(value) === 1;

/** A list is no record: the service sends `[]` for an empty one. */
export const asRecord = (value: unknown): Fields | null =>
  typeof value === 'object' && !Array.isArray(value) ? (value as Fields | null) : null;

/** The rows of a list; one that is no record is dropped. */
export const asRecords = (value: unknown): Fields[] => (Array.isArray(value) ? value.filter(asRecord) : []);

/** Reads the named fields and no others. All are there afterwards, even where the record itself was not. */
export const recordOf =
  <T>(readers: { [Name in keyof T]: Reader<T[Name]> }): Reader<T> =>
  (value) => {
    const fields = asRecord(value) ?? {};
    const read = Object.entries<Reader<unknown>>(readers).map(([name, reader]) => [name, reader(fields[name])]);
    return Object.fromEntries(read) as T;
  };

export const listOf =
  <T>(read: (row: Fields) => T): Reader<T[]> =>
  (value) =>
    asRecords(value).map((row) => read(row));

/** For an inner record whose absence means something. */
export const orNull =
  <T>(read: (record: Fields) => T): Reader<T | null> =>
  (value) => {
    const record = asRecord(value);
    return record && read(record);
  };
