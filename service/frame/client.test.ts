import assert from 'node:assert/strict';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, test } from 'node:test';

import { Hono } from 'hono';

import { serveClient } from './client.ts';

test('no other page may frame the client, by whichever address', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'client-'));
  after(() => rm(folder, { recursive: true }));
  await writeFile(join(folder, 'index.html'), '<head></head>');
  const app = new Hono();
  serveClient(app, folder, '/module');
  for (const path of ['/', '/me/settings', '/index.html']) {
    const page = await app.request(path);
    assert.deepEqual([page.status, page.headers.get('Content-Security-Policy')], [200, "frame-ancestors 'self'"], path);
  }
});
