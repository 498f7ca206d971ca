import { readFile } from 'node:fs/promises';
import { extname, join, normalize, resolve, sep } from 'node:path';

import type { Context, Hono } from 'hono';

import { levelIcon } from '../art/level-icon.ts';
import { avatar, banner, cover, gift, goods, photo } from '../art/pictures.ts';
import { animal, place, svg } from '../art/shapes.ts';
import { tune } from '../art/sounds.ts';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.svg': 'image/svg+xml',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
};

const A_DAY = 'public, max-age=86400';

const pictures: Record<string, (seed: number, title: string) => string> = {
  avatar,
  cover,
  banner,
  gift,
  goods,
  sticker: (seed) => svg(200, 200, place(20, 36, 0.8, animal(seed))),
  photo: (seed) => photo(seed, 600, [400, 600, 800, 900][seed % 4]!),
};

const LONGEST_SOUND = 60;

/** The service makes its pictures and sounds itself: /pictures/cover/12.svg is always the same one. */
export function serveMedia(app: Hono) {
  const drawing = (context: Context, svg: string) =>
    context.body(svg, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': A_DAY });

  app.get('/pictures/:kind/:name', (context) => {
    const draw = pictures[context.req.param('kind')];
    if (!draw) return context.notFound();
    const seed = Number.parseInt(context.req.param('name'), 10) || 0;
    return drawing(context, draw(seed, context.req.query('title') ?? ''));
  });
  app.get('/sounds/:name', (context) => {
    const [seed = 0, seconds = 0] = (context.req.param('name').match(/\d+/g) ?? []).map(Number);
    const sound = tune(seed, Math.min(seconds, LONGEST_SOUND));
    return context.body(sound, 200, { 'Content-Type': 'audio/wav', 'Cache-Control': A_DAY });
  });
  app.get('/static/level_icon/:name', (context) => {
    const level = Number.parseInt(context.req.param('name'), 10);
    return level >= 1 && level <= 80 ? drawing(context, levelIcon(level)) : context.notFound();
  });
}

/** The built browser client; every address that is no file is one of its screens. */
export function serveClient(app: Hono, folder: string) {
  const root = resolve(folder);

  async function file(path: string) {
    const full = join(root, normalize(path));
    if (!full.startsWith(root + sep)) return null;
    return readFile(full).catch(() => null);
  }

  app.get('*', async (context) => {
    const path = decodeURIComponent(context.req.path);
    const found = path === '/' ? null : await file(path);
    if (found) {
      const isHashed = path.startsWith('/_expo/') || path.startsWith('/assets/');
      const cache = isHashed ? `${A_DAY}, immutable` : 'no-cache';
      const type = types[extname(path)] ?? 'application/octet-stream';
      return context.body(new Uint8Array(found), 200, { 'Content-Type': type, 'Cache-Control': cache });
    }
    if (extname(path)) return context.notFound();
    const page = await file('index.html');
    return page ? context.html(page.toString(), 200, { 'Cache-Control': 'no-cache' }) : context.notFound();
  });
}
