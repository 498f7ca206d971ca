import { join } from 'node:path';

import { serveStatic } from '@hono/node-server/serve-static';
import type { Hono } from 'hono';

const FOLDER = '/uploads/recordings';

/** The same recording, as a file and as a stream that takes its parts from the file. */
export const recording = { file: `${FOLDER}/match.mp4`, stream: `${FOLDER}/match.m3u8` };

/** What organisers keep of their matches. */
export function serveRecordings(app: Hono) {
  const files = serveStatic({
    root: join(import.meta.dirname, 'media'),
    rewriteRequestPath: (path) => path.slice(FOLDER.length),
    onFound: (path, context) => {
      if (path.endsWith('.m3u8')) context.header('Content-Type', 'application/vnd.apple.mpegurl');
    },
  });
  app.use(`${FOLDER}/*`, files);
}
