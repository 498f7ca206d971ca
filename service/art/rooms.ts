import { pick, svg } from './shapes.ts';

const stars = Array.from({ length: 60 }, (_, index) => {
  const [x, y] = [(index * 149) % 390, (index * index * 37) % 640];
  return `<circle cx="${x}" cy="${y}" r="${0.6 + (index % 3) * 0.5}" fill="#FFF" opacity="${0.25 + (index % 4) * 0.15}"/>`;
}).join('');

const bars = (step: number, draw: (x: number, height: number) => string) =>
  Array.from({ length: 390 / step }, (_, index) => draw(index * step, 70 + ((index * 67) % 170))).join('');

/** Sky, horizon, and what stands before them. Dark and quiet: a room writes all over it. */
const nights: [sky: string, horizon: string, scenery: string][] = [
  [
    '#0B1040',
    '#4A2A9C',
    '<circle cx="290" cy="520" r="64" fill="#B9A4FF" opacity=".5"/><ellipse cx="290" cy="520" rx="112" ry="20" fill="none" stroke="#E2D8FF" stroke-width="5" opacity=".4" transform="rotate(-18 290 520)"/>',
  ],
  [
    '#140B38',
    '#A12C7C',
    bars(30, (x, height) => `<rect x="${x}" y="${700 - height}" width="27" height="400" fill="#160B33"/>`),
  ],
  [
    '#04182E',
    '#0F6E78',
    '<path fill="#4DF0C0" opacity=".2" d="M0 420Q110 260 220 370T390 290V400Q300 520 200 450T0 520Z"/><path fill="#04202F" d="M0 640L90 520L170 610L270 490L390 630V844H0Z"/>',
  ],
  [
    '#07123A',
    '#1F56B8',
    '<circle cx="110" cy="480" r="52" fill="#FFF1C2" opacity=".6"/><path fill="#0A1F5C" d="M0 570Q65 545 130 570T260 570T390 570V844H0Z"/>',
  ],
  [
    '#1C0F33',
    '#C0562F',
    '<circle cx="200" cy="570" r="84" fill="#FFC266" opacity=".5"/><path fill="#2A1233" d="M0 600Q110 520 220 590T390 560V844H0Z"/>',
  ],
  [
    '#0A0A26',
    '#5A1FC4',
    bars(
      26,
      (x, height) =>
        `<rect x="${x + 7}" y="${540 - height / 2}" width="12" height="${height}" rx="6" fill="#8FE3FF" opacity=".25"/>`,
    ),
  ],
];

/** What hangs behind a voice room, as tall as a phone. */
export function backdrop(seed: number): string {
  const [sky, horizon, scenery] = pick(nights, seed);
  const ground = `<linearGradient id="g" x2="0" y2="1"><stop stop-color="${sky}"/><stop offset=".72" stop-color="${horizon}"/><stop offset="1" stop-color="${sky}"/></linearGradient>`;
  return svg(390, 844, `${ground}<rect width="390" height="844" fill="url(#g)"/>${stars}${scenery}`);
}

/** An armchair under a crown. */
export const bossSeat = svg(
  120,
  120,
  '<path fill="#FFD46B" d="M44 34L41 16L52 24L60 12L68 24L79 16L76 34Z"/><rect x="34" y="39" width="52" height="44" rx="13" fill="#F5A93B"/>' +
    '<path fill="#FFD46B" d="M20 66a9 9 0 0 1 18 0V76H82V66a9 9 0 0 1 18 0V86Q100 97 89 97H31Q20 97 20 86Z"/>' +
    '<path stroke="#F5A93B" stroke-width="7" stroke-linecap="round" d="M35 100V104M85 100V104"/>',
);
