import { type NumberOrText, parseJson } from '@/core/api/envelope';
import { type Fields, asRecord } from '@/core/api/readers';

/** What the client sends over the socket. */
export type SocketCommandFrame = {
  v: 2;
  request_id: string;
  action: string;
  payload: object;
};

/** What the service sends; a frame without `v` 2 is a bare chat message of the older protocol. */
export type SocketEventFrame = {
  v: 2;
  type: string;
  data?: unknown;
  server_time?: NumberOrText;
  /** On the result of a command. */
  ok?: boolean;
  error?: { code?: string; message?: string };
};

let requestCounter = 0;

function createRequestId(): string {
  requestCounter = (requestCounter + 1) % 1_000_000;
  return `msg_${Date.now().toString(36)}_${requestCounter.toString(36)}`;
}

export const createCommandFrame = (action: string, payload: object): SocketCommandFrame => ({
  v: 2,
  request_id: createRequestId(),
  action,
  payload,
});

/** Null for what is no frame at all. */
export const parseFrame = (text: string): Fields | null => asRecord(parseJson(text));

export const isEventFrame = (frame: Fields): frame is SocketEventFrame => frame.v === 2;
