import { crc32, deflateSync } from 'node:zlib';

/** A filled polygon on a square of 120: its colour as 0xRRGGBB, then x and y of each corner. */
export type Polygon = [colour: number, ...corners: number[]];

/** Where the middle of a sprite is in one frame, how wide it is, and how solid. */
type Pose = { x: number; y: number; size: number; alpha: number };

/** `pose` is asked for every frame, with the time running from 0 to 1. */
export type Sprite = { picture: string; pose: (time: number) => Pose };

export const STAGE = { width: 750, height: 1334 };
const FRAMES_A_SECOND = 30;
const FRAMES = 90;
const SIDE = 360;

/** The pixels at which a row enters and leaves the polygon, in turn. */
function crossings([, ...corners]: Polygon, y: number): number[] {
  const pixels = corners.map((value) => (value * SIDE) / 120);
  const found: number[] = [];
  for (let to = 0, from = pixels.length - 2; to < pixels.length; from = to, to += 2) {
    const [x1, y1, x2, y2] = [pixels[from]!, pixels[from + 1]!, pixels[to]!, pixels[to + 1]!];
    if (y1 > y !== y2 > y) found.push(Math.round(x1 + ((y - y1) * (x2 - x1)) / (y2 - y1)));
  }
  return found.sort((one, other) => one - other);
}

function pngChunk(type: string, data: Buffer): Buffer {
  const chunk = Buffer.concat([Buffer.alloc(4), Buffer.from(type), data, Buffer.alloc(4)]);
  chunk.writeUInt32BE(data.length);
  chunk.writeUInt32BE(crc32(chunk.subarray(4, -4)), chunk.length - 4);
  return chunk;
}

/** On no ground; later polygons lie on top. */
function png(polygons: Polygon[]): Buffer {
  // Every row begins with a byte that names its filter: none.
  const rowLength = 1 + SIDE * 4;
  const rows = Buffer.alloc(rowLength * SIDE);
  for (const polygon of polygons) {
    const pixel = Buffer.alloc(4);
    pixel.writeUInt32BE(polygon[0] * 256 + 255);
    for (let y = 0; y < SIDE; y += 1) {
      const edges = crossings(polygon, y).map((x) => y * rowLength + 1 + x * 4);
      for (let index = 0; index < edges.length; index += 2) rows.fill(pixel, edges[index], edges[index + 1]);
    }
  }
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 6, 0, 0, 0]);
  header.writeUInt32BE(SIDE);
  header.writeUInt32BE(SIDE, 4);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    pngChunk('IHDR', header),
    pngChunk('IDAT', deflateSync(rows)),
    pngChunk('IEND', Buffer.alloc(0)),
  ]);
}

// The three kinds of protobuf field that the format needs, each with its number.
const varint = (value: number): number[] => (value < 128 ? [value] : [(value & 127) | 128, ...varint(value >> 7)]);

const int = (field: number, value: number) => Buffer.from([field << 3, ...varint(value)]);

function float(field: number, value: number): Buffer {
  const bytes = Buffer.from([(field << 3) | 5, 0, 0, 0, 0]);
  bytes.writeFloatLE(value, 1);
  return bytes;
}

function block(field: number, ...parts: (Buffer | string)[]): Buffer {
  const body = Buffer.concat(parts.map((part) => Buffer.from(part)));
  return Buffer.concat([Buffer.from([(field << 3) | 2, ...varint(body.length)]), body]);
}

function frame({ x, y, size, alpha }: Pose): Buffer {
  const layout = block(2, float(3, SIDE), float(4, SIDE));
  const scale = size / SIDE;
  const transform = block(3, float(1, scale), float(4, scale), float(5, x - size / 2), float(6, y - size / 2));
  return block(2, float(1, alpha), layout, transform);
}

/** An SVGA 2 file of three seconds. */
export function svga(pictures: Record<string, Polygon[]>, sprites: Sprite[]): Uint8Array<ArrayBuffer> {
  const used = new Set(sprites.map(({ picture }) => picture));
  const times = Array.from({ length: FRAMES }, (_, index) => index / (FRAMES - 1));
  const movie = Buffer.concat([
    block(1, '2.0'),
    block(2, float(1, STAGE.width), float(2, STAGE.height), int(3, FRAMES_A_SECOND), int(4, FRAMES)),
    ...[...used].map((key) => block(3, block(1, key), block(2, png(pictures[key]!)))),
    ...sprites.map(({ picture, pose }) => block(4, block(1, picture), ...times.map((time) => frame(pose(time))))),
  ]);
  return new Uint8Array(deflateSync(movie));
}
