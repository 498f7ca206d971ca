import { randomUUID } from 'node:crypto';

import type { Context, Hono } from 'hono';

/** What a browser shows or plays and never runs; anything else is only handed out as a download. */
const harmless = /^(image\/(png|jpeg|gif|webp|heic|heif|avif|bmp)|(audio|video)\/[\w.+-]+)$/;

type Stored = { bytes: Uint8Array<ArrayBuffer>; type: string };

export function createUploads() {
  const files = new Map<string, Stored>();

  return {
    keep: async (file: File) => {
      const id = randomUUID();
      const type = file.type.split(';')[0]!.toLowerCase();
      files.set(id, {
        bytes: new Uint8Array(await file.arrayBuffer()),
        type: harmless.test(type) ? type : 'application/octet-stream',
      });
      return `/uploads/${id}`;
    },

    /** A video can only be wound in a browser when its parts can be asked for. */
    serve: (app: Hono) =>
      void app.get('/uploads/:id', (context) => {
        const file = files.get(context.req.param('id'));
        return file ? part(context, file) : context.notFound();
      }),
  };
}

function part(context: Context, { bytes, type }: Stored) {
  const headers = { 'Content-Type': type, 'X-Content-Type-Options': 'nosniff', 'Accept-Ranges': 'bytes' };
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(context.req.header('range') ?? '') ?? [];
  const start = Number(from);
  if (!from || start >= bytes.length) return context.body(bytes, 200, headers);
  const end = Math.min(to ? Number(to) : Infinity, bytes.length - 1);
  const range = `bytes ${start}-${end}/${bytes.length}`;
  return context.body(bytes.slice(start, end + 1), 206, { ...headers, 'Content-Range': range });
}
