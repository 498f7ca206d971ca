import { minuteTextWithoutYear, readTime } from '@/core/time';
import {
  type Time,
  type TournamentBootstrap,
  type TournamentGame,
  type TournamentProject,
  type TournamentTeamLogo,
  normalizeTournamentBootstrap,
} from '@/features/tournaments/records';
import { getLegacyTeamSignupOptions, isTournamentSignupClosed } from '@/features/tournaments/signup';

/** The games that a link brings along; none where they can't be read. */
export function parseGameItemsParam(param: string): TournamentGame[] {
  try {
    return normalizeTournamentBootstrap({ games: JSON.parse(decodeURIComponent(param)) }).games;
  } catch {
    return [];
  }
}

// What has no id, or nothing to show, is not offered.
const buildGameItems = (games: TournamentGame[]) => games.filter((game) => game.comp_game_id && game.music_name);
export const buildCategoryItems = (projects: TournamentProject[]) => projects.filter((one) => one.category_name);
export const buildTeamLogoItems = (logos: TournamentTeamLogo[]) => logos.filter((logo) => logo.id && logo.logo_url);

export type TeamOptions = ReturnType<typeof teamOptionsOf>;

/** What a team can be made for at this moment; with `categoryId`, that project alone. */
export function teamOptionsOf(tournament: TournamentBootstrap, categoryId: string) {
  const open = getLegacyTeamSignupOptions(tournament);
  const projects = open.categories.filter(({ category_id }) => !categoryId || category_id === categoryId);
  const games = buildGameItems(open.games).filter(({ comp_game_id }) =>
    projects.some((project) => project.comp_game_id === comp_game_id),
  );
  return { projects, games };
}

export const projectsOfGame = ({ projects }: TeamOptions, gameId: string) =>
  projects.filter((project) => gameId !== '' && project.comp_game_id === gameId);

/** The project ids stand in the order in which they were chosen. */
export type Choice = { gameId: string; projectIds: string[] };

/** Until the user chooses: the first game, and the project that the link names. */
export function firstChoiceOf({ games }: TeamOptions, categoryId: string): Choice {
  const gameId = games[0]?.comp_game_id ?? '';
  return { gameId, projectIds: gameId && categoryId ? [categoryId] : [] };
}

export const toggleProject = ({ gameId, projectIds }: Choice, id: string): Choice => ({
  gameId,
  projectIds: projectIds.includes(id) ? projectIds.filter((other) => other !== id) : [...projectIds, id],
});

/** A signup may have closed while the form was filled in. */
export function isStillOpen(tournament: TournamentBootstrap, { gameId, projectIds }: Choice): boolean {
  const open = projectsOfGame(teamOptionsOf(tournament, ''), gameId);
  return projectIds.every((id) => open.some(({ category_id }) => category_id === id));
}

export const offersSquadSignup = ({ info, categories }: TournamentBootstrap): boolean =>
  !isTournamentSignupClosed(info) &&
  categories.some(
    (project) =>
      project.signup_model === 'platform_squad' &&
      project.type === 2 &&
      project.signup_lock_status !== 1 &&
      !isTournamentSignupClosed(project),
  );

function formatUnixTime(value: Time): string {
  const date = readTime(value);
  return date ? minuteTextWithoutYear(date) : '';
}

export const formatTimeRange = (start: Time, end: Time): string =>
  [start, end].map(formatUnixTime).filter(Boolean).join(' - ');
