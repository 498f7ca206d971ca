import { type NumberOrText, isObject } from '@/core/api/envelope';
import { readTime } from '@/core/time';

/** Ids and codes may come as numbers or as digit texts: compare them as text. */
export type Id = NumberOrText;
/** Unix seconds, or milliseconds from 1e12 on; 0 or less means that there is none. */
export type Time = number | string | null;

/** The times of projects count in milliseconds earlier than others. */
export const readProjectTime = (value: Time | undefined) => readTime(value, 1e10);

export type TournamentPage<T> = { list?: T[]; current_page?: Id; last_page?: Id; total?: Id };

/** What decides whether a tournament or a project still takes entries. */
export type SignupWindow = {
  signup_model?: string;
  cancellation_status?: string | null;
  signup_status?: string | null;
  signup_start_time?: Time;
  signup_end_time?: Time;
  start_time?: Time;
  end_time?: Time;
};

export type TournamentListItem = SignupWindow & {
  comp_id: Id;
  name?: string;
  /** The wide banner; `square_pic` is the thumbnail of the cards. */
  pic?: string;
  square_pic?: string;
  brief?: string;
  event_status?: 'signup' | 'running' | 'ended' | (string & {});
  event_status_text?: string;
  start_date?: Time;
  end_date?: Time;
  signup_user_count?: Id | null;
};

export type TournamentGame = { comp_game_id?: Id; music_name: string; music_image: string };

export type TournamentInfo = Pick<SignupWindow, 'signup_status' | 'signup_start_time' | 'signup_end_time'> & {
  comp_id?: Id;
  start_date?: Time;
  end_date?: Time;
  name: string;
  brief: string;
  /** HTML, like `rule_text`. */
  description: string;
  rule_text: string;
  pic: string;
  organizer_text: string;
  undertaker_text: string;
  venue_address: string;
  contact_phone: string;
};

/** One competition of a tournament; the service calls it a category. */
export type TournamentProject = SignupWindow & {
  category_id: Id;
  category_name: string;
  comp_game_id?: Id;
  /** 1 for single players, 2 for teams. */
  type?: Id;
  team_size?: Id;
  /** Squads of standing teams, teams made for this tournament, or single players. */
  signup_model: 'platform_squad' | 'legacy_team' | (string & {});
  /** 0 for no limit. */
  signup_limit?: Id;
  signup_lock_status?: Id;
  signup_pricing_mode: 'legacy' | 'per_person' | (string & {});
  signup_fee_diamonds?: Id;
  signup_fee_frozen?: unknown;
  require_game_record?: unknown;
  schedule_count?: unknown;
  participation_mode_config: 'online' | 'offline' | 'both' | (string & {});
  signup_count?: Id | null;
  game: TournamentGame | null;
};

export type TournamentBootstrap = {
  info: TournamentInfo;
  games: TournamentGame[];
  categories: TournamentProject[];
};

export type TournamentProjectDetail = {
  competition?: { comp_id?: Id; name?: string; pic?: string; brief?: string; venue?: string };
  project?: Partial<Omit<TournamentProject, 'game'>> & {
    cover?: string;
    game_name?: string;
    venue?: string;
    match_start_time?: Time;
    match_end_time?: Time;
  };
  /** Each field that is here goes before the same one of `project`. */
  registration?: {
    signup_limit?: Id | null;
    signup_lock_status?: Id | null;
    participation_mode?: string | null;
    team_size?: Id | null;
    signup_start_time?: Time;
    signup_end_time?: Time;
    fee?: Id | null;
  };
  schedule?: { start_time?: Time; end_time?: Time; venue?: string; mode?: string };
  content: { cover?: string; intro_html: string; rules_html: string; reward_html: string };
  game?: { music_name?: string; music_image?: string };
};

export type ScheduleUser = {
  user_id?: Id;
  avatar?: string;
  nickname?: string;
  talvo_id?: Id;
  /** 1 marks whom to ask. */
  is_contact?: Id;
};

export type ScheduleSide = {
  /** Above 0 once it is known who plays. */
  id?: Id;
  side?: 'A' | 'B' | (string & {});
  type?: 'personal' | (string & {});
  name?: string;
  avatar?: string;
  user?: ScheduleUser;
  team?: { member_users?: ScheduleUser[]; platform_team_id?: Id; platform_team_name?: string };
};

export type ScheduleContext = {
  comp?: { comp_id?: Id; name?: string };
  category?: { category_id?: Id; category_name?: string };
  game?: { music_name?: string; music_image?: string };
  stage?: { stage_id?: Id; stage_name?: string };
};

type Score = { a?: Id | null; b?: Id | null };
type Sides = { a?: ScheduleSide; b?: ScheduleSide };
type Match = {
  s_id: Id;
  round_name?: string;
  group_name?: string;
  match_type?: string;
  schedule_status?: Id | null;
  start_time?: Time;
  end_time?: Time;
};

/** One published match in a list. */
export type TournamentSchedule = Match & {
  has_replay?: boolean;
  score?: Score;
  participants?: Sides;
  context?: ScheduleContext;
};

export type TournamentScheduleDetail = {
  schedule: Match & { result_confirm_status?: Id; venue_name?: string; winner_side?: string };
  context?: ScheduleContext;
  participants?: Sides;
  score?: Score;
  replay?: ScheduleReplay;
};

