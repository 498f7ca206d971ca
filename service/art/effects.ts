import { type Polygon, STAGE, type Sprite, svga } from './svga.ts';

const MIDDLE = { x: STAGE.width / 2, y: STAGE.height / 2 };

/** The corners of a closed line that goes once around a point. */
const around = (x: number, y: number, corners: number, radius: (corner: number) => number) =>
  Array.from({ length: corners }, (_, corner) => {
    const angle = (2 * Math.PI * corner) / corners;
    return [x + radius(corner) * Math.sin(angle), y - radius(corner) * Math.cos(angle)];
  }).flat();

const disc = (colour: number, x: number, y: number, radius: number): Polygon => [
  colour,
  ...around(x, y, 28, () => radius),
];

const pictures: Record<string, Polygon[]> = {
  star: [[0xffc94f, ...around(60, 62, 10, (corner) => (corner % 2 ? 26 : 58))]],
  spark: [[0xb98cff, ...around(60, 60, 8, (corner) => (corner % 2 ? 16 : 58))]],
  diamond: [
    [0x5fd0ff, 30, 16, 90, 16, 114, 46, 60, 110, 6, 46],
    [0xafe8ff, 30, 16, 42, 46, 60, 110, 6, 46],
    [0x45b0f4, 90, 16, 78, 46, 60, 110, 114, 46],
    [0xdcf5ff, 60, 16, 78, 46, 42, 46],
  ],
  rocket: [
    [0xff9a3d, 46, 88, 74, 88, 60, 118],
    [0x7828f5, 60, 36, 104, 92, 60, 86, 16, 92],
    [0xdcd0ff, 60, 2, 72, 18, 80, 38, 84, 62, 84, 88, 36, 88, 36, 62, 40, 38, 48, 18],
    [0xf0335f, 60, 2, 72, 18, 75, 26, 45, 26, 48, 18],
    disc(0x171743, 60, 50, 14),
    disc(0x4da3ff, 60, 50, 10),
  ],
  crown: [
    [0xffc04f, 8, 34, 36, 54, 60, 14, 84, 54, 112, 34, 100, 92, 20, 92],
    [0xf58a35, 20, 96, 100, 96, 100, 110, 20, 110],
    [0xf0335f, 60, 54, 72, 70, 60, 86, 48, 70],
    disc(0xffdf8e, 60, 14, 8),
    disc(0xffdf8e, 9, 34, 7),
    disc(0xffdf8e, 111, 34, 7),
  ],
};

const within = (value: number) => Math.min(1, Math.max(0, value));
const slowing = (time: number) => 1 - (1 - within(time)) ** 3;
const inAndOut = (time: number) => within(Math.min(time, 1 - time) * 7);

/** Small things that fly apart from the middle, one after the other. */
const burst = Array.from({ length: 28 }, (_, index): Sprite => {
  const angle = index * 2.4;
  const reach = 260 + ((index * 53) % 300);
  return {
    picture: index % 2 ? 'star' : 'spark',
    pose: (time) => {
      const own = (time - 0.1 - (index % 7) * 0.05) / 0.6;
      const way = slowing(own) * reach;
      const size = 36 + (index % 4) * 14;
      return {
        x: MIDDLE.x + way * 0.7 * Math.cos(angle),
        y: MIDDLE.y + way * Math.sin(angle),
        size,
        alpha: inAndOut(own),
      };
    },
  };
});

const growing: Sprite['pose'] = (time) => ({
  ...MIDDLE,
  size: 60 + 320 * slowing(time * 4) + 12 * Math.sin(time * 18),
  alpha: inAndOut(time),
});

/** Slow in the middle of the stage, fast at both ends. */
const rising: Sprite['pose'] = (time) => ({
  x: MIDDLE.x + 5 * Math.sin(time * 60),
  y: MIDDLE.y - 760 * (2 * time - 1) ** 3 - 120 * (2 * time - 1),
  size: 400,
  alpha: 1,
});

const sinking: Sprite['pose'] = (time) => ({
  x: MIDDLE.x,
  y: MIDDLE.y * slowing(time * 2.5),
  size: 380,
  alpha: inAndOut(time),
});

const heroes = { diamond: growing, rocket: rising, crown: sinking };

export type EffectName = keyof typeof heroes;

export const effectAddress = (name: EffectName) => `/pictures/effect/${name}.svga`;

const made = new Map<string, Uint8Array<ArrayBuffer>>();

/** The animation of a gift or an entrance, drawn when it is first asked for. */
export function effect(name: string) {
  if (Object.hasOwn(heroes, name) && !made.has(name)) {
    made.set(name, svga(pictures, [...burst, { picture: name, pose: heroes[name as EffectName] }]));
  }
  return made.get(name);
}
