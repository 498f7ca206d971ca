import { animal, controller, escapeText, moods, pick, place, svg, trophy } from './shapes.ts';

const WIDTH = 640;
const HEIGHT = 360;

export const avatar = (seed: number): string => {
  const [ground, , accent] = pick(moods, seed * 5 + 3);
  return svg(
    200,
    200,
    `<rect width="200" height="200" fill="${ground}"/><circle cx="160" cy="36" r="70" fill="${accent}" opacity=".35"/>` +
      place(22, 46, 0.78, animal(seed)),
  );
};

const crowd = (colour: string) =>
  `<path fill="${colour}" d="M0 360V318${Array.from({ length: 16 }, () => 'q20-34 40 0').join('')}V360Z"/>`;

/** What goes on in an esports scene, 640 × 360, over the ground of its mood. */
const scenes: ((seed: number, deep: string, accent: string) => string)[] = [
  (_, deep, accent) =>
    `<path fill="${accent}" opacity=".25" d="M120 0H190L330 300H200ZM520 0H450L310 300H440Z"/>` +
    `<ellipse cx="320" cy="292" rx="190" ry="30" fill="${deep}"/>${place(232, 68, 1.6, trophy)}${crowd('#171743')}`,
  (seed, deep, accent) =>
    `<path fill="${deep}" d="M370 0H640V360H250Z"/>${place(40, 92, 1.25, animal(seed))}${place(350, 92, 1.25, animal(seed + 5))}` +
    `<text x="318" y="212" fill="${accent}" stroke="#171743" stroke-width="12" paint-order="stroke" font-family="Arial,sans-serif" font-style="italic" font-weight="900" font-size="92" text-anchor="middle">VS</text>`,
  (seed, deep, accent) =>
    `<rect y="290" width="640" height="70" fill="${deep}"/><rect x="130" y="48" width="380" height="220" rx="18" fill="#171743"/>` +
    `<rect x="146" y="64" width="348" height="188" rx="8" fill="${accent}"/><path fill="${deep}" opacity=".7" d="M146 252V190L220 130L290 196L370 110L494 214V252Z"/>` +
    `<path fill="#171743" d="M290 268H350L362 300H278Z"/>${place(60, 208, 0.72, animal(seed))}` +
    `<g fill="#7828F5">${place(440, 262, 0.62, controller)}</g>`,
  (seed, deep, accent) =>
    `<circle cx="470" cy="110" r="62" fill="${accent}"/><path fill="${deep}" opacity=".55" d="M0 250L130 120L240 226L360 90L520 250L640 170V360H0Z"/>` +
    `<path fill="${deep}" d="M0 300Q160 240 330 292T640 270V360H0Z"/>${place(210, 120, 1.05, animal(seed))}`,
];

const scene = (seed: number) => {
  const [ground, deep, accent] = pick(moods, seed);
  return `<rect width="640" height="360" fill="${ground}"/>${pick(scenes, seed)(seed, deep, accent)}`;
};

/** A scene, 16:9, with its title at the foot. */
export const cover = (seed: number, title = ''): string =>
  svg(
    WIDTH,
    HEIGHT,
    scene(seed) +
      (title &&
        '<rect y="286" width="640" height="74" fill="#171743" opacity=".72"/>' +
          `<text x="28" y="335" fill="#FFF" font-family="sans-serif" font-weight="700" font-size="32">${escapeText(title)}</text>`),
  );

const confetti = Array.from({ length: 24 }, (_, index) => {
  const [x, y] = [(index * 83) % 400, 60 + ((index * 47) % 210)];
  const colour = pick(['#FFC94F', '#FF7FAE', '#8FE3FF', '#FFF'], index);
  return `<rect x="${x}" y="${y}" width="8" height="13" rx="2" fill="${colour}" transform="rotate(${index * 40} ${x} ${y})"/>`;
}).join('');

/** All that matters stands in the middle third: banners are cut to many shapes. */
export const banner = (seed: number, title: string): string => {
  const [ground, deep, accent] = pick(moods, seed);
  const size = Math.min(46, 370 / Math.max(1, title.length));
  const friend = seed % 2 ? place(396, 100, 1, animal(seed)) : place(430, 96, 1.32, trophy);
  return svg(
    WIDTH,
    HEIGHT,
    `<rect width="640" height="360" fill="${ground}"/><path fill="${deep}" d="M400 0H640V360H300Q440 200 400 0Z"/>` +
      `<circle cx="502" cy="184" r="118" fill="${accent}" opacity=".3"/>${friend}` +
      (title
        ? `<text x="36" y="186" fill="#FFF" font-family="sans-serif" font-weight="800" font-size="${size.toFixed(1)}">${escapeText(title)}</text>` +
          `<rect x="36" y="212" width="72" height="9" rx="4.500" fill="${accent}"/>`
        : `<g opacity=".55">${confetti}</g><g fill="${deep}" transform="rotate(-12 190 150)">${place(80, 76, 1.1, controller)}</g>`),
  );
};

