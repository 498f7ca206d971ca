/** A moving picture is drawn anew many times a second, and so counts as that many. */
const MOVING = 12;
const isMovingPng = (file: Buffer) => file.includes('\0\0\0\x08acTL');

/** Each kind of picture by its first bytes: the type that a sender names proves nothing. */
const kinds: [start: RegExp, pixels: (file: Buffer) => number][] = [
  [/^\x89PNG/, (file) => file.readUInt32BE(16) * file.readUInt32BE(20) * (isMovingPng(file) ? MOVING : 1)],
  [/^\xff\xd8/, jpeg],
  [/^GIF8/, (file) => gif(file) * MOVING],
  [/^RIFF....WEBPVP8 /s, (file) => (file.readUInt16LE(26) & 0x3fff) * (file.readUInt16LE(28) & 0x3fff)],
  [
    /^RIFF....WEBPVP8L/s,
    (file) => (1 + (file.readUInt16LE(21) & 0x3fff)) * (1 + ((file.readUInt32LE(21) >> 14) & 0x3fff)),
  ],
  [
    /^RIFF....WEBPVP8X/s,
    (file) => (1 + file.readUIntLE(24, 3)) * (1 + file.readUIntLE(27, 3)) * (file.readUInt8(20) & 2 ? MOVING : 1),
  ],
  [/^BM/, (file) => Math.abs(file.readInt32LE(18) * file.readInt32LE(22))],
  [/^....ftyp.{0,60}avis/s, (file) => (avif(file) || Infinity) * MOVING],
  [/^....ftyp.{0,60}avif/s, avif],
];

/** How many pixels a browser will make of a file, as its head tells; 0 where it is no picture. */
export function countPixels(bytes: Uint8Array): number {
  const file = Buffer.from(bytes.buffer, bytes.byteOffset, bytes.length);
  const start = file.toString('latin1', 0, 80);
  const kind = kinds.find(([first]) => first.test(start));
  try {
    return kind ? kind[1](file) : 0;
  } catch {
    // It ends before its size.
    return 0;
  }
}

function jpeg(file: Buffer): number {
  let at = 2;
  for (;;) {
    while (file.readUInt8(at) !== 0xff) at += 1;
    while (file.readUInt8(at) === 0xff) at += 1;
    const marker = file.readUInt8(at);
    const isFrame = marker >= 0xc0 && marker <= 0xcf && ![0xc4, 0xc8, 0xcc].includes(marker);
    if (isFrame) return file.readUInt16BE(at + 4) * file.readUInt16BE(at + 6);
    const isBare = marker < 2 || (marker >= 0xd0 && marker <= 0xd7);
    at += isBare ? 1 : 1 + file.readUInt16BE(at + 1);
  }
}

/** A first frame that is larger than the screen widens it. */
function gif(file: Buffer): number {
  const flags = file.readUInt8(10);
  let at = 13 + (flags & 0x80 ? 6 << (flags & 7) : 0);
  while (file.readUInt8(at) === 0x21) {
    at += 2;
    while (file.readUInt8(at) > 0) at += 1 + file.readUInt8(at);
    at += 1;
  }
  const side = (ofScreen: number, ofFrame: number) =>
    Math.max(file.readUInt16LE(ofScreen), file.readUInt16LE(at + ofFrame));
  return side(6, 5) * side(8, 7);
}

/** It may be put together from tiles, each with a size of its own. */
function avif(file: Buffer): number {
  let most = 0;
  for (let at = file.indexOf('ispe'); at >= 0; at = file.indexOf('ispe', at + 4)) {
    most = Math.max(most, file.readUInt32BE(at + 8) * file.readUInt32BE(at + 12));
  }
  return most;
}
