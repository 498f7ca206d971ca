import { type Paged, readPaged } from '@/core/loading/paging';

import { getTournamentPublishedReplaysV3 } from '../api';
import type { TournamentPage, TournamentReplay } from '../records';

export type Replays = Paged<TournamentReplay>;

/** The page that was asked for counts, whatever the reply calls it. */
const readReplays = (reply: TournamentPage<TournamentReplay>, page: number): Replays => ({
  ...readPaged(reply, page, (row) => row as TournamentReplay),
  page,
});

export const loadHotReplays = (page: number) => async (signal: AbortSignal) => {
  const query = { is_hot: '1', sort: 'hot', page, limit: 5 } as const;
  return readReplays(await getTournamentPublishedReplaysV3(query, { signal }), page);
};

export const loadLatestReplays = (page: number, keyword: string) => async (signal: AbortSignal) => {
  const query = { page, limit: 10, sort: 'latest' as const, ...(keyword && { keyword }) };
  return readReplays(await getTournamentPublishedReplaysV3(query, { signal }), page);
};

export const getTeamAName = ({ participants }: TournamentReplay): string => participants?.a?.name ?? '';
export const getTeamBName = ({ participants }: TournamentReplay): string => participants?.b?.name ?? '';

const VERSUS = '  VS  ';

/** On a banner, where an unknown side is left out. */
export function bannerSidesText(replay: TournamentReplay): string {
  const other = getTeamBName(replay);
  return getTeamAName(replay) + (other && VERSUS + other);
}

/** In a row, where an unknown side is marked as long as the other one is known. */
export function rowSidesText(replay: TournamentReplay): string {
  const names = [getTeamAName(replay), getTeamBName(replay)];
  return names.some(Boolean) ? names.map((name) => name || '?').join(VERSUS) : '';
}

export function replayScoreText({ score }: TournamentReplay): string {
  if (!score || !('a' in score || 'b' in score)) return 'VS';
  return `${score.a ?? 0} : ${score.b ?? 0}`;
}
