import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';

import { createCalls } from './calls.ts';
import { configCalls } from './calls/config.ts';
import { settingsCalls } from './calls/settings.ts';
import { signInCalls } from './calls/sign-in.ts';
import { serveClient, servePictures } from './files.ts';
import { createWorld } from './world.ts';

/** A phone's longest video fits. */
const LARGEST_BODY = 200 << 20;

const families = [configCalls, signInCalls, settingsCalls];

type Where = { port: number; host: string; client?: string };

/** A whole service of its own: tests start as many as they like, each on a free port (0). */
export async function startService({ port, host, client }: Where) {
  const world = createWorld();
  const app = new Hono();
  app.use('/api/*', cors({ origin: '*', allowHeaders: ['token', 'content-type', 'webid'] }));
  app.use('/api/*', bodyLimit({ maxSize: LARGEST_BODY }));
  const calls = createCalls(app, world.people);
  for (const family of families) family(calls, world);
  app.all('/api/*', (context) => context.json({ code: 0, msg: '本地服务还没有这个接口', data: null }, 404));
  servePictures(app);
  if (client) serveClient(app, client);

  const server = createAdaptorServer({ fetch: app.fetch }) as Server;
  world.live.listen(server);
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  return { world, port: (server.address() as AddressInfo).port, stop: () => server.closeAllConnections() ?? server.close() };
}