/** Snapshots that people post: a hill at dusk, a city at night, a desk, a friend. Each fills any shape. */
const snapshots: ((seed: number, deep: string, accent: string) => string)[] = [
  (seed, deep, accent) =>
    `<circle cx="${90 + (seed % 5) * 50}" cy="196" r="42" fill="${accent}"/><path fill="${deep}" opacity=".5" d="M0 270L110 150L200 250L290 170L400 280V400H0Z"/>` +
    `<path fill="${deep}" d="M0 320Q120 250 230 310T400 290V400H0Z"/>`,
  (seed, deep, accent) =>
    [0, 1, 2, 3, 4, 5]
      .map((index) => {
        const top = 110 + ((seed * 37 + index * 71) % 130);
        return (
          `<rect x="${index * 68 - 4}" y="${top}" width="62" height="300" fill="${deep}"/>` +
          `<path stroke="${accent}" stroke-width="9" stroke-dasharray="9 15" d="M${index * 68 + 14} ${top + 16}V400M${index * 68 + 40} ${top + 16}V400"/>`
        );
      })
      .join('') + `<circle cx="320" cy="64" r="26" fill="${accent}"/>`,
  (_, deep, accent) =>
    `<rect y="300" width="400" height="100" fill="${deep}"/><rect x="70" y="110" width="260" height="160" rx="12" fill="#171743"/>` +
    `<rect x="82" y="122" width="236" height="136" fill="${accent}"/><path fill="#171743" d="M180 270H220L230 304H170Z"/><g fill="#171743">${place(150, 170, 0.5, controller)}</g>` +
    '<rect x="96" y="318" width="170" height="34" rx="8" fill="#FFF" opacity=".85"/><rect x="290" y="314" width="30" height="42" rx="15" fill="#FFF"/>',
  (seed, deep, accent) =>
    `<circle cx="200" cy="210" r="150" fill="${accent}" opacity=".4"/><rect y="340" width="400" height="60" fill="${deep}"/>${place(70, 96, 1.3, animal(seed))}`,
];

const heads = (y: number, colour: string) =>
  `<path fill="${colour}" d="M0 400V${y}${Array.from({ length: 8 }, () => 'q25-44 50 0').join('')}V400Z"/>`;

/** What visitors of a tournament bring home: the stage, a team at work, the cup, the stands, everybody together. */
const eventSnapshots: typeof snapshots = [
  (seed, deep, accent) =>
    `<path fill="${accent}" opacity=".3" d="M90 0H150L260 330H130ZM310 0H250L140 330H270Z"/><rect x="96" y="150" width="208" height="118" rx="8" fill="#171743"/>` +
    `<rect x="104" y="158" width="192" height="102" rx="4" fill="${deep}"/>${place(112, 172, 0.42, animal(seed))}${place(204, 172, 0.42, animal(seed + 5))}` +
    `<text x="200" y="222" fill="${accent}" font-family="Arial,sans-serif" stroke="#171743" stroke-width="7" paint-order="stroke" font-style="italic" font-weight="900" font-size="34" text-anchor="middle">VS</text>` +
    `<path fill="${deep}" d="M60 286H340L380 330H20Z"/>${heads(352, '#171743')}`,
  (seed, deep, accent) =>
    `<path fill="${accent}" opacity=".25" d="M0 150H400V170H0Z"/>` +
    [0, 1, 2]
      .map((index) => {
        const x = 26 + index * 122;
        return (
          place(x, 178, 0.54, animal(seed + index * 4)) +
          `<rect x="${x + 6}" y="268" width="94" height="58" rx="7" fill="#171743"/><rect x="${x + 42}" y="286" width="22" height="22" rx="11" fill="${accent}"/>`
        );
      })
      .join('') +
    `<rect y="326" width="400" height="74" fill="${deep}"/>`,
  (seed, deep, accent) =>
    `<circle cx="200" cy="236" r="150" fill="${accent}" opacity=".3"/>${confetti}${place(146, 132, 0.98, trophy)}${place(120, 226, 0.8, animal(seed))}` +
    `<rect y="372" width="400" height="28" fill="${deep}"/>`,
  (seed, deep, accent) =>
    `<rect x="60" y="146" width="280" height="136" rx="10" fill="${accent}"/><path fill="${deep}" opacity=".6" d="M60 270L140 190L196 246L262 172L340 250V282H60Z"/>` +
    `${heads(322, deep)}<path stroke="${accent}" stroke-width="8" stroke-linecap="round" d="M70 316L${58 + (seed % 3) * 8} 268M176 312L184 262M292 316L${300 - (seed % 3) * 8} 266"/>${heads(364, '#171743')}`,
  (seed, deep, accent) =>
    `<path fill="${deep}" d="M0 190L400 150V400H0Z"/><path fill="${accent}" d="M0 182L400 142V152L0 192Z"/>` +
    [0, 1, 2, 3]
      .map((index) => place(40 + index * 76, 196 + (index % 2) * 16, 0.46, animal(seed + index * 3)))
      .join('') +
    [0, 1, 2].map((index) => place(62 + index * 88, 278, 0.6, animal(seed + 13 + index * 5))).join(''),
];
const FIRST_OF_EVENTS = 100;

