/*
 * Supplies the lobby's two lists of categories, rooms and companions, each headed by an entry for
 * what is popular, whose key is empty. `useCategories` begins with what is at hand, the default
 * room types and no games, and changes to the loaded lists when they are ready. A caller therefore
 * has a list to draw from the first render on.
 */
import { useEffect } from 'react';

import { hasValidAccountSession } from '@/core/account/lifecycle';
import { readSession } from '@/core/account/session';
import { getHomeIndex } from '@/core/home/calls';
import { useLoader } from '@/core/loading/use-loader';
import { type GameCategoryItem, normalizeIconNewGameTabs } from '@/features/companions/games';
import {
  ENTERTAINMENT_CATEGORY_VISUALS,
  ENTERTAINMENT_COLORS,
  ENTERTAINMENT_DEFAULT_ROOM_TYPES,
  ENTERTAINMENT_FEATURED_GAMES,
} from '@/shell/tabs/voice-tab';

import { getVoiceRoomCreateOptions } from '../api';

type RoomType = { title: string; image?: string };

/** `key` is what the service is asked with. */
export type Category = RoomType & { key: string };

/**
 * For a title that no keyword fits. Its null image lets the category's own picture be used.
 */
const PLAIN_VISUAL = {
  image: null,
  icon: 'waveform',
  color: ENTERTAINMENT_COLORS.primary,
  background: '#F0EEFF',
  subtitle: '发现同好',
} as const;

/**
 * The first entry with a fitting keyword wins, so the order of the visuals counts when a title
 * fits two.
 */
export const getCategoryVisual = (title: string) =>
  ENTERTAINMENT_CATEGORY_VISUALS.find(({ keywords }) => keywords.some((word) => title.includes(word))) ?? PLAIN_VISUAL;

/**
 * The title is also the key, so a type without one is left out: its key would be the same as that
 * of the first entry.
 */
const roomCategories = (types: readonly RoomType[]): Category[] => [
  { key: '', title: '热门房间' },
  ...types.filter(({ title }) => title).map(({ title, image }) => ({ key: title, title, image })),
];

/**
 * Games that are not featured share the last rank: with three featured ones the ranks are 0, 1 and
 * 2, and 3 for the rest. Sorting is stable, so those keep the order they came in.
 */
function featuredPlace({ title }: GameCategoryItem) {
  const place = ENTERTAINMENT_FEATURED_GAMES.indexOf(title);
  return place < 0 ? ENTERTAINMENT_FEATURED_GAMES.length : place;
}

/**
 * An id that is zero or no number is dropped, as NaN is not above 0. `filter` makes a new array,
 * so the sort leaves the caller's list alone.
 */
export const gameCategories = (games: GameCategoryItem[]): Category[] => [
  { key: '', title: '热门电竞师' },
  ...games
    .filter(({ id }) => Number(id) > 0)
    .sort((a, b) => featuredPlace(a) - featuredPlace(b))
    .map(({ id, title, image }) => ({ key: String(id), title, image })),
];

/** The service tells its types of rooms to no guest. */
async function askRoomTypes(): Promise<readonly RoomType[]> {
  if (!hasValidAccountSession(await readSession())) return ENTERTAINMENT_DEFAULT_ROOM_TYPES;
  return (await getVoiceRoomCreateOptions()).roomTypes;
}

const askGames = async () => normalizeIconNewGameTabs((await getHomeIndex({ type: 1 }))?.iconnew);

/** Asked for once and in the background; a failure leaves what stands in for it. */
function useLoadedOr<T>(ask: () => Promise<T>, standIn: T): T {
  const [load, loader] = useLoader<T>();
  // `ask` must be the same function at each render, as the two above are; one written inline would
  // start the load again every time.
  useEffect(() => void loader.load('first', ask), [loader, ask]);
  return load.is === 'ready' ? load.data : standIn;
}

/**
 * Both lists are new arrays at each render, so they are of no use as dependencies of an effect.
 */
export const useCategories = () => ({
  rooms: roomCategories(useLoadedOr(askRoomTypes, ENTERTAINMENT_DEFAULT_ROOM_TYPES)),
  companions: gameCategories(useLoadedOr(askGames, [])),
});
