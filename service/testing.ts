import { once } from 'node:events';
import { after } from 'node:test';

import WebSocket from 'ws';

import { startService } from './server.ts';

type Reply = { code: number; msg: string; data: any };
type Query = Record<string, string | number>;
type Frame = { type: string; [field: string]: any };

/** A service for one test file, and people who speak to it as the client would. */
export async function openService() {
  const { world, port, stop } = await startService({ port: 0, host: '127.0.0.1' });
  const origin = `http://127.0.0.1:${port}`;
  const sockets: WebSocket[] = [];
  after(() => {
    for (const socket of sockets) socket.terminate();
    stop();
  });

  const post = async (path: string, body: unknown = {}, token = ''): Promise<Reply> => {
    const reply = await fetch(origin + path, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', ...(token && { token }) },
      body: typeof body === 'string' ? body : JSON.stringify(body),
    });
    return (await reply.json()) as Reply;
  };

  const get = async (path: string, query: Query = {}, token = ''): Promise<Reply> => {
    const address = new URL(path, origin);
    for (const [name, value] of Object.entries(query)) address.searchParams.set(name, String(value));
    const reply = await fetch(address, { headers: token ? { token } : {} });
    return (await reply.json()) as Reply;
  };

  return {
    origin,
    world,
    get,
    post,

    /** A new number registers. */
    enter: async (mobile: string) => {
      world.smsCodes.set(mobile, '1234');
      const { data } = await post('/api/login/mobileLogin', { mobile, code: '1234' });
      const token: string = data.login_token;

      return {
        id: data.user_id as number,
        token,
        person: world.people.byToken(token)!,
        get: (path: string, query?: Query) => get(path, query, token),
        call: (path: string, body?: unknown) => post(path, body, token),

        /** Everything that is told unasked, from the confirmed session on. */
        listen: async () => {
          const protocols = ['bearer', Buffer.from(token).toString('base64url')];
          const socket = new WebSocket(`${origin.replace('http', 'ws')}/ws/v2`, protocols);
          sockets.push(socket);
          const frames: Frame[] = [];
          socket.on('message', (message) => frames.push(JSON.parse(String(message))));
          await once(socket, 'message');
          const next = async (type: string) => {
            for (;;) {
              const found = frames.findIndex((frame) => frame.type === type);
              if (found >= 0) return frames.splice(found, 1)[0]!;
              await once(socket, 'message', { signal: AbortSignal.timeout(2000) });
            }
          };
          return {
            next,
            send: (command: object) => socket.send(JSON.stringify(command)),
            cut: () => socket.terminate(),
          };
        },
      };
    },
  };
}
