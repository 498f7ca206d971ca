import assert from 'node:assert/strict';
import { test } from 'node:test';

import { createUploads } from './uploads.ts';

const file = (content: string) => new File([Buffer.from(content.padEnd(100, '\0'), 'latin1')], 'file');

test('a picture too large to be drawn is refused, whatever it calls itself', async () => {
  const { keep } = createUploads();
  // 14,000, as the formats write it.
  const [big, little] = ['\x36\xb0', '\xb0\x36'];
  for (const [kind, head] of Object.entries({
    png: `\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0${big}\0\0${big}`,
    'jpeg with a thumbnail': `\xff\xd8\xff\xe1\0\x08\xff\xc0\0\x11\x08\0\xff\xff\xc2\0\x11\x08${big}${big}`,
    'gif whose first frame is larger': `GIF89a\x01\0\x01\0\x80\0\0\0\0\0\0\0\0!\xfe\x01a\0,\0\0\0\0${little}${little}`,
    webp: `RIFF\0\0\0\0WEBPVP8 \0\0\0\0\0\0\0\x9d\x01\x2a${little}${little}`,
    'webp without loss': 'RIFF\0\0\0\0WEBPVP8L\0\0\0\0/\xaf\xf6\xab\x0d',
    'webp with extras': 'RIFF\0\0\0\0WEBPVP8X\0\0\0\0\0\0\0\0\xaf\x36\0\xaf\x36\0',
    'moving png': `\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x0b\xb8\0\0\x0b\xb8${'\0'.repeat(9)}\0\0\0\x08acTL`,
    'moving webp': 'RIFF\0\0\0\0WEBPVP8X\0\0\0\0\x02\0\0\0\xb8\x0b\0\xb8\x0b\0',
    bmp: `BM${'\0'.repeat(12)}\x28\0\0\0${little}\0\0${little}\0\0`,
    avif: `\0\0\0\x18ftypmif1\0\0\0\0avifmiaf\0\0\0\x14ispe\0\0\0\0\0\0${big}\0\0${big}`,
  })) {
    await assert.rejects(keep(file(head)), /尺寸过大/, kind);
  }
  const photoOf50Million = '\x89PNG\r\n\x1a\n\0\0\0\rIHDR\0\0\x20\0\0\0\x18\0';
  await keep(file(photoOf50Million));
  await keep(new File(['\x89PNG'], 'cut off'));
});

test('no drawing is taken, whatever it calls itself: a phone would draw it', async () => {
  const { keep } = createUploads();
  for (const start of [
    '<svg>',
    '<ftyp><svg>',
    '\x01<svg>',
    '\xef\xbb\xbf\n<?xml',
    '\xff\xfe<\0s\0',
    ' '.repeat(90),
    '\x1f\x8b\x08',
  ])
    await assert.rejects(keep(new File([Buffer.from(start, 'latin1')], 'a.png', { type: 'image/png' })), /格式不支持/);
  await keep(file('\0\0\0<ftypheic'));
});

test('all files together have a limit', async () => {
  const { keep } = createUploads(250);
  await Promise.all([keep(file('a')), keep(file('b'))]);
  await assert.rejects(keep(file('c')), /已满/);
});
