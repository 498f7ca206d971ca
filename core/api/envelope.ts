import { serviceError } from './service-error';

/** Ids, times and amounts come as numbers from one endpoint and as text from the next. */
export type NumberOrText = number | string;

/** The reply of every JSON endpoint. */
export type ApiEnvelope = { code?: NumberOrText; msg?: unknown; data?: unknown };

export function isObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}

/** More accents on one letter than any script needs: thousands cover the lines above it, and stop the page. */
const TOO_MANY_ACCENTS = /(\p{M}{8})\p{M}+/gu;

const withoutThem = (_: string, value: unknown) =>
  typeof value === 'string' ? value.replace(TOO_MANY_ACCENTS, '$1') : value;

/** Whatever others have written comes in through here. Undefined for what is no JSON. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text, withoutThem);
  } catch {
    return undefined;
  }
}

/** The trimmed text; anything else counts as none. */
export const readText = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

const encodingError = /malformed utf-8|possibly incorrectly encoded/i;

/** The trimmed text when it tells a user something: not empty, no bare "ok", no encoding trouble. */
export function usableMessage(value: unknown): string {
  const text = readText(value);
  return text.toLowerCase() === 'ok' || encodingError.test(text) ? '' : text;
}

export function isSuccessPayload(reply: unknown): reply is ApiEnvelope {
  return isObject(reply) && [1, 200, '1', '200'].includes(reply.code as NumberOrText);
}

export function readPayloadError(reply: unknown, fallback: string): string {
  if (!isObject(reply)) return fallback;
  const inner = isObject(reply.data) ? reply.data.msg : undefined;
  return usableMessage(inner) || usableMessage(reply.msg) || fallback;
}

/** The payload of a successful reply; any other reply becomes an ApiError that carries the reply's code. */
export function ensureSuccess(reply: unknown, fallback: string): unknown {
  if (isSuccessPayload(reply)) return reply.data;
  throw serviceError(readPayloadError(reply, fallback), isObject(reply) ? reply.code : undefined);
}
