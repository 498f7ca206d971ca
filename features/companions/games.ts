import { type NumberOrText, readText } from '@/core/api/envelope';
import { type Fields, asNumber, asRecords, asText } from '@/core/api/readers';

export type GameCategoryItem = { id: NumberOrText; title: string; image: string };

export type GameTabItem = GameCategoryItem & { label: string; sort: unknown; active: boolean };

const ALL_GAMES = '全部游戏';

/** Null for a game that can't be drawn or asked for. */
function readGame({ id, ...entry }: Fields): GameCategoryItem | null {
  const title = readText(entry.title);
  const image = readText(entry.image);
  return (typeof id === 'string' || typeof id === 'number') && title && image ? { id, title, image } : null;
}

export const normalizeGameCategories = (entries: unknown): GameCategoryItem[] =>
  asRecords(entries).flatMap((entry) => readGame(entry) ?? []);

const hasAllGamesId = ({ id }: GameCategoryItem) => Number(id) === 0;
const isAllGames = (game: GameCategoryItem) => hasAllGamesId(game) || game.title.includes('全部');

/** The game icons of the home index as tabs, led by the one for all games. */
export function normalizeIconNewGameTabs(icons: unknown, activeId?: NumberOrText | null): GameTabItem[] {
  const tabs = asRecords(icons).flatMap((entry) => {
    const game = readGame(entry);
    if (!game || !(hasAllGamesId(game) || asNumber(entry.status ?? 1) === 1)) return [];
    return { ...game, label: isAllGames(game) ? ALL_GAMES : game.title, sort: entry.sort, active: false };
  });
  const ordered = [...tabs.filter(isAllGames).slice(0, 1), ...tabs.filter((tab) => !isAllGames(tab))];
  return selectGameTabs(ordered, activeId);
}

/** Exactly one is active afterwards; an id that no tab has leaves the choice as it was. */
export function selectGameTabs<Tab extends { id?: unknown; active?: boolean }>(
  tabs: Tab[] | null | undefined,
  activeId?: NumberOrText | null,
): (Tab & { active: boolean })[] {
  if (!Array.isArray(tabs)) return [];
  const wanted = asText(activeId);
  const chosen =
    tabs.find(({ id }) => wanted !== '' && asText(id) === wanted) ?? tabs.find(({ active }) => active) ?? tabs[0];
  return tabs.map((tab) => ({ ...tab, active: tab === chosen }));
}

/** What a tab puts into a list's `xiaolei`: "" asks for all games. */
export const getSelectedGameId = ({ id }: Pick<GameTabItem, 'id'>): string => (Number(id) > 0 ? String(id) : '');
