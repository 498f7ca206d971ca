import { type Fields, asId, asRecords, firstText } from '@/core/api/readers';
import type { MyTournamentTeamItem, RegisteredTournamentItem } from '@/features/tournaments/records';

/** Of teams and of games. */
export const IN_A_ROW = 4;

/** By code points: a character beyond the basic plane is never split. */
const firstCharacters = (text: string, count: number) => Array.from(text).slice(0, count).join('');

export const getEventBadgeText = ({ title }: RegisteredTournamentItem) => firstCharacters(title, 4);
export const getTeamDisplayName = (name: string) => firstCharacters(name.trim(), 5);

const inPagesOf = <T>(size: number, list: T[]): T[][] =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, page) => list.slice(page * size, (page + 1) * size));

export const buildTeamPages = (teams: MyTournamentTeamItem[]) => inPagesOf(IN_A_ROW, teams);
export const buildGamePages = (games: Game[]) => inPagesOf(2 * IN_A_ROW, games);

export type Game = { id: string; title: string; image: string };

/** A game without a name or a picture has no tile. One whose id is 0 has, but leads nowhere. */
function normalizeGameCategory({ id, ...entry }: Fields): Game | null {
  const [title, image] = [firstText(entry.title), firstText(entry.image)];
  return id !== undefined && id !== null && title && image ? { id: asId(id), title, image } : null;
}

export const readGames = (categories: unknown): Game[] =>
  asRecords(categories).flatMap((entry) => normalizeGameCategory(entry) ?? []);
