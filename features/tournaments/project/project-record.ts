/*
 * Loads a project with its first page of matches, and joins later pages to those held.
 */
import { errorText } from '@/core/errors';
import { type Paged, appendPage } from '@/core/loading/paging';

import { getTournamentProjectDetail, getTournamentSchedulesV3 } from '../api';
import type { TournamentProjectDetail, TournamentSchedule } from '../records';

export type ProjectData = {
  record: TournamentProjectDetail;
  matches: Paged<TournamentSchedule>;
  /** Why there are no matches; empty if they came. */
  matchesError: string;
};

export type ProjectIds = { comp_id: string; category_id: string };

const PAGE_SIZE = 50;
/**
 * With page equal to lastPage and no rows, this stands for a finished, empty list.
 */
const NO_MATCHES: Paged<TournamentSchedule> = { rows: [], page: 1, lastPage: 1, total: 0 };

export const loadProjectMatches = (ids: ProjectIds, page: number, signal: AbortSignal) =>
  getTournamentSchedulesV3({ ...ids, page, limit: PAGE_SIZE }, { signal });

/** A project is worth showing without its matches, but they are nothing without it. */
export async function loadProjectData(ids: ProjectIds, signal: AbortSignal): Promise<ProjectData> {
  // Outside the try, so a failed record rejects the whole load.
  const record = await getTournamentProjectDetail(ids, { signal });
  try {
    // The `await` has to be inside the try: without it a failed request would slip past the catch.
    return { record, matches: await loadProjectMatches(ids, 1, signal), matchesError: '' };
  } catch (error) {
    return { record, matches: NO_MATCHES, matchesError: errorText(error, '比赛进程加载失败') };
  }
}

/**
 * Takes just the matches from `next`; record and matchesError stay as held.
 */
export const joinMatches = (next: ProjectData, held: ProjectData): ProjectData => ({
  ...held,
  matches: appendPage(next.matches, held.matches),
});
