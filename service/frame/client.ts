import { readFile } from 'node:fs/promises';
import { extname, join, normalize, resolve, sep } from 'node:path';

import type { Hono } from 'hono';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.wasm': 'application/wasm',
};

/** The built browser client; every address that is no file is one of its screens. `script` runs in the page before it. */
export function serveClient(app: Hono, folder: string, script: string) {
  const root = resolve(folder);

  async function file(path: string) {
    const full = join(root, normalize(path));
    if (!full.startsWith(root + sep)) return null;
    return readFile(full).catch(() => null);
  }

  app.get('*', async (context) => {
    // Framed by another page, or held by the one that opened it, it could be pressed for the user unseen.
    context.header('Content-Security-Policy', "frame-ancestors 'self'");
    context.header('Cross-Origin-Opener-Policy', 'same-origin');
    const path = decodeURIComponent(context.req.path);
    const found = path === '/' ? null : await file(path);
    if (found) {
      const isHashed = path.startsWith('/_expo/') || path.startsWith('/assets/');
      const cache = isHashed ? 'public, max-age=86400, immutable' : 'no-cache';
      const type = types[extname(path)] ?? 'application/octet-stream';
      return context.body(new Uint8Array(found), 200, { 'Content-Type': type, 'Cache-Control': cache });
    }
    if (extname(path)) return context.notFound();
    const page = await file('index.html');
    if (!page) return context.notFound();
    const html = page.toString().replace('</head>', `<script src="${script}"></script></head>`);
    return context.html(html, 200, { 'Cache-Control': 'no-cache' });
  });
}
