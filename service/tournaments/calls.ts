import { type Asked, Refusal, page, text, whole } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import {
  gameRecord,
  listItem,
  matchRecord,
  participant,
  projectRecord,
  replayRecord,
  replaySources,
  summary,
} from './records.ts';
import { commonRules, description, introduction, projectRules, rewards } from './sample/texts.ts';
import { type Project, type Tournament, winnerOf } from './tournaments.ts';

const OLDER = '/api/tournament';
const TOURNAMENT = '/api/v3/tournament';
const MOST_ROWS = 50;
/** Replays seen this often are hot. */
const POPULAR = 30_000;

const dictionaries = new Map<string, Record<string, string>>([
  ['signup_status', { open: '报名中', upcoming: '报名未开始', closed: '报名已截止' }],
  ['category_type', { 1: '个人赛', 2: '团队赛' }],
  ['schedule_status', { 0: '未开始', 1: '进行中', 2: '已结束' }],
  ['comp_event_status', { signup: '报名中', pending: '未开始', running: '进行中', ended: '已结束' }],
]);

const places = { online: '仅线上', offline: '仅线下', both: '线上或线下' };

/** These calls name a page's rows in their own way, and are told how many they should be. */
export function rowsOf<T>(rows: T[], asked: Asked, size = 10) {
  const limit = Math.min(Math.max(whole(asked.limit, size), 1), MOST_ROWS);
  const { data: list, current_page, last_page, total } = page(rows, asked, limit);
  return { list, current_page, last_page, total };
}

export function tournamentCalls({ open }: Calls, { clock, tournaments }: World) {
  function find(id: unknown): Tournament {
    const tournament = tournaments.byId(whole(id));
    if (!tournament) throw new Refusal('赛事不存在或已下架');
    return tournament;
  }

  function findProject({ comp_id, category_id }: Asked) {
    const tournament = find(comp_id);
    const project = tournament.projects.find(({ id }) => id === whole(category_id));
    if (!project) throw new Refusal('比赛项目不存在');
    return { tournament, project };
  }

  const projectOf = (project: Project, tournament: Tournament) => ({
    ...projectRecord(project, tournament, clock.now()),
    schedule_count: tournaments.matchesOf(tournament.id, project.id).length,
  });

  const keywordOf = ({ keyword }: Asked) => text(keyword).toLowerCase();

  open.get(`${TOURNAMENT}/list`, (asked) => {
    const found = tournaments.find(keywordOf(asked), text(asked.event_status), text(asked.is_hot) === '1');
    return rowsOf(
      found.map((tournament) => listItem(tournament, clock.now())),
      asked,
    );
  });

  open.get(`${TOURNAMENT}/bootstrap`, ({ comp_id }) => {
    const tournament = find(comp_id);
    const games = new Map(tournament.projects.map((project) => [project.game, gameRecord(project)]));
    return {
      info: {
        ...summary(tournament, clock.now()),
        brief: tournament.brief,
        description: description(tournament),
        rule_text: commonRules,
        organizer_text: tournament.organizer,
        undertaker_text: tournament.undertaker,
        venue_address: tournament.venue,
        contact_phone: tournament.phone,
      },
      games: Array.from(games, ([comp_game_id, game]) => ({ comp_game_id, ...game })),
      categories: tournament.projects.map((project) => projectOf(project, tournament)),
    };
  });

  open.get(`${TOURNAMENT}/project-detail`, (asked) => {
    const { tournament, project } = findProject(asked);
    const { name, picture, brief, venue, dates } = tournament;
    const game = gameRecord(project);
    return {
      competition: { comp_id: tournament.id, name, pic: picture, brief, venue },
      project: {
        ...projectOf(project, tournament),
        cover: picture,
        game_name: game.music_name,
        venue,
        match_start_time: dates.from,
        match_end_time: dates.to,
      },
      registration: {
        signup_limit: project.limit,
        signup_lock_status: project.isLocked ? 1 : 0,
        participation_mode: places[project.place],
        team_size: project.teamSize,
        signup_start_time: tournament.signup.from,
        signup_end_time: tournament.signup.to,
        fee: project.fee,
      },
      schedule: {
        start_time: dates.from,
        end_time: dates.to,
        venue: project.place === 'online' ? '线上赛场' : venue,
        mode: '',
      },
      content: {
        cover: `/pictures/cover/${project.id}.svg`,
        intro_html: introduction(project, tournament),
        rules_html: projectRules(project),
        reward_html: rewards(project),
      },
      game,
    };
  });

  open.get(`${TOURNAMENT}/project-participants`, (asked) => {
    const { project } = findProject(asked);
    const participant_type = project.kind === 'solo' ? 'personal' : 'team';
    return { participant_type, ...rowsOf(project.entries.map(participant), asked) };
  });

  open.get(`${TOURNAMENT}/registered-teams`, (asked) => {
    const teams = find(asked.comp_id).projects.filter(({ kind }) => kind !== 'solo');
    return rowsOf(
      teams.flatMap(({ entries }) => entries.map(participant)),
      asked,
    );
  });

  open.get(`${TOURNAMENT}/published-schedules`, (asked) => {
    const tournament = whole(asked.comp_id);
    const matches = tournament
      ? tournaments.matchesOf(tournament, whole(asked.category_id))
      : tournaments.findMatches(keywordOf(asked));
    return rowsOf(matches.map(matchRecord), asked);
  });

  open.get(`${TOURNAMENT}/schedule-detail`, ({ s_id }) => {
    const match = tournaments.matchById(whole(s_id));
    if (!match) throw new Refusal('比赛不存在或尚未公布');
    const { context, participants, score, ...schedule } = matchRecord(match);
    const winner = winnerOf(match);
    return {
      schedule: {
        ...schedule,
        result_confirm_status: match.status === 2 ? 1 : 0,
        venue_name: match.tournament.venue || '线上赛场',
        winner_side: winner ? 'AB'[match.sides.indexOf(winner)] : '',
      },
      context,
      participants,
      score,
      replay: replaySources(match),
    };
  });

  open.get(`${TOURNAMENT}/published-replays`, (asked) => {
    const leastViews = text(asked.is_hot) === '1' ? POPULAR : 0;
    const recorded = tournaments.findRecorded(keywordOf(asked), leastViews);
    if (text(asked.sort) === 'hot') recorded.sort((one, two) => two.recording.views - one.recording.views);
    return rowsOf(recorded.map(replayRecord), asked);
  });

  open.get(`${OLDER}/detail`, ({ comp_id }) => ({ info: summary(find(comp_id), clock.now()) }));

  open.get(`${OLDER}/photos`, (asked) => {
    const photos = find(asked.comp_id).photos.map(({ url, ...photo }) => ({ ...photo, url, thumb_url: url }));
    const { last_page, ...rows } = rowsOf(photos, asked, 20);
    return { ...rows, has_more: rows.current_page < last_page };
  });

  open.get(`${OLDER}/dicts`, ({ keys }) => {
    const key = text(keys);
    const labels = Object.entries(dictionaries.get(key) ?? {});
    return { [key]: labels.map(([value, label]) => ({ value, label })) };
  });
}
