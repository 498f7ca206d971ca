import { animal, controller, moods, pick, place, svg, trophy } from './shapes.ts';

type Paint = { colour: string; deep: string; accent: string; seed: number };

const INK = '#171743';

const line = (colour: string, width: number, path: string) =>
  `<path fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" d="${path}"/>`;
const area = (colour: string, path: string) => `<path fill="${colour}" d="${path}"/>`;
const box = (colour: string, x: number, y: number, width: number, height: number, corner: number) =>
  `<rect fill="${colour}" x="${x}" y="${y}" width="${width}" height="${height}" rx="${corner}"/>`;
const dot = (colour: string, x: number, y: number, radius: number) =>
  `<circle fill="${colour}" cx="${x}" cy="${y}" r="${radius}"/>`;
const shine = (path: string) => `<g opacity=".4">${line('#FFF', 5, path)}</g>`;
/** The shop's mark, a flash of 20 × 32 around its middle. */
const flash = (colour: string, x: number, y: number, scale = 1) =>
  place(x, y, scale, area(colour, 'M3-16L-10 3H-1L-3 16L10-4H1Z'));

function keys({ deep, accent }: Paint) {
  const rows = [0, 1, 2].flatMap((row) =>
    Array.from({ length: 11 }, (_, column) => {
      const colour = column === 0 || column === 10 ? (row === column / 5 ? accent : deep) : '#FFF';
      return box(colour, -9 + column * 20, 76 + row * 20, 17, 17, 4);
    }),
  );
  return (
    rows.join('') + box(deep, -9, 136, 37, 17, 4) + box(accent, 31, 136, 117, 17, 4) + box(deep, 151, 136, 57, 17, 4)
  );
}

