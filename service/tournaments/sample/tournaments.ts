import { pick } from '../../art/shapes.ts';
import { games } from '../../companions/games.ts';
import { type People, readyAccounts } from '../../people/people.ts';
import type { Party } from '../../people/person.ts';
import type { Entry, Photo, Project, Tournament } from '../tournaments.ts';
import { type Plan, plans } from './plans.ts';
import { clubs, player, weekendTeams } from './teams.ts';
import { dayTime } from './times.ts';

const OPENS = 10;
const CLOSES = 22;
const BEGINS = 19;
const ENDS = 23;

const PEACE = 4;
const FIRST_PROJECT = 3011;
/** Those before play in teams. */
const FIRST_SOLOIST = 400;

/** Heights of the pictures, all 600 wide; those from 100 on show tournaments. */
const heights = [400, 600, 800, 900];
const FIRST_PHOTO = 100;

/** The third one lost its size on the way. */
const photo = (tournament: number, index: number): Photo => {
  const seed = FIRST_PHOTO + (tournament % 30) + index;
  const [width, height] = index === 2 ? [0, 0] : [600, pick(heights, seed)];
  return { id: tournament * 100 + index + 1, url: `/pictures/photo/${seed}.svg`, width, height };
};

/** Without lettering: a tournament's page writes its name over the picture. */
const pictures = ({ withoutPicture }: Plan, index: number) =>
  withoutPicture
    ? { picture: '', square: '' }
    : { picture: `/pictures/banner/${index}.svg`, square: `/pictures/cover/${index * 5 + 2}.svg` };

function usualName(game: number, kind: Project['kind'], size: number) {
  const { title } = games.find(({ id }) => id === game)!;
  if (kind === 'solo') return `${title} 个人赛`;
  return game === PEACE ? `${title} 四排赛` : `${title} ${size}v${size} 战队赛`;
}

/** No screen leads to the making of a team for one tournament, so those projects come last. */
const needsOwnTeam = ({ kind }: Project) => Number(kind === 'friends');

/** All tournaments with whoever signed up before anybody came. */
export function arrange(people: People): Tournament[] {
  // The ready accounts have yet to decide.
  const soloists = people.all.slice(readyAccounts.length);
  let lastEntry = 50_000;

  function enter(project: Omit<Project, 'entries'>, index: number): Entry {
    lastEntry += 1;
    if (project.kind === 'solo') {
      const one: Party = soloists[index] ?? player(FIRST_SOLOIST + index);
      return { id: lastEntry, name: one.nickname, avatar: one.avatar, players: [one], club: null };
    }
    const isSquad = project.kind === 'squad';
    const team = pick(isSquad ? clubs : weekendTeams, project.id - FIRST_PROJECT + index);
    const size = project.teamSize + (project.feeIsPerPerson ? index % 3 : 0);
    return {
      id: lastEntry,
      name: team.name,
      avatar: team.avatar,
      players: team.players.slice(0, size),
      club: isSquad ? team : null,
    };
  }

  return plans.map((plan, index) => {
    const id = 301 + index;
    const [opens, closes, begins, ends] = plan.days;
    const projects = plan.projects.map(({ entries, ...more }, place): Project => {
      const teamSize = more.kind === 'solo' ? 1 : (more.teamSize ?? (more.game === PEACE ? 4 : 5));
      const project = {
        id: id * 10 + place + 1,
        name: usualName(more.game, more.kind, teamSize),
        limit: 0,
        fee: 0,
        feeIsPerPerson: false,
        prize: 0,
        place: plan.venue ? ('offline' as const) : ('online' as const),
        isLocked: false,
        isCancelled: false,
        ...more,
        teamSize,
      };
      return { ...project, entries: Array.from({ length: entries }, (_, number) => enter(project, number)) };
    });
    return {
      id,
      name: plan.name,
      brief: plan.brief,
      ...pictures(plan, index),
      organizer: plan.by,
      undertaker: plan.undertaker ?? '',
      venue: plan.venue ?? '',
      phone: plan.phone ?? '',
      isHot: plan.isHot ?? false,
      signup: { from: dayTime(opens, OPENS), to: dayTime(closes, CLOSES) },
      dates: { from: dayTime(begins, BEGINS), to: dayTime(ends, ENDS) },
      projects: projects.toSorted((one, other) => needsOwnTeam(one) - needsOwnTeam(other)),
      photos: Array.from({ length: plan.photos ?? 0 }, (_, number) => photo(id, number)),
    };
  });
}
