/*
 * Keeps the open sockets of each signed-in person and speaks JSON frames over them. An upgrade
 * request is matched to a person first; welcome then files the socket and passes its messages to
 * obey, which looks the action up and answers with a result. Other parts of the service add
 * actions with `on` and push news with `tell`.
 */
import type { Server } from 'node:http';

import { type WebSocket, WebSocketServer } from 'ws';

import type { People, Person } from './people.ts';

type Command = { request_id?: string; action?: string; payload?: Record<string, unknown> };
type Action = (payload: Record<string, unknown>, me: Person) => unknown;

/**
 * 1,048,576 bytes; ws closes a connection that sends a longer message.
 */
const TOO_LONG = 1 << 20;

export type Live = ReturnType<typeof createLive>;

/** The realtime channel: who is connected, what they may ask for, and a way to tell them something. */
export function createLive(people: People) {
  // By person id. A set, since one person may be connected from several devices.
  const connected = new Map<number, Set<WebSocket>>();
  const actions = new Map<string, Action>([['session.heartbeat', () => ({})]]);

  const frame = (type: string, data: unknown, rest: object = {}) =>
    JSON.stringify({ v: 2, type, data, server_time: Math.floor(Date.now() / 1000), ...rest });

  function obey(socket: WebSocket, me: Person, message: string) {
    let command: Command;
    try {
      // The text "null" parses to null, which would break the lookup below.
      command = JSON.parse(message) ?? {};
    } catch {
      // Broken JSON gets an answer too: without an action it ends as UNKNOWN_ACTION.
      command = {};
    }
    const action = actions.get(String(command.action));
    const about = { request_id: command.request_id, action: command.action };
    if (!action) {
      const error = { code: 'UNKNOWN_ACTION', message: '不支持的操作' };
      return socket.send(frame('command.result', about, { ok: false, error }));
    }
    try {
      // The answer is spread at once, so an action must return a plain object or nothing, not a
      // promise.
      socket.send(frame('command.result', { ...about, ...(action(command.payload ?? {}, me) as object) }, { ok: true }));
    } catch (error) {
      const refusal = { code: 'REFUSED', message: error instanceof Error ? error.message : '操作失败' };
      socket.send(frame('command.result', about, { ok: false, error: refusal }));
    }
  }

  function welcome(socket: WebSocket, me: Person) {
    // An emptied set stays in the map, so the close handler and later sockets share the same one.
    const mine = connected.get(me.id) ?? new Set();
    connected.set(me.id, mine.add(socket));
    socket.on('close', () => mine.delete(socket));
    // Without a listener, an error event would be thrown and could end the process.
    socket.on('error', () => socket.terminate());
    socket.on('message', (message) => obey(socket, me, String(message)));
    socket.send(frame('session.connected', { user_id: me.id }));
  }

  return {
    on: (action: string, answer: Action) => void actions.set(action, answer),

    tell: (ids: Iterable<number>, type: string, data: unknown) => {
      // A repeated id is told once, and somebody who isn't connected is skipped.
      for (const id of new Set(ids)) for (const socket of connected.get(id) ?? []) socket.send(frame(type, data));
    },

    /** A phone sends its token as a header; a browser can't, and names it as a sub-protocol. */
    listen: (server: Server) => {
      const sockets = new WebSocketServer({
        noServer: true,
        maxPayload: TOO_LONG,
        // Only the scheme is echoed to the browser, never the token beside it.
        handleProtocols: (offered) => (offered.has('bearer') ? 'bearer' : false),
      });
      server.on('upgrade', (request, connection, head) => {
        const header = request.headers.authorization?.replace(/^Bearer /, '');
        // "bearer, abc" splits into the scheme "bearer" and the coded token "abc".
        const [scheme, coded = ''] = (request.headers['sec-websocket-protocol'] ?? '').split(/,\s*/);
        const me = people.byToken(header ?? (scheme === 'bearer' ? Buffer.from(coded, 'base64url').toString() : ''));
        // The path must match exactly, so even a query string is turned away.
        if (request.url !== '/ws/v2' || !me) return connection.end('HTTP/1.1 401 Unauthorized\r\n\r\n');
        sockets.handleUpgrade(request, connection, head, (socket) => welcome(socket, me));
      });
    },
  };
}
