import { recording as files } from '../art/recordings.ts';
import { timeText } from '../frame/times.ts';
import { talvoNumber } from '../people/people.ts';
import type { Party } from '../people/person.ts';
import {
  type Entry,
  type Match,
  type Project,
  type RecordedMatch,
  type Side,
  type Tournament,
  gameOfProject,
  signupOf,
  statusOf,
} from './tournaments.ts';

/** How the service writes tournaments, projects and matches. */

const signupModels = { solo: 'personal', friends: 'legacy_team', squad: 'platform_squad' };

const signupTimes = ({ signup }: Tournament, now: number) => ({
  signup_status: signupOf(signup, now),
  signup_start_time: signup.from,
  signup_end_time: signup.to,
});

export const summary = (tournament: Tournament, now: number) => ({
  comp_id: tournament.id,
  name: tournament.name,
  pic: tournament.picture,
  start_date: tournament.dates.from,
  end_date: tournament.dates.to,
  ...signupTimes(tournament, now),
});

const statusTexts = { signup: '报名中', running: '进行中', ended: '已结束' };

export function listItem(tournament: Tournament, now: number) {
  const { square, brief, dates, projects } = tournament;
  const event_status = statusOf(tournament, now);
  const waiting = signupOf(tournament.signup, now) === 'upcoming' ? '即将报名' : '等待开赛';
  return {
    ...summary(tournament, now),
    square_pic: square,
    brief,
    event_status,
    event_status_text: event_status === 'pending' ? waiting : statusTexts[event_status],
    start_time: dates.from,
    end_time: dates.to,
    signup_user_count: projects.flatMap(({ entries }) => entries.flatMap(({ players }) => players)).length,
    cancellation_status: 'none',
  };
}

export function gameRecord(project: Project) {
  const { title, image } = gameOfProject(project);
  return { music_name: title, music_image: image };
}

export const projectRecord = (project: Project, tournament: Tournament, now: number) => ({
  category_id: project.id,
  category_name: project.name,
  comp_game_id: project.game,
  type: project.kind === 'solo' ? 1 : 2,
  team_size: project.teamSize,
  signup_model: signupModels[project.kind],
  signup_limit: project.limit,
  ...signupTimes(tournament, now),
  signup_lock_status: project.isLocked ? 1 : 0,
  signup_pricing_mode: project.feeIsPerPerson ? 'per_person' : 'legacy',
  signup_fee_diamonds: project.fee,
  signup_fee_frozen: 0,
  require_game_record: 0,
  cancellation_status: project.isCancelled ? 'cancelled' : 'none',
  start_time: tournament.dates.from,
  end_time: tournament.dates.to,
  participation_mode_config: project.place,
  signup_count: project.entries.length,
});

const userRecord = (player: Party) => ({
  user_id: player.id,
  avatar: player.avatar,
  nickname: player.nickname,
  talvo_id: talvoNumber(player),
});

export const participant = ({ id, name, avatar, players, club }: Entry) => ({
  participant_id: id,
  name,
  avatar,
  member_count: players.length,
  members: players.map(userRecord),
  platform_team: club && { team_id: club.id, name: club.name },
});

function sideRecord(side: Side, letter: 'A' | 'B', isSolo: boolean) {
  const undecided = { id: 0, name: side as string, avatar: '', players: [], club: null };
  const { id, name, avatar, players, club } = typeof side === 'string' ? undecided : side;
  const users = players.map((player, index) => ({ ...userRecord(player), is_contact: index ? 0 : 1 }));
  return {
    id,
    side: letter,
    type: isSolo ? 'personal' : 'team',
    name,
    avatar,
    user: isSolo ? (users[0] ?? null) : null,
    team: isSolo
      ? null
      : { member_users: users, platform_team_id: club?.id ?? null, platform_team_name: club?.name ?? '' },
  };
}

export function matchRecord(match: Match) {
  const { tournament, project, stage, score, sides } = match;
  const isSolo = project.kind === 'solo';
  return {
    s_id: match.id,
    round_name: match.round,
    group_name: match.group,
    match_type: match.isBye ? 'bye' : 'normal',
    schedule_status: match.status,
    start_time: match.start,
    end_time: match.end,
    has_replay: Boolean(match.recording),
    score: { a: score[0], b: score[1] },
    participants: { a: sideRecord(sides[0], 'A', isSolo), b: sideRecord(sides[1], 'B', isSolo) },
    context: {
      comp: { comp_id: tournament.id, name: tournament.name },
      category: { category_id: project.id, category_name: project.name },
      game: gameRecord(project),
      stage: { stage_id: stage.id, stage_name: stage.name },
    },
  };
}

const coverOf = ({ id }: Match) => `/pictures/cover/${id}.svg`;

export const replaySources = (match: Match) => {
  const kept = match.recording?.in ?? [];
  return {
    m3u8_url: kept.includes('stream') ? files.stream : '',
    video_url: kept.includes('file') ? files.file : '',
    external_url: kept.includes('elsewhere') ? `https://example.com/replays/${match.id}` : '',
    cover: match.recording ? coverOf(match) : '',
  };
};

const TEN_THOUSAND = 10_000;
const twoDigits = (number: number) => String(number).padStart(2, '0');

export function replayRecord(match: RecordedMatch) {
  const { s_id, score, participants, context } = matchRecord(match);
  const { seconds, views } = match.recording;
  const count = views < TEN_THOUSAND ? views : `${(views / TEN_THOUSAND).toFixed(1)}万`;
  return {
    s_id,
    title: `${participants.a.name} 对阵 ${participants.b.name}`,
    cover: coverOf(match),
    tag_text: match.group || match.round,
    duration_text: `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`,
    publish_time_text: timeText(match.end).slice(5, 16),
    view_count_text: `${count}次观看`,
    score,
    participants,
    context,
  };
}
