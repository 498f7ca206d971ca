/** One look for every ten levels: top and bottom of the badge, its wings. */
const tiers = [
  ['#9DB4D6', '#6C86B0', '#C4D3EA'],
  ['#5FD3B4', '#25A58A', '#B4EEDD'],
  ['#5FB6FF', '#2C78E8', '#B5DCFF'],
  ['#A98BFF', '#6B46F0', '#D6C8FF'],
  ['#C063FF', '#7A1FE0', '#E9BEFF'],
  ['#FF7FB6', '#E0337F', '#FFC3DD'],
  ['#FF9A4D', '#EB4B2F', '#FFD08F'],
  ['#3A3580', '#171743', '#FFC94F'],
] as const;

const feather = (index: number, colour: string) => {
  const turn = 34 - index * 26;
  const length = 38 - index * 3;
  return (
    `<path fill="${colour}" opacity="${1 - index * 0.14}" transform="translate(38 58) rotate(${turn})" ` +
    `d="M0 0Q-${length * 0.4}-15-${length}-9Q-${length * 0.7} 12 0 10Z"/>`
  );
};

const crown =
  '<path fill="#FFC94F" stroke="#FFC94F" stroke-width="3" stroke-linejoin="round" d="M46 4L53 10L60 1L67 10L74 4L71 17H49Z"/>';

/** The badge of a level from 1 to 80, 120 × 97: each ten levels bring a colour, more feathers, then a crown. */
export function levelIcon(level: number): string {
  const tier = Math.min(tiers.length - 1, Math.floor((level - 1) / 10));
  const [top, bottom, wing] = tiers[tier]!;
  const feathers = Array.from({ length: Math.ceil(tier / 2) }, (_, index) => feather(index, wing)).join('');
  const progress = ((level - 1) % 10) + 1;
  const shield =
    'M60 12Q64 12 68 14L86 22Q92 25 92 31V55Q92 76 66 89Q60 92 54 89Q28 76 28 55V31Q28 25 34 22L52 14Q56 12 60 12Z';
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="120" height="97" viewBox="0 0 120 97">' +
    `<linearGradient id="a" x2="0" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>` +
    `${feathers}<g transform="matrix(-1 0 0 1 120 0)">${feathers}</g>` +
    `<path fill="url(#a)" stroke="#FFF" stroke-width="4" d="${shield}"/>` +
    `<path fill="none" stroke="#FFC94F" stroke-width="4" pathLength="10" stroke-dasharray="${progress} 10" d="${shield}"/>` +
    (tier >= 5 ? crown : '') +
    '<text x="60" y="66" fill="#FFF" font-family="Arial,sans-serif" font-weight="900" font-size="42" ' +
    `text-anchor="middle" textLength="${level > 9 ? 46 : 23}" lengthAdjust="spacingAndGlyphs">${level}</text></svg>`
  );
}
