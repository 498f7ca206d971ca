import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';

import { serveRecordings } from './art/recordings.ts';
import { serveMedia } from './art/serve-media.ts';
import { companionCalls } from './companions/calls.ts';
import { createCalls, isForm } from './frame/calls.ts';
import { serveClient } from './frame/client.ts';
import { overPoorLine } from './frame/poor-line.ts';
import { sendInParts } from './frame/uploads.ts';
import { giftCalls } from './gifts/calls.ts';
import { netbarCalls } from './home-netbar/calls.ts';
import { mallCalls } from './mall/calls.ts';
import { meCalls } from './me/calls.ts';
import { messagingCalls } from './messaging/calls.ts';
import { netbarOwnerCalls } from './netbar-owner/calls.ts';
import { orderCalls } from './orders/calls.ts';
import { peopleCalls } from './people/calls.ts';
import { registrationCalls } from './registration/calls.ts';
import { squareCalls } from './square/calls.ts';
import { startCalls } from './start/calls.ts';
import { teamCalls } from './teams/calls.ts';
import { tournamentCalls } from './tournaments/calls.ts';
import { voiceRoomCalls } from './voice-rooms/calls.ts';
import { walletCalls } from './wallet/calls.ts';
import { WECHAT_SCRIPT, wechatCalls } from './wechat/calls.ts';
import { createWorld } from './world.ts';

const limitTo = (maxSize: number) =>
  // The rest of the body goes unread, and so nothing else may follow over its connection.
  bodyLimit({ maxSize, onError: (context) => context.text('Payload Too Large', 413, { Connection: 'close' }) });

/** A phone's longest video fits. */
const forFiles = limitTo(200 << 20);
/** Reading JSON takes far longer than keeping a file: a large one would stop the service for everybody. */
const forWords = limitTo(1 << 20);

const latency = Number(process.env.LATENCY);

const areas = [
  // One line an area, in the order of their folders.
  companionCalls,
  giftCalls,
  netbarCalls,
  mallCalls,
  meCalls,
  messagingCalls,
  netbarOwnerCalls,
  orderCalls,
  peopleCalls,
  squareCalls,
  registrationCalls,
  startCalls,
  teamCalls,
  tournamentCalls,
  voiceRoomCalls,
  walletCalls,
  wechatCalls,
];

type Where = { port: number; host: string; client?: string };

/** A whole service of its own: tests start as many as they like, each on a free port (0). */
export async function startService({ port, host, client }: Where) {
  const world = createWorld();
  const app = new Hono();
  if (latency > 0) app.use(overPoorLine(latency));
  app.use('/api/*', cors({ origin: '*', allowHeaders: ['token', 'content-type', 'webid'] }));
  app.use((context, next) => (isForm(context) ? forFiles : forWords)(context, next));
  const calls = createCalls(app, world.people);
  for (const area of areas) area(calls, world);
  app.all('/api/*', (context) => context.json({ code: 0, msg: '本地服务还没有这个接口', data: null }, 404));
  serveMedia(app, sendInParts);
  world.uploads.serve(app);
  serveRecordings(app);
  if (client) serveClient(app, client, WECHAT_SCRIPT);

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
      world.clock.stop();
      server.close();
      server.closeAllConnections();
    },
  };
}
