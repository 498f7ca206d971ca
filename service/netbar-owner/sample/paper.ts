import { crc32, deflateSync } from 'node:zlib';

import type { PaperKind } from '../papers.ts';

const WIDTH = 240;
const HEIGHT = 320;

const [SHEET, INK, FAINT, RED] = [0, 1, 2, 3];
const PALETTE = Buffer.from('fffdf5' + '3a3a48' + 'c4c2cc' + 'd2382f', 'hex');

/** A sheet with a title, lines of text and a seal; a licence has a frame. */
function colourAt(kind: PaperKind, x: number, y: number) {
  const fromSeal = Math.hypot(x - 170, y - 256);
  const fromEdge = Math.min(x, y, WIDTH - 1 - x, HEIGHT - 1 - y);
  if (fromSeal < 7 || Math.abs(fromSeal - 30) < 1.5) return RED;
  if (kind === 'license' && fromEdge >= 8 && fromEdge < 11) return RED;
  if (y >= 38 && y < 52 && x >= 76 && x < 164) return INK;
  const isText = y >= 80 && y < 220 && y % 20 < 5 && x >= 30 && x < 210 - ((Math.floor(y / 20) * 37) % 60);
  return isText ? FAINT : SHEET;
}

function chunk(name: string, data: Buffer) {
  const bytes = Buffer.concat([Buffer.alloc(4), Buffer.from(name), data, Buffer.alloc(4)]);
  bytes.writeUInt32BE(data.length);
  bytes.writeUInt32BE(crc32(bytes.subarray(4, -4)), bytes.length - 4);
  return bytes;
}

/** As a PNG: the client takes no drawn vector picture for a paper. */
export function drawPaper(kind: PaperKind) {
  // Eight bits a point, from a palette.
  const head = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 3, 0, 0, 0]);
  head.writeUInt32BE(WIDTH);
  head.writeUInt32BE(HEIGHT, 4);
  // Each row begins with its filter, 0 for none.
  const rows = Buffer.alloc((WIDTH + 1) * HEIGHT);
  for (let y = 0; y < HEIGHT; y += 1) {
    for (let x = 0; x < WIDTH; x += 1) rows[y * (WIDTH + 1) + 1 + x] = colourAt(kind, x, y);
  }
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', head),
    chunk('PLTE', PALETTE),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
