import { games } from '../companions/games.ts';
import { type Asked, Refusal, fileAddresses, text, whole } from '../frame/calls.ts';
import { timeText } from '../frame/times.ts';
import type { Person } from '../people/person.ts';
import { temporaryTeamRecord } from '../teams/temporary-calls.ts';
import { roleIn } from '../teams/temporary-teams.ts';
import { rowsOf } from '../tournaments/calls.ts';
import { statusOf } from '../tournaments/tournaments.ts';
import type { Calls, World } from '../world.ts';
import { includes, isEntered, squadName } from './registrations.ts';
import { SQUAD } from './squad-calls.ts';

const TOURNAMENT = '/api/tournament';
const MOST_PICTURES = 9;
const LONGEST_TEXT = 1000;

const roleTexts = { captain: '队长', member: '队员', applicant: '申请中', none: '' };

/** Like 03.01. */
const dayText = (seconds: number) => timeText(seconds).slice(5, 10).replace('-', '.');

function gameOf({ music_id }: Asked) {
  const game = games.find(({ id }) => id === whole(music_id));
  if (!game) throw new Refusal('游戏不存在');
  return game.id;
}

/** What somebody takes part in, and what they show of their games. */
export function mineCalls({ signedIn }: Calls, { clock, registrations: desk, temporaryTeams, gameRecords }: World) {
  /** The latest first. */
  const enteredBy = (me: Person) =>
    desk.all
      .filter((registration) => isEntered(registration) && includes(registration, me))
      .toSorted((one, other) => other.submittedAt - one.submittedAt);

  signedIn.get(`${TOURNAMENT}/registeredComps`, (asked, me) => {
    const entered = Map.groupBy(enteredBy(me), ({ tournament }) => tournament);
    const rows = Array.from(entered, ([tournament, registrations]) => ({
      comp_id: tournament.id,
      title: tournament.name,
      logo: tournament.square,
      comp_event_status: statusOf(tournament, clock.now()),
      display_item: {
        summary: [...new Set(registrations.map(({ project }) => project.name))].join('、'),
        time_text: `${dayText(tournament.dates.from)} - ${dayText(tournament.dates.to)}`,
      },
    }));
    const { list, current_page, total } = rowsOf(rows, asked);
    return { list, page: current_page, total };
  });

  signedIn.get(`${SQUAD}/my-participations`, (asked, me) => {
    const rows = enteredBy(me)
      .filter((registration) => registration.kind === 'squad')
      .map((squad) => ({
        squad_id: squad.id,
        comp_id: squad.tournament.id,
        comp_name: squad.tournament.name,
        category_name: squad.project.name,
        squad_name: squadName(squad),
        platform_team_name: squad.team.name,
        status: desk.statusOf(squad),
        placement_rank: squad.result.rank,
        match_count: squad.result.matches,
        win_count: squad.result.wins,
        registered_at: squad.submittedAt,
        obligation_released: Boolean(squad.disqualifiedFor) || statusOf(squad.tournament, clock.now()) === 'ended',
      }));
    return rowsOf(rows, asked);
  });

  signedIn.get(`${TOURNAMENT}/myTeams`, (asked, me) => {
    const rows = temporaryTeams.of(me).map((team) => ({
      team: temporaryTeamRecord(team),
      subtitle: `${team.tournament.name} · ${team.project.name}`,
      member_role_text: roleTexts[roleIn(team, me)],
    }));
    return rowsOf(rows, asked);
  });

  signedIn.get(`${TOURNAMENT}/gameRecord`, (asked, me) => {
    const record = gameRecords.of(me, gameOf(asked));
    return { record_images: record.images, record_text: record.text };
  });

  signedIn.post(`${TOURNAMENT}/saveGameRecord`, (asked, me) => {
    const record = { images: fileAddresses(asked.record_images), text: text(asked.record_text) };
    if (record.images.length > MOST_PICTURES) throw new Refusal(`最多上传 ${MOST_PICTURES} 张战绩截图`);
    if (record.text.length > LONGEST_TEXT) throw new Refusal(`战绩说明最多 ${LONGEST_TEXT} 个字`);
    gameRecords.save(me, gameOf(asked), record);
  });
}