export type ScheduleReplay = {
  m3u8_url?: string | null;
  video_url?: string | null;
  external_url?: string | null;
  cover?: string | null;
};

export type TournamentReplay = {
  s_id: Id;
  title?: string;
  cover?: string;
  tag_text?: string;
  duration_text?: string;
  publish_time_text?: string;
  view_count_text?: string;
  score?: Score;
  participants?: { a?: { name?: string }; b?: { name?: string } };
  context?: { comp?: { name?: string }; game?: { music_name?: string } };
};

export type TournamentPhoto = {
  id: Id;
  url?: string;
  thumb_url?: string;
  width?: Id;
  height?: Id;
};

export type TournamentPhotoPage = TournamentPage<TournamentPhoto> & { has_more?: boolean };

export type ProjectParticipant = {
  participant_id: number;
  name: string;
  avatar: string;
  member_count: number;
  members: unknown[];
  platform_team: { team_id: number; name: string } | null;
};

export type ProjectParticipantPage = {
  participant_type: 'team' | 'personal';
  total: number;
  current_page: number;
  last_page: number;
  list: ProjectParticipant[];
};

export type TournamentDictEntry = { value: Id; label: string };

/** A team that players form for one tournament; the standing ones are another thing. */
export type TournamentTeam = {
  team_id: Id;
  team_name?: string;
  team_logo?: string;
  team_intro?: string;
  /** 1 once the captain has handed the team in for its check. */
  audit_status?: Id;
  recruit_status?: Id;
  member_count?: Id;
  member_limit?: Id;
};

export type TournamentTeamMember = {
  member_id: Id;
  user_id?: Id;
  nickname_snapshot?: string;
  avatar?: string;
  is_captain?: Id;
  create_time?: Time;
  game_record?: { role_name?: string; game_nickname?: string; level_name?: string; mmr?: Id; kd?: Id };
};

export type TournamentTeamDetail = {
  team?: TournamentTeam;
  comp?: { comp_title?: string };
  game?: { music_id?: Id; music_name?: string };
  category?: { category_name?: string; signup_start_time?: Time; signup_end_time?: Time };
  members?: TournamentTeamMember[];
  applications?: TournamentTeamMember[];
  current_user_role?: 'captain' | 'member' | 'applicant' | 'none';
};

export type TournamentGameRecord = { record_images?: string[]; record_text?: string };

export type RegisteredTournamentItem = {
  comp_id: Id;
  title?: string;
  logo?: string;
  comp_event_status?: string;
  display_item?: { summary?: string; time_text?: string };
};

export type MyTournamentTeamItem = {
  team: Pick<TournamentTeam, 'team_id' | 'team_name' | 'team_logo'>;
  subtitle?: string;
  member_role_text?: string;
};

export type TournamentTeamLogo = { id: Id; logo_url: string; title?: string };

type Raw = Record<string, unknown>;

const rows = (value: unknown): Raw[] => (Array.isArray(value) ? value.filter(isObject) : []);
const textOf = (value: unknown): string => (value ? String(value) : '');
/** A project without a game id belongs to a game without one. */
const gameKey = (id: unknown): string => String(id ?? '');

const pick = <T>(raw: Raw, names: (keyof T & string)[]): Partial<T> =>
  Object.fromEntries(names.map((name) => [name, raw[name]])) as Partial<T>;

const infoFields: (keyof TournamentInfo)[] = [
  'comp_id',
  'start_date',
  'end_date',
  'signup_start_time',
  'signup_end_time',
  'signup_status',
];

const projectFields: (keyof TournamentProject)[] = [
  'category_id',
  'comp_game_id',
  'type',
  'team_size',
  'signup_limit',
  'signup_status',
  'signup_start_time',
  'signup_end_time',
  'signup_lock_status',
  'signup_fee_diamonds',
  'signup_fee_frozen',
  'require_game_record',
  'schedule_count',
  'cancellation_status',
  'start_time',
  'end_time',
  'signup_count',
];

/** Makes every text and list of the reply present, and joins each project to its game. */
export function normalizeTournamentBootstrap(reply: unknown): TournamentBootstrap {
  const raw = isObject(reply) ? reply : {};
  const info = isObject(raw.info) ? raw.info : {};
  const games = rows(raw.games).map((game) => ({
    comp_game_id: game.comp_game_id as Id,
    music_name: textOf(game.music_name),
    music_image: textOf(game.music_image),
  }));
  const gameOf = new Map(games.map((game) => [gameKey(game.comp_game_id), game]));

  return {
    info: {
      ...pick<TournamentInfo>(info, infoFields),
      name: textOf(info.name),
      brief: textOf(info.brief),
      description: textOf(info.description),
      rule_text: textOf(info.rule_text),
      pic: textOf(info.pic),
      organizer_text: textOf(info.organizer_text),
      undertaker_text: textOf(info.undertaker_text),
      venue_address: textOf(info.venue_address),
      contact_phone: textOf(info.contact_phone),
    },
    games,
    categories: rows(raw.categories).map((project) => ({
      ...pick<TournamentProject>(project, projectFields),
      category_id: project.category_id as Id,
      category_name: textOf(project.category_name),
      signup_model: textOf(project.signup_model),
      signup_pricing_mode: textOf(project.signup_pricing_mode) || 'legacy',
      participation_mode_config: textOf(project.participation_mode_config) || 'online',
      game: gameOf.get(gameKey(project.comp_game_id)) ?? null,
    })),
  };
}