/** Each stands in 200 × 200. */
const wares = {
  mouse: ({ colour, deep, accent }) =>
    area(deep, 'M100 20C142 20 154 60 154 104C154 158 136 190 100 190S46 158 46 104C46 60 58 20 100 20Z') +
    area(colour, 'M100 16C138 16 148 56 148 98C148 150 134 180 100 180S52 150 52 98C52 56 62 16 100 16Z') +
    line(deep, 3, 'M100 18V88M54 80Q100 98 146 80') +
    box(INK, 92, 34, 16, 36, 8) +
    box(accent, 96, 40, 8, 24, 4) +
    flash(accent, 100, 136) +
    shine('M64 62Q68 36 82 30'),
  keyboard: (paint) =>
    line(INK, 5, 'M40 68V54Q40 38 60 38H120Q140 38 140 20') +
    box(paint.deep, -20, 74, 240, 98, 14) +
    box(paint.colour, -20, 66, 240, 97, 14) +
    keys(paint),
  headset: ({ colour, deep, accent }) =>
    line(INK, 14, 'M32 112C28-14 172-14 168 112') +
    line(colour, 20, 'M58 32Q100 4 142 32') +
    box(INK, 38, 88, 30, 84, 15) +
    box(INK, 132, 88, 30, 84, 15) +
    box(colour, 10, 92, 42, 76, 20) +
    box(colour, 148, 92, 42, 76, 20) +
    box(deep, 18, 108, 22, 44, 11) +
    box(deep, 160, 108, 22, 44, 11) +
    flash(accent, 29, 130, 0.7) +
    flash(accent, 171, 130, 0.7) +
    line(INK, 6, 'M32 168Q44 190 84 186') +
    box(accent, 80, 178, 28, 15, 7) +
    shine('M70 23Q100 10 130 23'),
  controller: ({ colour, deep, accent }) =>
    place(
      -12,
      34,
      1.12,
      box(INK, 40, 0, 38, 16, 7) +
        box(INK, 122, 0, 38, 16, 7) +
        `<g fill="${colour}">${controller}</g>` +
        [78, 122].map((x) => dot(deep, x, 76, 13) + dot(INK, x, 76, 9)).join('') +
        flash(accent, 100, 36, 0.7),
    ),
  jersey: ({ colour, deep, accent }) =>
    area(colour, 'M70 16Q100 34 130 16L170 32L196 78L162 94L148 74V188H52V74L38 94L4 78L30 32Z') +
    area(deep, 'M30 32L50 24L52 74L38 94L4 78ZM170 32L150 24L148 74L162 94L196 78ZM52 164L148 132V188H52Z') +
    area(accent, 'M52 156L148 124V133L52 165Z') +
    line('#FFF', 6, 'M73 19L100 46L127 19') +
    flash(accent, 100, 90, 1.6),
  mug: ({ colour, deep, accent }) =>
    line(deep, 15, 'M140 80H156Q180 80 180 108T156 142H138') +
    area(colour, 'M30 58H146V158Q146 188 116 188H60Q30 188 30 158Z') +
    `<ellipse cx="88" cy="58" rx="58" ry="11" fill="#FFF"/><ellipse cx="88" cy="59" rx="49" ry="7" fill="#7A4A2B"/>` +
    line(accent, 6, 'M70 38Q60 26 70 12M102 38Q92 26 102 12') +
    `<g fill="${deep}">${place(52, 102, 0.38, controller)}</g>` +
    shine('M41 84V150'),
  microphone: ({ colour, deep, accent }) =>
    line(INK, 8, 'M52 82V98C52 158 148 158 148 98V82M100 146V180') +
    box(INK, 56, 176, 88, 13, 6) +
    box(colour, 66, 8, 68, 122, 34) +
    area(deep, 'M66 76V42A34 34 0 0 1 134 42V76Z') +
    line(colour, 3, 'M80 28H120M75 40H125M75 52H125M75 64H125') +
    box(accent, 66, 74, 68, 7, 0) +
    dot('#FFF', 100, 104, 10) +
    dot(accent, 100, 104, 5),
  hoodie: ({ colour, deep, accent }) =>
    area(deep, 'M62 40L32 54Q20 62 6 164L32 170L54 96ZM138 40L168 54Q180 62 194 164L168 170L146 96Z') +
    area(colour, 'M66 38H134L152 50V180H48V50Z') +
    box(deep, 50, 176, 100, 13, 5) +
    area(deep, 'M74 136H126L138 168H62Z') +
    area(deep, 'M100 6C132 6 144 30 138 46L100 68L62 46C56 30 68 6 100 6Z') +
    area(INK, 'M100 20C118 20 124 32 122 40L100 58L78 40C76 32 82 20 100 20Z') +
    line('#FFF', 3, 'M88 62V90M112 62V86') +
    flash(accent, 100, 110),
  cap: ({ colour, deep, accent }) =>
    dot(deep, 116, 42, 8) +
    area(colour, 'M44 128C40 70 72 42 116 42S192 74 188 138Q116 150 44 128Z') +
    line(deep, 3, 'M116 44Q150 70 148 140') +
    area(deep, 'M44 122Q100 112 150 140Q116 178 78 166Q40 152 2 160Q8 136 44 122Z') +
    flash(accent, 96, 88, 1.3) +
    shine('M58 94Q64 66 86 56'),
  backpack: ({ colour, deep, accent }) =>
    line(INK, 7, 'M82 28V20Q82 10 100 10T118 20V28') +
    box(deep, 24, 112, 152, 66, 14) +
    area(colour, 'M40 76Q40 24 100 24T160 76V170Q160 190 140 190H60Q40 190 40 170Z') +
    line(deep, 3, 'M52 96V76Q52 36 100 36T148 76V96') +
    box(deep, 56, 116, 88, 60, 12) +
    line(accent, 4, 'M66 132H134M124 132V146') +
    flash(accent, 100, 78, 1.3),
  plush: ({ colour, deep, seed }) =>
    place(10, 20, 0.9, animal(seed)) + area(colour, 'M72 128L128 158V128L72 158Z') + dot(deep, 100, 143, 7),
  medal: ({ colour, deep, accent }) =>
    area(deep, 'M158 8H120L84 84H118Z') +
    area(colour, 'M42 8H80L116 84H82Z') +
    line(accent, 4, 'M62 11L96 80') +
    dot('#F58A35', 100, 134, 57) +
    dot('#FFC04F', 100, 131, 54) +
    dot(colour, 100, 131, 39) +
    flash('#FFF', 100, 131, 1.7),
  trophy: ({ colour, accent }) =>
    place(23, 0, 1.4, trophy) +
    box(colour, 48, 160, 104, 30, 7) +
    box(accent, 76, 169, 48, 12, 3) +
    shine('M62 22Q62 60 74 84'),
  chair: ({ colour, deep, accent }) =>
    line(INK, 8, 'M100 146V172M58 182L100 170L142 182M44 104H58M51 104V134H149V104M142 104H156') +
    [58, 100, 142].map((x) => dot(INK, x, 186, 7)).join('') +
    area(
      colour,
      'M82 4H118Q128 4 128 16L130 32Q148 38 144 58L134 80L138 124H62L66 80L56 58Q52 38 70 32L72 16Q72 4 82 4Z',
    ) +
    area(deep, 'M80 40H120L118 124H82Z') +
    box(INK, 82, 20, 36, 16, 8) +
    box(INK, 76, 98, 48, 20, 10) +
    box(colour, 54, 122, 92, 26, 12) +
    box(deep, 74, 122, 52, 26, 4) +
    flash(accent, 100, 68, 0.9),
  lamp: ({ colour, deep, accent }) =>
    `<g opacity=".55">${area('#FFE08A', 'M88 78L166 50L200 186H84Z')}</g>` +
    line(deep, 9, 'M58 178L26 100L104 26') +
    dot(accent, 26, 100, 9) +
    dot('#FFF', 128, 64, 16) +
    area(colour, 'M84 82C70 38 96 14 112 12S160 16 172 50Z') +
    box(colour, 18, 174, 84, 16, 8) +
    shine('M94 54Q94 34 108 26'),
} satisfies Record<string, (paint: Paint) => string>;

