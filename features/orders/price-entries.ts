import { isObject, parseJson } from '@/core/api/envelope';
import { type Fields, asRecord, asText } from '@/core/api/readers';

/** A unit with its price, as it came or as it was typed; its other fields travel back unchanged. */
export type ServiceMoneyEntry = Fields & { body: string; zhi: unknown };

/** A list comes as such, as an object, as JSON text or as names with commas between them. */
export function parseListValue(value: unknown): unknown[] {
  if (typeof value !== 'string') return isObject(value) ? Object.values(value) : [];
  const parsed = parseJson(value);
  if (parsed !== undefined) return parseListValue(parsed);
  return value
    .split(',')
    .map((piece) => piece.trim())
    .filter(Boolean);
}

function readRows(list: unknown): ServiceMoneyEntry[] {
  return parseListValue(list).map((entry) => {
    const fields = asRecord(entry) ?? { body: entry };
    return { ...fields, body: asText(fields.body), zhi: fields.zhi };
  });
}

/** One row a unit of the game. An earlier price is found by its unit's text, and only then by its place. */
export function matchPrices(units: unknown, earlier: unknown): ServiceMoneyEntry[] {
  const prices = readRows(earlier);
  return readRows(units).map((unit, place) => {
    const match = prices.find(({ body }) => body === unit.body) ?? prices[place];
    return { ...unit, zhi: match?.zhi ?? unit.zhi };
  });
}

/** Of what was typed or pasted: digits and one dot. */
export function filterPrice(typed: string): string {
  const [whole = '', ...fractions] = typed.replace(/[^\d.]/g, '').split('.');
  return fractions.length > 0 ? `${whole}.${fractions.join('')}` : whole;
}

/** 0 is a price, a lone dot is none. */
export const hasPrice = ({ zhi }: ServiceMoneyEntry): boolean => !['', '.'].includes(asText(zhi).trim());