/** Those from 100 on were taken at tournaments. */
export const photo = (seed: number, width: number, height: number): string => {
  const [ground, deep, accent] = pick(moods, seed * 3 + 2);
  const subjects = seed < FIRST_OF_EVENTS ? snapshots : eventSnapshots;
  return svg(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="${ground}"/>` +
      `<svg width="${width}" height="${height}" viewBox="0 0 400 400" preserveAspectRatio="xMidYMax slice">${pick(subjects, seed)(seed, deep, accent)}</svg>`,
  );
};

/** 120 × 120, on no ground. */
const gifts = [
  '<path fill="#25A58A" d="M56 56H64V114H56ZM60 92Q82 72 96 82Q86 102 60 100Z"/><path fill="#F0335F" d="M60 6C86 4 96 26 88 44C82 60 70 66 60 66S38 60 32 44C24 26 34 4 60 6Z"/><path fill="none" stroke="#FFB3C7" stroke-width="5" stroke-linecap="round" d="M46 30Q60 14 74 30T60 48T52 34"/>',
  '<path fill="#F03E9A" d="M60 108C20 82 6 62 6 38C6 18 20 8 34 8C46 8 56 14 60 24C64 14 74 8 86 8C100 8 114 18 114 38C114 62 100 82 60 108Z"/><path fill="none" stroke="#FFF" stroke-width="7" stroke-linecap="round" opacity=".8" d="M22 40Q22 26 34 23"/>',
  '<path fill="#FF9A3D" d="M46 88H74L60 118Z"/><path fill="#7828F5" d="M36 62L16 92L40 88ZM84 62L104 92L80 88Z"/><path fill="#F1EDFF" d="M60 4Q88 30 84 88H36Q32 30 60 4Z"/><circle cx="60" cy="48" r="13" fill="#4DA3FF" stroke="#171743" stroke-width="5"/>',
  '<path fill="#FFC04F" stroke="#FFC04F" stroke-width="8" stroke-linejoin="round" d="M12 36L36 54L60 16L84 54L108 36L98 90H22Z"/><rect x="18" y="96" width="84" height="14" rx="7" fill="#F58A35"/><path fill="#F0335F" d="M60 54L72 70L60 86L48 70Z"/>',
  '<path fill="#5FD0FF" d="M30 16H90L114 46L60 110L6 46Z"/><path fill="#FFF" opacity=".5" d="M30 16L42 46L60 110L6 46Z"/><path fill="#2C90E8" opacity=".5" d="M90 16L78 46L60 110L114 46Z"/>',
  '<rect x="14" y="60" width="92" height="50" rx="10" fill="#FF9EC2"/><path fill="#FFF" d="M14 68Q14 48 34 48H86Q106 48 106 68Q98 84 90 70Q82 88 74 70Q66 84 58 70Q50 88 42 70Q34 84 28 70Q20 82 14 68Z"/><path stroke="#7828F5" stroke-width="8" stroke-linecap="round" d="M60 44V28"/><path fill="#FFB23E" d="M60 4Q70 16 60 24Q50 16 60 4Z"/>',
  place(10, 0, 0.92, trophy),
  '<path fill="#FFC94F" stroke="#FFC94F" stroke-width="10" stroke-linejoin="round" d="M60 12L74 44L108 47L82 70L90 104L60 86L30 104L38 70L12 47L46 44Z"/><path fill="none" stroke="#171743" stroke-width="5" stroke-linecap="round" d="M50 56V60M70 56V60M53 70Q60 76 67 70"/>',
  '<path stroke="#7828F5" stroke-width="7" stroke-linecap="round" d="M62 40L72 6"/><path fill="#E8B887" d="M28 36H92L84 106Q83 114 75 114H45Q37 114 36 106Z"/><rect x="22" y="28" width="76" height="12" rx="6" fill="#FF9EC2"/><path stroke="#5A3520" stroke-width="9" stroke-linecap="round" d="M48 102h0M60 104h0M72 102h0M53 91h0M67 91h0"/>',
  '<path stroke="#D6C8FF" stroke-width="8" stroke-linecap="round" d="M60 70V114"/><circle cx="60" cy="44" r="38" fill="#FF7FAE"/><path fill="none" stroke="#FFF" stroke-width="7" stroke-linecap="round" d="M60 44a6 6 0 0 1 12 0a13 13 0 0 1-26 0a20 20 0 0 1 40 0"/>',
  `<g fill="#7828F5">${place(2, 22, 0.58, controller)}</g>`,
  '<path fill="none" stroke="#A8B1CC" stroke-width="3" d="M40 72Q50 96 60 116Q72 96 82 66"/><ellipse cx="80" cy="38" rx="27" ry="32" fill="#5FD0FF"/><ellipse cx="40" cy="42" rx="28" ry="33" fill="#F03E9A"/><path fill="none" stroke="#FFF" stroke-width="5" stroke-linecap="round" d="M24 38Q26 24 36 21"/>',
  '<path fill="#E8A95B" d="M34 58H86L60 118Z"/><circle cx="44" cy="50" r="18" fill="#8FE3C8"/><circle cx="76" cy="50" r="18" fill="#FFDF8E"/><circle cx="60" cy="28" r="21" fill="#FF9EC2"/>',
  '<path stroke="#F1DFC4" stroke-width="13" stroke-linecap="round" d="M60 60L22 98M22 98L12 96M22 98L24 108"/><path fill="#D9782D" d="M40 62Q44 14 82 8Q116 10 112 42Q104 78 58 80Z"/><path fill="none" stroke="#FFC988" stroke-width="6" stroke-linecap="round" d="M64 34Q72 22 86 22"/>',
  '<path stroke="#25A58A" stroke-width="6" stroke-linecap="round" d="M60 56Q62 96 76 114"/><path stroke="#3CCB8F" stroke-width="44" stroke-linecap="round" d="M40 34h0M80 34h0M40 72h0M80 72h0"/><path stroke="#B4EEDD" stroke-width="4" stroke-linecap="round" d="M42 36L78 70M78 36L42 70"/>',
  '<rect x="18" y="52" width="84" height="60" rx="8" fill="#A75AFF"/><rect x="12" y="36" width="96" height="22" rx="7" fill="#7828F5"/><path fill="#FFC94F" d="M52 36H68V112H52ZM60 36Q22 34 32 12Q50 4 60 36Q70 4 88 12Q98 34 60 36Z"/>',
  '<circle cx="60" cy="78" r="30" fill="none" stroke="#FFC04F" stroke-width="12"/><path fill="#5FD0FF" d="M46 8H74L86 24L60 50L34 24Z"/><path fill="#FFF" opacity=".5" d="M46 8L52 24L60 50L34 24Z"/>',
  '<path fill="#FFC94F" d="M70 10A50 50 0 1 0 108 78A40 40 0 0 1 70 10Z"/><path fill="#A75AFF" d="M92 22L96 34L108 38L96 42L92 54L88 42L76 38L88 34Z"/>',
  '<path fill="#F0335F" d="M4 82Q4 64 24 60L40 38H78L96 60Q116 62 116 82V88H4Z"/><path fill="#DCF5FF" d="M44 45H74L86 60H33Z"/><path stroke="#171743" stroke-width="26" stroke-linecap="round" d="M32 88h0M90 88h0"/><path stroke="#FFF" stroke-width="10" stroke-linecap="round" d="M32 88h0M90 88h0"/>',
  '<path fill="#D6C8FF" d="M12 54H36V70H46V40H74V70H84V54H108V112H12Z"/><path fill="#7828F5" d="M8 54L24 26L40 54ZM80 54L96 26L112 54ZM41 40L60 4L79 40ZM49 112V96a11 11 0 0 1 22 0V112Z"/>',
] as const;

export const gift = (seed: number): string => svg(120, 120, pick(gifts, seed));

/** A card with an arrow up to a line: it pins a post. */
export const topCard = (): string =>
  svg(
    120,
    120,
    '<rect x="26" y="14" width="72" height="92" rx="12" fill="#FFC857" transform="rotate(9 60 60)"/>' +
      '<rect x="22" y="14" width="72" height="92" rx="12" fill="#8E4DFF"/>' +
      '<path fill="none" stroke="#FFF" stroke-width="7" stroke-linecap="round" stroke-linejoin="round" d="M40 36H76M58 86V52M43 66L58 51L73 66"/>',
  );
