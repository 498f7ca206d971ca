import { ApiError } from '@/core/api/api-error';
import { LoginRequired } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import type { Paged } from '@/core/loading/paging';
import { PLATFORM_TEAM_LIMITS, readPlatformTeam } from '@/features/teams/api';
import {
  type PlatformTeam,
  type PlatformTeamApplication,
  type PlatformTeamDetail,
  type PlatformTeamMembership,
  isApproved,
} from '@/features/teams/records';

import type { TeamSort } from '../tables';

export type TeamsView = 'list' | 'mine';

/** What the user has asked to see. With a team on show only the applications' page counts. */
export type Choice = { view: TeamsView; keyword: string; sort: TeamSort; listPage: number; applicationsPage: number };

/** All that one load of the page brings. */
export type Overview = {
  /** Names the list on show; none with a team. */
  listKey: string | null;
  mine: PlatformTeamMembership | null;
  detail: PlatformTeamDetail | null;
  teams: Paged<PlatformTeam>;
  /** To the team on show if the user is its captain; without a team, the user's own. */
  applications: Paged<PlatformTeamApplication>;
};

const NO_ROWS = { rows: [], page: 1, lastPage: 1, total: 0 };

export const NOTHING: Overview = { listKey: null, mine: null, detail: null, teams: NO_ROWS, applications: NO_ROWS };

/** Nothing once the login has lapsed. */
export const shownOf = (load: Load<Overview>): Overview =>
  load.is === 'ready' && !(load.failed?.error instanceof LoginRequired) ? load.data : NOTHING;

export const listKeyOf = ({ view, keyword, sort, listPage }: Choice) => [view, keyword, sort, listPage].join(':');

/** One request after the other; the first failure is that of the whole. */
export async function readOverview(teamId: number | null, choice: Choice, signal: AbortSignal): Promise<Overview> {
  const { view, keyword, sort, listPage, applicationsPage } = choice;
  const limit = PLATFORM_TEAM_LIMITS.pageSize;
  const paging = { page: applicationsPage, limit };
  const mine = await readPlatformTeam('mine', {}, { signal });

  if (teamId) {
    const detail = await readPlatformTeam('detail', { team_id: teamId }, { signal });
    if (!detail.team) throw new ApiError('战队加载失败');
    const applications =
      detail.my_role === 'captain' && isApproved(detail.team)
        ? await readPlatformTeam('applications', { team_id: teamId, ...paging }, { signal })
        : NO_ROWS;
    return { ...NOTHING, mine, detail, applications };
  }

  const teams =
    view === 'list' ? await readPlatformTeam('list', { keyword, sort, page: listPage, limit }, { signal }) : NO_ROWS;
  const applications = await readPlatformTeam('my-applications', paging, { signal });
  return { ...NOTHING, listKey: listKeyOf(choice), mine, teams, applications };
}

/** Lists shrink while one looks at them: where to go from a page that is no more, if anywhere. */
export function pagesToGoBackTo(choice: Choice, { listKey, teams, applications }: Overview): Partial<Choice> | null {
  const showsTeams = listKey !== null && choice.view === 'list';
  if (showsTeams && choice.listPage > teams.lastPage) return { listPage: teams.lastPage };
  return choice.applicationsPage > applications.lastPage ? { applicationsPage: applications.lastPage } : null;
}
