import { randomUUID } from 'node:crypto';

import type { Context, Hono } from 'hono';

import { Refusal } from './calls.ts';
import { countPixels } from './picture-size.ts';

/** What a browser shows or plays and never runs; anything else is only handed out as a download. */
const harmless = /^(image\/(png|jpeg|gif|webp|heic|heif|avif|bmp)|(audio|video)\/[\w.-]+)$/;

/**
 * A phone draws as an SVG what begins like one, packed or not; and that may repeat itself a million times. A photo's or
 * video's head may have a length that reads as "<".
 */
const isDrawing = (start: string) =>
  start.startsWith('\x1f\x8b') || /^(?!\0{3}<ftyp)[\0- \xef\xbb\xbf\xfe\xff]*(<|$)/.test(start);

/** A phone's photo has up to 50 million; a small file may hold many more, and stops whoever opens it. */
const MOST_PIXELS = 51_000_000;

type Stored = { bytes: Uint8Array<ArrayBuffer>; type: string };

/** Files are kept until the service ends, and so only up to a sum. */
export function createUploads(mostBytes = 1 << 30) {
  const files = new Map<string, Stored>();
  let held = 0;

  return {
    keep: async (file: File) => {
      const bytes = new Uint8Array(await file.arrayBuffer());
      if (isDrawing(Buffer.from(bytes.subarray(0, 80)).toString('latin1'))) {
        throw new Refusal('图片格式不支持，请选择 JPG 或 PNG 图片重新上传');
      }
      if (countPixels(bytes) > MOST_PIXELS) throw new Refusal('图片尺寸过大，请缩小后重新上传');
      if (held + bytes.length > mostBytes) throw new Refusal('本地服务的上传空间已满，重启后可继续上传');
      held += bytes.length;
      const id = randomUUID();
      const type = file.type.split(';')[0]!.toLowerCase();
      files.set(id, { bytes, type: harmless.test(type) ? type : 'application/octet-stream' });
      return `/uploads/${id}`;
    },

    serve: (app: Hono) =>
      void app.get('/uploads/:id', (context) => {
        const file = files.get(context.req.param('id'));
        return file ? sendInParts(context, file) : context.notFound();
      }),
  };
}

/** A browser winds a video only when its parts can be asked for, and Safari plays nothing else. */
export function sendInParts(context: Context, { bytes, type }: Stored) {
  const headers = { 'Content-Type': type, 'X-Content-Type-Options': 'nosniff', 'Accept-Ranges': 'bytes' };
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(context.req.header('range') ?? '') ?? [];
  const start = Number(from);
  if (!from || start >= bytes.length) return context.body(bytes, 200, headers);
  const end = Math.min(to ? Number(to) : Infinity, bytes.length - 1);
  const range = `bytes ${start}-${end}/${bytes.length}`;
  return context.body(bytes.slice(start, end + 1), 206, { ...headers, 'Content-Range': range });
}
