import { asId, asRecords, firstText } from '@/core/api/readers';

/** By code points: a character beyond the basic plane is never split. */
export const firstCharacters = (text: string, count: number) => Array.from(text).slice(0, count).join('');

export const inPagesOf = <T>(size: number, list: T[]): T[][] =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, page) => list.slice(page * size, (page + 1) * size));

export type Game = { id: string; title: string; image: string };

/** A game without a name or a picture has no tile. One whose id is 0 has, but leads nowhere. */
export const readGames = (categories: unknown): Game[] =>
  asRecords(categories)
    .filter(({ id }) => id !== undefined && id !== null)
    .map(({ id, title, image }) => ({ id: asId(id), title: firstText(title), image: firstText(image) }))
    .filter(({ title, image }) => title && image);
