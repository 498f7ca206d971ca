import { escapeText, moods, pick, place, svg } from './shapes.ts';

/**
 * A frame is 200 × 200. Clients lay it over an avatar of radius 85 to 88, so the ring covers both, and what
 * stands out of it keeps to the corners.
 */
const ring = (...colours: string[]) =>
  '<linearGradient id="ring" x2="1" y2="1">' +
  colours.map((colour, index) => `<stop offset="${index / (colours.length - 1)}" stop-color="${colour}"/>`).join('') +
  '</linearGradient><circle cx="100" cy="100" r="88" fill="none" stroke="url(#ring)" stroke-width="12"/>' +
  '<circle cx="100" cy="100" r="83" fill="none" stroke="#FFF" stroke-width="2" opacity=".7"/>';

const mirrored = (half: string) => `${half}<g transform="matrix(-1 0 0 1 200 0)">${half}</g>`;

/** Copies of a shape drawn around 0, 0, set on the ring at these degrees from the top. */
const around = (degrees: number[], shape: string) =>
  degrees.map((turn) => `<g transform="rotate(${turn} 100 100) translate(100 12)">${shape}</g>`).join('');

const sparkle = (colour: string) => `<path fill="${colour}" d="M0-12Q2-2 12 0Q2 2 0 12Q-2 2-12 0Q-2-2 0-12Z"/>`;

const blossom =
  '<path stroke="#FFD3E4" stroke-width="13" stroke-linecap="round" d="M0-8h0M8-2h0M5 7h0M-5 7h0M-8-2h0"/><circle r="4.500" fill="#F0478E"/>';

const gem = (colour: string) =>
  `<path fill="${colour}" stroke="#FFF" stroke-width="2.500" stroke-linejoin="round" d="M100 170L115 184L100 198L85 184Z"/>`;

