import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';

import { serveRecordings } from './art/recordings.ts';
import { homeCalls } from './companions/calls.ts';
import { createCalls } from './frame/calls.ts';
import { serveClient, serveMedia } from './frame/files.ts';
import { giftCalls } from './gifts/calls.ts';
import { paymentCalls } from './gifts/payment-calls.ts';
import { messagingCalls } from './messaging/chat-calls.ts';
import { groupCalls } from './messaging/group-calls.ts';
import { noticeCalls } from './messaging/notice-calls.ts';
import { profileCalls } from './people/profile-calls.ts';
import { settingsCalls } from './people/settings-calls.ts';
import { signInCalls } from './people/sign-in-calls.ts';
import { verificationCalls } from './people/verification-calls.ts';
import { configCalls } from './start/config-calls.ts';
import { regionCalls } from './start/region-calls.ts';
import { startUpCalls } from './start/start-up-calls.ts';
import { uploadCalls } from './start/upload-calls.ts';
import { tournamentCalls } from './tournaments/calls.ts';
import { createWorld } from './world.ts';

/** A phone's longest video fits. */
const LARGEST_BODY = 200 << 20;

const families = [
  configCalls,
  startUpCalls,
  signInCalls,
  settingsCalls,
  profileCalls,
  verificationCalls,
  messagingCalls,
  groupCalls,
  noticeCalls,
  homeCalls,
  giftCalls,
  paymentCalls,
  uploadCalls,
  regionCalls,
  tournamentCalls,
];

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
  serveMedia(app);
  world.uploads.serve(app);
  serveRecordings(app);
  if (client) serveClient(app, client);

  const server = createAdaptorServer({ fetch: app.fetch }) as Server;
  world.live.listen(server);
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, host, resolve);
  });
  return {
    world,
    port: (server.address() as AddressInfo).port,
    stop: () => {
      server.close();
      server.closeAllConnections();
    },
  };
}
