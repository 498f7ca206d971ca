/** Every look by its number: neighbouring seeds never get the same one. */
export const pick = <T>(looks: readonly T[], seed: number): T => looks[Math.abs(Math.trunc(seed)) % looks.length]!;

/** Text from outside that goes into a picture. */
export const escapeText = (text: string) => text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

export const svg = (width: number, height: number, body: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${body}</svg>`;

export const place = (x: number, y: number, scale: number, body: string) =>
  `<g transform="translate(${x} ${y}) scale(${scale})">${body}</g>`;

/** Ground, deeper ground, accent. */
export const moods = [
  ['#7828F5', '#4A12C4', '#FFC94F'],
  ['#2C78E8', '#1747A6', '#8FE3FF'],
  ['#FF7A45', '#D9432B', '#FFE08A'],
  ['#1FA890', '#0C6B66', '#FFD466'],
  ['#E0337F', '#9A1660', '#FFC3DD'],
  ['#2A2768', '#171743', '#A75AFF'],
  ['#F2A01F', '#C86A0B', '#FFF1C2'],
] as const;

const coats = ['#8A45FF', '#FF9A3D', '#4DA3FF', '#FF7FAE', '#2FC7B5', '#6C76C9', '#F2C14B', '#B98562'] as const;

const ears = [
  '<path fill="#FFB23E" d="M98 26Q72 22 68 0Q94 0 104 20Q108 2 128-6Q132 16 112 28Z"/>',
  '<path d="M38 64L36 8Q36 0 44 4L90 28ZM162 64L164 8Q164 0 156 4L110 28Z"/>',
  '<circle cx="46" cy="36" r="24"/><circle cx="154" cy="36" r="24"/>',
  '<rect x="48" y="-34" width="32" height="84" rx="16" transform="rotate(-8 64 20)"/><rect x="120" y="-34" width="32" height="84" rx="16" transform="rotate(8 136 20)"/>',
] as const;

const eyes = [
  '<circle cx="76" cy="86" r="15"/><circle cx="124" cy="86" r="15"/><g fill="#FFF"><circle cx="81" cy="80" r="5"/><circle cx="129" cy="80" r="5"/></g>',
  '<path fill="none" stroke="#171743" stroke-width="8" stroke-linecap="round" d="M62 90Q76 72 90 90M110 90Q124 72 138 90"/>',
  '<rect x="48" y="68" width="48" height="34" rx="14"/><rect x="104" y="68" width="48" height="34" rx="14"/><path stroke="#171743" stroke-width="7" d="M90 80H110"/><path stroke="#8FE3FF" stroke-width="6" stroke-linecap="round" d="M60 88L70 78M116 88L126 78"/>',
  '<circle cx="76" cy="86" r="14"/><path fill="none" stroke="#171743" stroke-width="8" stroke-linecap="round" d="M110 88Q124 74 138 88"/><circle cx="81" cy="80" r="5" fill="#FFF"/>',
] as const;

const hats = [
  '<path fill="none" stroke="#171743" stroke-width="12" stroke-linecap="round" d="M24 84C24-6 176-6 176 84"/><rect x="8" y="66" width="30" height="50" rx="15" fill="#171743"/><rect x="162" y="66" width="30" height="50" rx="15" fill="#171743"/>',
  '',
  '<path fill="#171743" d="M38 50Q52 10 100 10T162 50Z"/><rect x="30" y="42" width="156" height="14" rx="7" fill="#FF7A45"/>',
] as const;

/** One of many animals, 200 × 200. */
export const animal = (seed: number) => {
  const beak = seed % ears.length === 0;
  return (
    `<g fill="${pick(coats, seed * 3 + 1)}">${pick(ears, seed)}` +
    '<path d="M100 18C148 18 176 56 176 108C176 158 146 188 100 188S24 158 24 108C24 56 52 18 100 18Z"/></g>' +
    '<path fill="#FFF" opacity=".8" d="M100 130C130 130 146 140 144 156C140 178 122 188 100 188S60 178 56 156C54 140 70 130 100 130Z"/>' +
    '<path fill="#FFF" d="M100 62C112 50 154 50 154 88C154 116 122 124 100 118C78 124 46 116 46 88C46 50 88 50 100 62Z"/>' +
    `<g fill="#171743">${pick(eyes, Math.floor(seed / 2))}</g>` +
    (beak
      ? '<path fill="#FF9A3D" d="M88 99Q88 96 92 96H108Q112 96 112 99Q110 113 100 118Q90 113 88 99Z"/>'
      : '<path fill="none" stroke="#171743" stroke-width="5" stroke-linecap="round" d="M90 108Q95 114 100 107Q105 114 110 108"/><ellipse cx="100" cy="101" rx="8" ry="6" fill="#FF7A8A"/>') +
    pick(hats, Math.floor(seed / 3))
  );
};

/** 110 × 128 */
export const trophy =
  '<path fill="none" stroke="#FFB44A" stroke-width="9" d="M26 22H10Q6 56 36 60M84 22H100Q104 56 74 60"/>' +
  '<path fill="#F58A35" d="M48 74H62L66 104H44Z"/>' +
  '<path fill="#FFC04F" d="M20 12Q20 6 26 6H84Q90 6 90 12C90 54 78 82 55 82S20 54 20 12Z"/>' +
  '<path fill="#FFF" d="M55 22L61 35L75 37L65 47L67 61L55 54L43 61L45 47L35 37L49 35Z"/>' +
  '<rect x="27" y="100" width="56" height="22" rx="8" fill="#171743"/>';

/** 200 × 126; the caller gives the colour of the shell. */
export const controller =
  '<path d="M58 8H142C176 8 192 44 198 90C201 118 178 132 162 112L146 94H54L38 112C22 132-1 118 2 90C8 44 24 8 58 8Z"/>' +
  '<path stroke="#FFF" stroke-width="13" stroke-linecap="round" d="M40 51H70M55 36V66"/>' +
  '<circle cx="146" cy="34" r="9" fill="#FF8A45"/><circle cx="146" cy="68" r="9" fill="#B583FF"/>' +
  '<circle cx="129" cy="51" r="9" fill="#2FC7B5"/><circle cx="163" cy="51" r="9" fill="#FF5C93"/>';
