// Writes an opaque drawing as a PNG of 256 colours: it looks the same at a third of the size.
import { crc32, deflateSync } from 'node:zlib';

const channels = [16, 8, 0];
const channelOf = (colour, shift) => (colour >> shift) & 255;

/** Measures a group of [colour, pixels] pairs: its widest channel, and what a split there would gain. */
function measure(colours) {
  const spreads = channels.map((shift) => {
    const values = colours.map(([colour]) => channelOf(colour, shift)).sort((a, b) => a - b);
    return { shift, low: values[0], spread: values.at(-1) - values[0] };
  });
  const widest = spreads.sort((a, b) => b.spread - a.spread)[0];
  const pixels = colours.reduce((sum, [, count]) => sum + count, 0);
  return { ...widest, colours, pixels, gain: widest.spread * Math.sqrt(pixels) };
}

function groupColours(counts) {
  const groups = [measure([...counts])];
  while (groups.length < Math.min(256, counts.size)) {
    const { colours, shift, low, spread } = groups.sort((a, b) => a.gain - b.gain).pop();
    const isLow = ([colour]) => channelOf(colour, shift) <= low + spread / 2;
    groups.push(measure(colours.filter(isLow)), measure(colours.filter((each) => !isLow(each))));
  }
  return groups;
}

function mean({ colours, pixels }) {
  return channels.map((shift) => {
    const sum = colours.reduce((total, [colour, count]) => total + channelOf(colour, shift) * count, 0);
    return Math.round(sum / pixels);
  });
}

function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const length = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  const check = Buffer.alloc(4);
  check.writeUInt32BE(crc32(body));
  return Buffer.concat([length, body, check]);
}

/** `rgba` holds four bytes a pixel; the last of them is not looked at. */
export function palettePng(rgba, width, height) {
  const bytes = Buffer.from(rgba);
  const pixels = Array.from({ length: width * height }, (_, i) => bytes.readUIntBE(4 * i, 3));
  const counts = new Map();
  for (const colour of pixels) counts.set(colour, (counts.get(colour) ?? 0) + 1);
  const groups = groupColours(counts);
  const places = new Map(groups.flatMap(({ colours }, place) => colours.map(([colour]) => [colour, place])));

  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 3, 0, 0, 0]);
  header.writeUInt32BE(width);
  header.writeUInt32BE(height, 4);
  // Every row begins with a byte that names its filter: none.
  const rows = Buffer.alloc((width + 1) * height);
  pixels.forEach((colour, i) => rows.writeUInt8(places.get(colour), i + Math.floor(i / width) + 1));
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(groups.flatMap(mean))),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
