import { errorText } from '@/core/errors';
import { type Paged, appendPage, readPaged } from '@/core/loading/paging';

import { getTournamentProjectDetail, getTournamentSchedulesV3 } from '../api';
import type { TournamentProjectDetail, TournamentSchedule } from '../records';

type Detail = TournamentProjectDetail;

/** What the service says about a project, with every part of it present. */
export type ProjectRecord = { [Part in keyof Detail]-?: NonNullable<Detail[Part]> };

export type ProjectData = {
  record: ProjectRecord;
  /** A reply may tell of the tournament only. */
  hasProject: boolean;
  matches: Paged<TournamentSchedule>;
  /** Why there are no matches; empty if they came. */
  matchesError: string;
};

export type ProjectIds = { comp_id: string; category_id: string };

const PAGE_SIZE = 50;
const NO_MATCHES: Paged<TournamentSchedule> = { rows: [], page: 1, lastPage: 1, total: 0 };

export async function loadProjectMatches(ids: ProjectIds, page: number, signal: AbortSignal) {
  const reply = await getTournamentSchedulesV3({ ...ids, page, limit: PAGE_SIZE }, { signal });
  return readPaged(reply, page, (row) => row as TournamentSchedule, '赛程加载失败');
}

/** A project is worth showing without its matches, but they are nothing without it. */
export async function loadProjectData(ids: ProjectIds, signal: AbortSignal): Promise<ProjectData> {
  const detail = await getTournamentProjectDetail(ids, { signal });
  const project = { record: completeRecord(detail), hasProject: Boolean(detail.project) };
  try {
    return { ...project, matches: await loadProjectMatches(ids, 1, signal), matchesError: '' };
  } catch (error) {
    return { ...project, matches: NO_MATCHES, matchesError: errorText(error, '比赛进程加载失败') };
  }
}

export const joinMatches = (next: ProjectData, held: ProjectData): ProjectData => ({
  ...held,
  matches: appendPage(next.matches, held.matches),
});

export const completeRecord = (detail: Detail): ProjectRecord => ({
  competition: detail.competition ?? {},
  project: detail.project ?? {},
  registration: detail.registration ?? {},
  schedule: detail.schedule ?? {},
  content: detail.content,
  game: detail.game ?? {},
});