const frames = [
  // Stars and a moon.
  ring('#8FE3FF', '#7C5CFF', '#F08BFF') +
    '<path fill="#FFD966" stroke="#FFF3C4" stroke-width="2" d="M166 6A27 27 0 1 0 195 42A22 22 0 0 1 166 6Z"/>' +
    place(32, 164, 1.9, sparkle('#FFD966')) +
    around([15, 80, 200, 255, 310], sparkle('#FFF')),
  // A cat's ears and bell.
  mirrored(
    '<path fill="#FF8FBF" stroke="#FF8FBF" stroke-width="8" stroke-linejoin="round" d="M22 56L17 7L66 17Z"/><path fill="#FFE6F0" d="M27 42L24 15L52 20Z"/>',
  ) +
    ring('#FF8FBF', '#FFC3DD', '#FF6FAB') +
    mirrored(
      '<path fill="#F0335F" stroke="#F0335F" stroke-width="6" stroke-linejoin="round" d="M100 184L74 171V195Z"/>',
    ) +
    '<circle cx="100" cy="185" r="13" fill="#FFD45C"/><path stroke="#B9770B" stroke-width="3" stroke-linecap="round" d="M90 183H110M100 189V195"/>',
  // A crown and laurels.
  ring('#FFF1B8', '#F2A01F', '#FFE08A', '#C86A0B') +
    mirrored(
      around(
        [198, 213, 228, 243, 258],
        '<path fill="#FFD966" stroke="#B9770B" stroke-width="1.500" d="M-10 0Q-4-14 14-10Q8 0-10 0Q8 0 14 10Q-4 14-10 0Z"/>',
      ),
    ) +
    '<path fill="#FFD45C" stroke="#B9770B" stroke-width="2.500" stroke-linejoin="round" d="M70 36L63 7L84 18L100 2L116 18L137 7L130 36Q100 27 70 36Z"/><circle cx="100" cy="21" r="5.500" fill="#F0335F"/>' +
    gem('#F0335F'),
  // A headset.
  ring('#3CF0C5', '#2C9BFF', '#3CF0C5') +
    '<path fill="none" stroke="#3B3790" stroke-width="13" d="M12 92A88 88 0 0 1 188 92"/><path fill="none" stroke="#3CF0C5" stroke-width="4" stroke-linecap="round" d="M56 24A88 88 0 0 1 144 24"/>' +
    '<path fill="none" stroke="#3B3790" stroke-width="7" stroke-linecap="round" d="M16 126Q28 178 72 178"/><rect x="66" y="169" width="28" height="18" rx="9" fill="#FF5C93"/>' +
    mirrored(
      '<rect x="1.500" y="72" width="27" height="60" rx="13" fill="#3B3790" stroke="#3CF0C5" stroke-width="3"/><path stroke="#3CF0C5" stroke-width="5" stroke-linecap="round" d="M15 90V114"/>',
    ),
  // Blossoms.
  ring('#FFE3EE', '#FF9EC2', '#9BE3B8') +
    around([22, 68, 203, 249], '<path fill="#4FC590" d="M-13 0Q0-14 13 0Q0 14-13 0Z"/>') +
    around([33, 57, 214, 238], blossom) +
    around([45, 226], place(0, -3, 1.5, blossom)),
  // Wings of flame.
  ring('#FFD45C', '#FF7A45', '#E0243F') +
    mirrored(
      '<path fill="#F0442F" d="M88 198Q34 204 6 168Q18 172 26 170Q0 150 2 114Q8 126 16 128Q6 100 16 72Q22 136 50 160Q66 176 88 182Z"/>' +
        '<path fill="#FFC94F" d="M86 193Q46 194 28 178Q38 179 42 175Q20 158 16 138Q46 178 86 186Z"/>',
    ) +
    '<path fill="#F0442F" d="M100 0Q104 10 112 13L116 6Q126 32 100 34Q76 32 84 10L90 15Q96 10 100 0Z"/><path fill="#FFE08A" d="M100 14Q114 30 100 31Q87 30 100 14Z"/>' +
    gem('#FFB23E'),
  // Ice.
  around(
    [30, 45, 60, 120, 135, 150, 210, 225, 240, 300, 315, 330],
    '<path fill="#8FE3FF" stroke="#3D9BF0" stroke-width="1.500" d="M-9 0L0-20L9 0Z"/>',
  ) +
    ring('#E8FAFF', '#5FD0FF', '#4D7CFF') +
    around([45, 135, 225, 315], '<path fill="#E8FAFF" stroke="#3D9BF0" stroke-width="2" d="M0-32L10-4L0 10L-10-4Z"/>') +
    gem('#4D7CFF'),
  // A dragon's horns and scales.
  mirrored(
    '<path fill="#FFD966" stroke="#B9770B" stroke-width="2.500" stroke-linejoin="round" d="M30 52Q4 40 5 4Q16 22 28 24L30 6Q38 22 58 24Z"/>' +
      '<path fill="#7828F5" stroke="#FFD966" stroke-width="2.500" stroke-linejoin="round" d="M14 122L3 160L18 156L14 186L34 176L42 197L76 186Z"/>',
  ) +
    ring('#B57BFF', '#4A12C4', '#E0337F') +
    '<circle cx="100" cy="100" r="89" fill="none" stroke="#FFD966" stroke-width="3.500" stroke-dasharray="3 11" stroke-linecap="round"/>' +
    place(100, 16, 1.3, sparkle('#FFD966')) +
    gem('#3CF0C5'),
];

export const frame = (seed: number): string => svg(200, 200, pick(frames, seed));

/** A winged plate beside a name. It is shown small: two characters at most. */
export function pendant(seed: number, title: string): string {
  const [ground, deep, accent] = pick(moods, seed);
  const wing = `<path fill="${accent}" stroke="${deep}" stroke-width="1.500" stroke-linejoin="round" d="M30 16L2 8Q3 20 13 24L5 26Q9 36 18 37L13 41Q20 50 32 47Z"/>`;
  return svg(
    132,
    60,
    `${wing}<g transform="matrix(-1 0 0 1 132 0)">${wing}</g>` +
      `<linearGradient id="plate" x2="0" y2="1"><stop stop-color="${ground}"/><stop offset="1" stop-color="${deep}"/></linearGradient>` +
      `<path fill="url(#plate)" stroke="${accent}" stroke-width="3" stroke-linejoin="round" d="M32 9H100L112 31L100 53H32L20 31Z"/>` +
      place(66, 8, 0.65, sparkle('#FFF')) +
      `<text x="66" y="41" fill="#FFF" font-family="sans-serif" font-weight="800" font-size="27" text-anchor="middle">${escapeText(title)}</text>`,
  );
}
