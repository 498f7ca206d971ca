import { controller, moods, pick, place, svg, trophy } from './shapes.ts';

/** 120 × 120, in the colour of the caller. */
const emblems = [
  ['闪电', '<path d="M72 4L20 68H54L44 116L100 48H64Z"/>'],
  [
    '烈焰',
    '<path d="M62 4C66 34 102 46 100 80C98 104 80 116 60 116S20 102 20 78C20 62 30 54 36 42C40 52 44 56 48 58C46 36 50 18 62 4Z"/>' +
      '<path fill="#FF7A45" d="M60 66C64 80 78 84 76 98Q74 110 60 110T44 98C44 86 56 80 60 66Z"/>',
  ],
  ['王冠', '<path d="M6 30L36 54L60 14L84 54L114 30L100 88H20Z"/><rect x="20" y="94" width="80" height="12" rx="6"/>'],
  [
    '灵狐',
    '<path d="M12 8L46 36H74L108 8L112 66L60 114L8 66Z"/><path fill="#171743" d="M28 58L52 68L42 76ZM92 58L68 68L78 76ZM51 94H69L60 105Z"/>',
  ],
  [
    '新月',
    '<path d="M62 8A52 52 0 1 0 112 74A42 42 0 0 1 62 8Z"/><path d="M92 16L97 29L110 34L97 39L92 52L87 39L74 34L87 29Z"/>',
  ],
  [
    '双刃',
    [45, -45]
      .map((turn) => `<path transform="rotate(${turn} 60 60)" d="M60-8L70 8V84H82V93H65V122H55V93H38V84H50V8Z"/>`)
      .join(''),
  ],
  [
    '雪峰',
    '<path d="M2 100L46 18L72 66L86 44L118 100Z"/><path fill="#FFF" d="M46 18L63 50L53 45L45 56L39 45L29 50Z"/>',
  ],
  ['飞翼', '<path d="M60 44L0 20L10 46L40 58L16 58L28 78L48 80L60 108L72 80L92 78L104 58L80 58L110 46L120 20Z"/>'],
  ['星辰', '<path d="M60 4L76 42L117 45L86 72L95 112L60 91L25 112L34 72L3 45L44 42Z"/>'],
  [
    '准星',
    '<path fill-rule="evenodd" d="M60 14A46 46 0 1 0 60 106A46 46 0 1 0 60 14M60 25A35 35 0 1 0 60 95A35 35 0 1 0 60 25"/>' +
      '<path d="M55 2H65V40H55ZM55 80H65V118H55ZM2 55H40V65H2ZM80 55H118V65H80Z"/><circle cx="60" cy="60" r="8"/>',
  ],
  ['手柄', `<g fill="#171743">${place(0, 24, 0.6, controller)}</g>`],
  ['冠军', place(8, 2, 0.94, trophy)],
] as const;

export const crestTitles = emblems.map(([title]) => title);

/** A team's logo: all that matters lies within the circle that it is often cut to. */
export function crest(seed: number): string {
  const [ground, deep, accent] = pick(moods, seed);
  return svg(
    200,
    200,
    `<rect width="200" height="200" fill="${ground}"/><path fill="${deep}" d="M200 0V200H0Z" opacity=".55"/>` +
      `<g fill="${accent}">${place(40, 40, 1, pick(emblems, seed)[1])}</g>`,
  );
}
