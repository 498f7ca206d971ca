/** A flag of the registration calls: true, a number other than 0, a text other than "" and "0". */
export function isSet(flag: unknown): boolean {
  if (typeof flag === 'string') return flag !== '' && flag !== '0';
  return flag === true || (typeof flag === 'number' && Boolean(flag));
}

/** The digits of a whole number above 0; null for anything else, a text with a leading zero too. */
export function positiveId(value: unknown): string | null {
  const text = typeof value === 'number' || typeof value === 'string' ? String(value) : '';
  return /^[1-9]\d*$/.test(text) && Number.isSafeInteger(Number(text)) ? text : null;
}

/** Never a number: 22 digits don't fit into one. */
export const isOrderNumber = (value: unknown): value is string => typeof value === 'string' && /^\d{22}$/.test(value);
