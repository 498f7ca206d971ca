import type { Server } from 'node:http';

import { type WebSocket, WebSocketServer } from 'ws';

import type { People, Person } from '../people/people.ts';
import { withAddresses } from './addresses.ts';
import { Refusal } from './calls.ts';
import { now } from './times.ts';

type Command = { request_id?: string; action?: string; payload?: Record<string, unknown> };
type Action = (payload: Record<string, unknown>, me: Person) => object;

const TOO_LONG = 1 << 20;

export type Live = ReturnType<typeof createLive>;

/** The realtime channel: who is connected, what they may ask for, and a way to tell them something. */
export function createLive(people: People) {
  /** Each with the address that it reached the service by. */
  const connected = new Map<number, Map<WebSocket, string>>();
  const actions = new Map<string, Action>([['session.heartbeat', () => ({})]]);

  const frame = (type: string, data: unknown, rest: object = {}) => ({
    v: 2,
    type,
    data,
    server_time: now(),
    ...rest,
  });

  function send(ids: Iterable<number>, message: object) {
    const json = JSON.stringify(message);
    for (const id of new Set(ids)) {
      for (const [socket, origin] of connected.get(id) ?? []) socket.send(withAddresses(json, origin));
    }
  }

  function readCommand(message: string): Command {
    try {
      return JSON.parse(message) ?? {};
    } catch {
      return {};
    }
  }

  function obey({ request_id, action = '', payload }: Command, me: Person) {
    const about = { request_id, action };
    const refuse = (code: string, message: string) =>
      frame('command.result', about, { ok: false, error: { code, message } });
    const act = actions.get(action);
    if (!act) return refuse('UNKNOWN_ACTION', '不支持的操作');
    try {
      return frame('command.result', { ...about, ...act(payload ?? {}, me) }, { ok: true });
    } catch (error) {
      if (error instanceof Refusal) return refuse('REFUSED', error.message);
      console.error(action, error);
      return refuse('FAILED', '服务开小差了，请稍后再试');
    }
  }

  function welcome(socket: WebSocket, me: Person, origin: string) {
    const mine = connected.get(me.id) ?? new Map();
    connected.set(me.id, mine.set(socket, origin));
    const answer = (message: object) => socket.send(withAddresses(JSON.stringify(message), origin));
    socket.on('close', () => mine.delete(socket));
    socket.on('error', () => socket.terminate());
    socket.on('message', (message) => answer(obey(readCommand(String(message)), me)));
    answer(frame('session.connected', { user_id: me.id }));
  }

  return {
    on: (action: string, answer: Action) => void actions.set(action, answer),
    isConnected: (id: number) => Boolean(connected.get(id)?.size),
    tell: (ids: Iterable<number>, type: string, data: unknown) => send(ids, frame(type, data)),

    /** The customer service still speaks the older protocol: a message without a frame. */
    tellBare: (id: number, message: object) => send([id], message),

    /** Every device of an account that is no more. */
    dismiss: (id: number) => {
      send([id], frame('session.revoked', {}));
      for (const socket of connected.get(id)?.keys() ?? []) socket.close();
    },

    /** A phone sends its token as a header; a browser can't, and names it as a sub-protocol. */
    listen: (server: Server) => {
      const sockets = new WebSocketServer({
        noServer: true,
        maxPayload: TOO_LONG,
        handleProtocols: (offered) => (offered.has('bearer') ? 'bearer' : false),
      });
      server.on('upgrade', (request, connection, head) => {
        connection.on('error', () => connection.destroy());
        const header = request.headers.authorization?.replace(/^Bearer /, '');
        const [scheme, coded = ''] = (request.headers['sec-websocket-protocol'] ?? '').split(/,\s*/);
        const offered = scheme === 'bearer' ? Buffer.from(coded, 'base64url').toString() : '';
        const me = people.byToken(header ?? offered);
        if (request.url !== '/ws/v2' || !me) return connection.end('HTTP/1.1 401 Unauthorized\r\n\r\n');
        const origin = `http://${request.headers.host}`;
        sockets.handleUpgrade(request, connection, head, (socket) => welcome(socket, me, origin));
      });
    },
  };
}
