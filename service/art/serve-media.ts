import type { Context, Hono } from 'hono';

import { crest } from './crest.ts';
import { effect } from './effects.ts';
import { goods } from './goods.ts';
import { levelIcon } from './level-icon.ts';
import { frame, pendant } from './outfits.ts';
import { avatar, banner, cover, gift, photo, topCard } from './pictures.ts';
import { backdrop, bossSeat } from './rooms.ts';
import { animal, place, svg } from './shapes.ts';
import { tune } from './sounds.ts';

const A_DAY = 'public, max-age=86400';

const pictures: Record<string, (seed: number, title: string) => string> = {
  avatar,
  backdrop,
  cover,
  crest,
  banner,
  gift,
  goods,
  frame,
  pendant,
  'top-card': topCard,
  sticker: (seed) => svg(200, 200, place(20, 36, 0.8, animal(seed))),
  photo: (seed) => photo(seed, 600, [400, 600, 800, 900][seed % 4]!),
};

const LONGEST_SOUND = 60;

type SendInParts = (context: Context, file: { bytes: Uint8Array<ArrayBuffer>; type: string }) => Response;

/** The service makes its pictures and sounds itself: /pictures/cover/12.svg is always the same one. */
export function serveMedia(app: Hono, sendInParts: SendInParts) {
  const drawing = (context: Context, svg: string) =>
    context.body(svg, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': A_DAY });

  app.get('/pictures/effect/:name', (context) => {
    const file = effect(context.req.param('name').replace(/\.svga$/, ''));
    if (!file) return context.notFound();
    // Unlike a picture it is read by a script, which may come from another origin.
    const headers = { 'Content-Type': 'application/octet-stream', 'Access-Control-Allow-Origin': '*' };
    return context.body(file, 200, { ...headers, 'Cache-Control': A_DAY });
  });
  app.get('/pictures/:kind/:name', (context) => {
    const draw = pictures[context.req.param('kind')];
    if (!draw) return context.notFound();
    const seed = Number.parseInt(context.req.param('name'), 10) || 0;
    return drawing(context, draw(seed, context.req.query('title') ?? ''));
  });
  app.get('/sounds/:name', (context) => {
    const [seed = 0, seconds = 0] = (context.req.param('name').match(/\d+/g) ?? []).map(Number);
    context.header('Cache-Control', A_DAY);
    return sendInParts(context, { bytes: tune(seed, Math.min(seconds, LONGEST_SOUND)), type: 'audio/wav' });
  });
  app.get('/static/yuliao/bg/1.jpg', (context) => drawing(context, backdrop(0)));
  app.get('/static/yuliao/laobanwei.png', (context) => drawing(context, bossSeat));
  app.get('/static/level_icon/:name', (context) => {
    const level = Number.parseInt(context.req.param('name'), 10);
    return level >= 1 && level <= 80 ? drawing(context, levelIcon(level)) : context.notFound();
  });
}
