import { writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';

type Modules = { size: number; get: (row: number, column: number) => number };
const qrcode: { create: (text: string) => { modules: Modules } } = createRequire(import.meta.url)('qrcode');

const [WIDTH, HEIGHT, MODULE] = [640, 480, 10];

/** Chromium's switches for a camera that films this file. It is read anew at each opening. */
export const cameraArguments = (film: string) => [
  '--use-fake-device-for-media-stream',
  '--use-fake-ui-for-media-stream',
  `--use-file-for-fake-video-capture=${film}`,
];

/** Writes a film of one frame: the text as a QR code, black on white. */
export async function holdBeforeCamera(film: string, text: string) {
  const { modules } = qrcode.create(text);
  const brightness = Buffer.alloc(WIDTH * HEIGHT, 235);
  const [left, top] = [WIDTH, HEIGHT].map((side) => (side - modules.size * MODULE) / 2) as [number, number];
  for (let y = 0; y < modules.size * MODULE; y++)
    for (let x = 0; x < modules.size * MODULE; x++)
      if (modules.get(Math.floor(y / MODULE), Math.floor(x / MODULE))) brightness[(top + y) * WIDTH + left + x] = 16;
  const head = `YUV4MPEG2 W${WIDTH} H${HEIGHT} F15:1 Ip A1:1 C420\nFRAME\n`;
  await writeFile(film, Buffer.concat([Buffer.from(head), brightness, Buffer.alloc((WIDTH * HEIGHT) / 2, 128)]));
}