export type Ware = keyof typeof wares;
const WARES = Object.keys(wares) as Ware[];

const draw = (ware: Ware, seed: number) => {
  const [colour, deep, accent] = pick(moods, seed);
  return wares[ware]({ colour, deep, accent, seed });
};

/** In the studio, from close by, and on a stage. The ware keeps to the middle: covers are cut to many shapes. */
const views: ((ware: string, colour: string, deep: string) => string)[] = [
  (ware, colour) =>
    `${box('#FFF', 0, 0, 400, 400, 0)}<g opacity=".1">${box(colour, 0, 0, 400, 400, 0)}</g><g opacity=".7">${dot('#FFF', 200, 196, 132)}</g>` +
    `<ellipse cx="200" cy="314" rx="104" ry="9" fill="${INK}" opacity=".1"/>${place(82, 80, 1.18, ware)}`,
  (ware) => `${box('#F3F1F8', 0, 0, 400, 400, 0)}<g transform="rotate(-14 200 200)">${place(-10, 10, 2.3, ware)}</g>`,
  (ware, colour, deep) =>
    `${box(deep, 0, 0, 400, 400, 0)}${dot(colour, 200, 196, 176)}<g opacity=".85">${dot('#FFF', 200, 196, 138)}</g>${place(100, 94, 1, ware)}`,
];

/** The hundreds name the ware, the tens the view, the ones the colour. */
const FIRST_OF_THE_MALL = 100;
const GEAR: Ware[] = WARES.slice(0, 6);

export function goods(seed: number): string {
  const [ware, view, mood] =
    seed < FIRST_OF_THE_MALL
      ? [pick(GEAR, seed), 0, seed * 2 + 1]
      : [pick(WARES, seed / 100 - 1), Math.floor(seed / 10) % 10, seed % 10];
  const [colour, deep] = pick(moods, mood);
  return svg(400, 400, pick(views, view)(draw(ware, mood), colour, deep));
}

/** All views of a ware in the colour of one of the moods. */
export const goodsPictures = (ware: Ware, colour: number) =>
  views.map((_, view) => `/pictures/goods/${(WARES.indexOf(ware) + 1) * 100 + view * 10 + colour}.svg`);
