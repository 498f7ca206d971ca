import type { IncomingMessage, Server } from 'node:http';

import { type WebSocket, WebSocketServer } from 'ws';

import { withAddresses } from './addresses.ts';
import { type Accounts, Refusal } from './calls.ts';
import type { Clock } from './clock.ts';

type Command = { request_id?: string; action?: string; payload?: Record<string, unknown> };
/** One device's connection; areas only tell one from another. */
export type Connection = object;
type Action<Me> = (payload: Record<string, unknown>, me: Me, connection: Connection) => object;
/** What to do with the socket of whoever shows this token; nothing for a token that opens nothing. */
type Admit = (token: string, origin: string) => ((socket: WebSocket) => void) | null;

const TOO_LONG = 1 << 20;

/** A phone sends its token as a header; a browser can't, and names it as a sub-protocol. */
function tokenOf({ headers }: IncomingMessage) {
  const [scheme, coded = ''] = (headers['sec-websocket-protocol'] ?? '').split(/,\s*/);
  const offered = scheme === 'bearer' ? Buffer.from(coded, 'base64url').toString() : '';
  return headers.authorization?.replace(/^Bearer /, '') ?? offered;
}

/** The realtime channel: who is connected, what they may ask for, and a way to tell them something. */
export function createLive<Me extends { id: number }>(accounts: Accounts<Me>, clock: Clock) {
  /** Each with the address that it reached the service by. */
  const connected = new Map<number, Map<WebSocket, string>>();
  const actions = new Map<string, Action<Me>>([['session.heartbeat', () => ({})]]);
  const mourners: ((me: Me, connection: Connection) => void)[] = [];
  const doors = new Map<string, { sockets: WebSocketServer; admit: Admit }>();

  const frame = (type: string, data: unknown, rest: object = {}) => ({
    v: 2,
    type,
    data,
    server_time: clock.now(),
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

  function obey({ request_id, action = '', payload }: Command, me: Me, connection: Connection) {
    const about = { request_id, action };
    const refuse = (code: Refusal['code'], message: string) =>
      frame('command.result', about, { ok: false, error: { code, message } });
    const act = actions.get(action);
    if (!act) return refuse('UNKNOWN_ACTION', '不支持的操作');
    try {
      return frame('command.result', { ...about, ...act(payload ?? {}, me, connection) }, { ok: true });
    } catch (error) {
      if (error instanceof Refusal) return refuse(error.code || 'REFUSED', error.message);
      console.error(action, error);
      return refuse('FAILED', '服务开小差了，请稍后再试');
    }
  }

  function welcome(socket: WebSocket, me: Me, origin: string) {
    const mine = connected.get(me.id) ?? new Map();
    connected.set(me.id, mine.set(socket, origin));
    const answer = (message: object) => socket.send(withAddresses(JSON.stringify(message), origin));
    socket.on('close', () => {
      mine.delete(socket);
      for (const mourn of mourners) mourn(me, socket);
    });
    socket.on('message', (message) => answer(obey(readCommand(String(message)), me, socket)));
    answer(frame('session.connected', { user_id: me.id }));
  }

  /** A path at which sockets are taken; a message longer than `maxPayload` ends its socket. */
  function open(path: string, maxPayload: number, admit: Admit) {
    const sockets = new WebSocketServer({
      noServer: true,
      maxPayload,
      handleProtocols: (offered) => (offered.has('bearer') ? 'bearer' : false),
    });
    doors.set(path, { sockets, admit });
  }

  open('/ws/v2', TOO_LONG, (token, origin) => {
    const me = accounts.byToken(token);
    return me && ((socket) => welcome(socket, me, origin));
  });

  return {
    open,
    onLost: (mourn: (typeof mourners)[number]) => void mourners.push(mourn),
    on: (action: string, answer: Action<Me>) => void actions.set(action, answer),
    isConnected: (id: number) => Boolean(connected.get(id)?.size),

    /** Some frames carry their fields `beside` the type. */
    tell: (ids: Iterable<number>, type: string, data: unknown, beside?: object) => send(ids, frame(type, data, beside)),

    /** The customer service still speaks the older protocol: a message without a frame. */
    tellBare: (id: number, message: object) => send([id], message),

    /** Every device of an account that is no more. */
    dismiss: (id: number) => {
      send([id], frame('session.revoked', {}));
      for (const socket of connected.get(id)?.keys() ?? []) socket.close();
    },

    listen: (server: Server) =>
      void server.on('upgrade', (request, connection, head) => {
        connection.on('error', () => connection.destroy());
        const door = doors.get(request.url ?? '');
        const take = door?.admit(tokenOf(request), `http://${request.headers.host}`);
        if (!door || !take) return connection.end('HTTP/1.1 401 Unauthorized\r\n\r\n');
        door.sockets.handleUpgrade(request, connection, head, (socket) => {
          socket.on('error', () => socket.terminate());
          take(socket);
        });
      }),
  };
}
