/*
 * Asks for pages of hot and latest replays and words their sides and scores. The two loaders take
 * the query first and return a function that waits for an AbortSignal, so the screen chooses the
 * page while whoever runs the load supplies the signal and starts the request.
 */
import type { Paged } from '@/core/loading/paging';

import { getTournamentPublishedReplaysV3 } from '../api';
import type { TournamentReplay } from '../records';

export type Replays = Paged<TournamentReplay>;

export const loadHotReplays = (page: number) => (signal: AbortSignal) => {
  const query = { is_hot: '1', sort: 'hot', page, limit: 5 } as const;
  return getTournamentPublishedReplaysV3(query, { signal });
};

/**
 * An empty keyword is left out of the query altogether, since spreading '' adds no field.
 */
export const loadLatestReplays = (page: number, keyword: string) => (signal: AbortSignal) => {
  const query = { page, limit: 10, sort: 'latest' as const, ...(keyword && { keyword }) };
  return getTournamentPublishedReplaysV3(query, { signal });
};

export const getTeamAName = ({ participants }: TournamentReplay): string => participants.a.name;
export const getTeamBName = ({ participants }: TournamentReplay): string => participants.b.name;

const VERSUS = '  VS  ';

/** On a banner, where an unknown side is left out. */
export function bannerSidesText(replay: TournamentReplay): string {
  // An empty second name also drops the separator; an empty first one leaves it standing in front
  // of the second.
  const other = getTeamBName(replay);
  return getTeamAName(replay) + (other && VERSUS + other);
}

/** In a row, where an unknown side is marked as long as the other one is known. */
export function rowSidesText(replay: TournamentReplay): string {
  const names = [getTeamAName(replay), getTeamBName(replay)];
  return names.some(Boolean) ? names.map((name) => name || '?').join(VERSUS) : '';
}

/**
 * Tests the score object and not its numbers, so 0 : 0 is still shown as a score.
 */
export const replayScoreText = ({ score }: TournamentReplay): string => (score ? `${score.a} : ${score.b}` : 'VS');
