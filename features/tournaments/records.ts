import { type NumberOrText, isObject } from '@/core/api/envelope';
import {
  asFlag,
  asId,
  asNumber,
  asNumberOrNull,
  asRecord,
  asText,
  asTextOrNull,
  asTexts,
  isWhole,
  listOf,
  orNull,
  recordOf,
} from '@/core/api/readers';
import { readTime } from '@/core/time';

/** A tournament says 0 for a text that it doesn't have. */
const asInfoText = (value: unknown) => asText(value || '');

/** Unix seconds or milliseconds, for `readTime`; now and then a date that somebody wrote out. */
export type Time = NumberOrText | null;
const asTime: (value: unknown) => Time = asTextOrNull;

/** The times of projects count in milliseconds earlier than others. */
export const readProjectTime = (time: Time) => readTime(time, 1e10);

// Tournaments and their projects

const signupPeriod = { signup_start_time: asTime, signup_end_time: asTime };
const matchPeriod = { start_time: asTime, end_time: asTime };

const signupWindow = {
  ...signupPeriod,
  ...matchPeriod,
  signup_status: asText,
  /** "platform_squad" for squads of standing teams, "legacy_team" for teams made for this tournament. */
  signup_model: asInfoText,
  cancellation_status: asInfoText,
};

export const readListItem = recordOf({
  ...signupWindow,
  comp_id: asId,
  name: asText,
  /** The wide banner; `square_pic` is the thumbnail of the cards. */
  pic: asText,
  square_pic: asText,
  brief: asText,
  /** "signup", "running" or "ended". */
  event_status: asText,
  event_status_text: asText,
  start_date: asTime,
  end_date: asTime,
  signup_user_count: asNumberOrNull,
});
export type TournamentListItem = ReturnType<typeof readListItem>;

/** What decides whether a tournament or a project still takes entries. */
export type SignupWindow = Partial<Pick<TournamentListItem, keyof typeof signupWindow>>;

export const readInfo = recordOf({
  ...signupPeriod,
  signup_status: asText,
  comp_id: asId,
  start_date: asTime,
  end_date: asTime,
  name: asInfoText,
  brief: asInfoText,
  /** HTML, like `rule_text`. */
  description: asInfoText,
  rule_text: asInfoText,
  pic: asInfoText,
  organizer_text: asInfoText,
  undertaker_text: asInfoText,
  venue_address: asInfoText,
  contact_phone: asInfoText,
});
export type TournamentInfo = ReturnType<typeof readInfo>;

const readGame = recordOf({ comp_game_id: asId, music_name: asInfoText, music_image: asInfoText });
export type TournamentGame = ReturnType<typeof readGame>;

const projectFields = {
  ...signupWindow,
  category_id: asId,
  category_name: asInfoText,
  comp_game_id: asId,
  /** 1 for single players, 2 for teams. */
  type: asNumberOrNull,
  team_size: asNumber,
  signup_count: asNumberOrNull,
  /** 0 for no limit. */
  signup_limit: asNumberOrNull,
  signup_lock_status: asNumber,
  /** "legacy" or "per_person". */
  signup_pricing_mode: asInfoText,
  signup_fee_diamonds: asText,
  require_game_record: asFlag,
  /** "online", "offline" or "both". */
  participation_mode_config: asInfoText,
};

const readBootstrap = recordOf({
  info: readInfo,
  games: listOf(readGame),
  categories: listOf(recordOf(projectFields)),
});

/** Joins each project to its game, and fills in what it leaves unsaid. */
export function normalizeTournamentBootstrap(reply: unknown) {
  const { info, games, categories } = readBootstrap(reply);
  return {
    info,
    games,
    categories: categories.map((project) => ({
      ...project,
      signup_pricing_mode: project.signup_pricing_mode || 'legacy',
      participation_mode_config: project.participation_mode_config || 'online',
      game: games.findLast((game) => game.comp_game_id === project.comp_game_id) ?? null,
    })),
  };
}
export type TournamentBootstrap = ReturnType<typeof normalizeTournamentBootstrap>;
/** One competition of a tournament; the service calls it a category. */
export type TournamentProject = TournamentBootstrap['categories'][number];

const readProjectParts = recordOf({
  competition: recordOf({ comp_id: asId, name: asText, pic: asText, brief: asText, venue: asText }),
  project: recordOf({
    ...projectFields,
    cover: asText,
    game_name: asText,
    venue: asText,
    match_start_time: asTime,
    match_end_time: asTime,
  }),
  /** What is said here goes before the same field of `project`. */
  registration: recordOf({
    ...signupPeriod,
    signup_limit: asNumberOrNull,
    signup_lock_status: asNumberOrNull,
    participation_mode: asText,
    team_size: asNumber,
    fee: asTextOrNull,
  }),
  schedule: recordOf({ ...matchPeriod, venue: asText, mode: asText }),
  content: recordOf({ cover: asText, intro_html: asText, rules_html: asText, reward_html: asText }),
  game: readGame,
});

export const readProjectDetail = (reply: unknown) => ({
  ...readProjectParts(reply),
  /** A reply may tell of the tournament only. */
  hasProject: Boolean(asRecord(reply)?.project),
});
export type TournamentProjectDetail = ReturnType<typeof readProjectDetail>;

// Matches

const readUser = recordOf({ user_id: asId, avatar: asText, nickname: asText, talvo_id: asId, is_contact: asFlag });
export type ScheduleUser = ReturnType<typeof readUser>;

const readSide = recordOf({
  /** Above 0 once it is known who plays. */
  id: asNumber,
  /** "A" or "B". */
  side: asText,
  /** "personal" for a `user`; anything else is a `team`. */
  type: asText,
  name: asText,
  avatar: asText,
  user: readUser,
  team: recordOf({ member_users: listOf(readUser), platform_team_id: asId, platform_team_name: asText }),
});
export type ScheduleSide = ReturnType<typeof readSide>;

const readContext = recordOf({
  comp: recordOf({ comp_id: asId, name: asText }),
  category: recordOf({ category_id: asId, category_name: asText }),
  game: readGame,
  stage: recordOf({ stage_id: asId, stage_name: asText }),
});
export type ScheduleContext = ReturnType<typeof readContext>;

const matchFields = {
  ...matchPeriod,
  s_id: asId,
  round_name: asText,
  group_name: asText,
  match_type: asText,
  schedule_status: asNumberOrNull,
};

const pairing = {
  participants: recordOf({ a: readSide, b: readSide }),
  score: recordOf({ a: asText, b: asText }),
  context: readContext,
};

/** One published match in a list. */
export const readSchedule = recordOf({ ...matchFields, ...pairing, has_replay: asFlag });
export type TournamentSchedule = ReturnType<typeof readSchedule>;

export const readScheduleDetail = recordOf({
  ...pairing,
  schedule: recordOf({ ...matchFields, result_confirm_status: asNumber, venue_name: asText, winner_side: asText }),
  replay: recordOf({ m3u8_url: asText, video_url: asText, external_url: asText, cover: asText }),
});
export type TournamentScheduleDetail = ReturnType<typeof readScheduleDetail>;
export type ScheduleReplay = TournamentScheduleDetail['replay'];

export const readReplay = recordOf({
  ...pairing,
  /** A replay that names either side's score has one, be it null. */
  score: orNull(({ a, b }) => (a === undefined && b === undefined ? null : { a: asNumber(a), b: asNumber(b) })),
  s_id: asId,
  title: asText,
  cover: asText,
  tag_text: asText,
  duration_text: asText,
  publish_time_text: asText,
  view_count_text: asText,
});
export type TournamentReplay = ReturnType<typeof readReplay>;

// Photos, dictionaries and rosters

export const readPhoto = recordOf({ id: asId, url: asText, thumb_url: asText, width: asNumber, height: asNumber });
export type TournamentPhoto = ReturnType<typeof readPhoto>;

export const readPhotoPage = recordOf({
  list: listOf(readPhoto),
  current_page: asNumber,
  total: asNumber,
  has_more: (value) => value === true,
});

export const readDictEntry = recordOf({ value: asText, label: asText });
export type TournamentDictEntry = ReturnType<typeof readDictEntry>;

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

const isParticipant = (entry: unknown) =>
  isObject(entry) &&
  isWhole(entry.participant_id, 1) &&
  typeof entry.name === 'string' &&
  typeof entry.avatar === 'string' &&
  isWhole(entry.member_count, 0) &&
  Array.isArray(entry.members) &&
  (entry.platform_team === null ||
    (isObject(entry.platform_team) &&
      isWhole(entry.platform_team.team_id, 1) &&
      typeof entry.platform_team.name === 'string'));

export const isParticipantPage = (page: unknown): page is ProjectParticipantPage =>
  isObject(page) &&
  (page.participant_type === 'team' || page.participant_type === 'personal') &&
  isWhole(page.total, 0) &&
  isWhole(page.current_page, 1) &&
  isWhole(page.last_page, 0) &&
  Array.isArray(page.list) &&
  page.list.every(isParticipant);

// The signed-in user's own teams, tournaments and records

/** What handing a team in for its check changes; `audit_status` is 1 from then on. */
export const readTeamAudit = recordOf({ team_id: asId, audit_status: asNumber, recruit_status: asNumber });

/** A team that players form for one tournament; the standing ones are another thing. */
const readTeam = recordOf({
  team_id: asId,
  team_name: asText,
  team_logo: asText,
  team_intro: asText,
  audit_status: asNumber,
  recruit_status: asNumber,
  member_count: asNumberOrNull,
  member_limit: asNumberOrNull,
});
export type TournamentTeam = ReturnType<typeof readTeam>;

const readMember = recordOf({
  member_id: asId,
  user_id: asId,
  nickname_snapshot: asText,
  avatar: asText,
  is_captain: asFlag,
  create_time: asTime,
  game_record: recordOf({ role_name: asText, game_nickname: asText, level_name: asText, mmr: asText, kd: asText }),
});
export type TournamentTeamMember = ReturnType<typeof readMember>;

export const readTeamDetail = recordOf({
  team: orNull(readTeam),
  comp: recordOf({ comp_title: asText }),
  game: recordOf({ music_id: asId, music_name: asText }),
  category: recordOf({ ...signupPeriod, category_name: asText }),
  members: listOf(readMember),
  applications: listOf(readMember),
  /** "captain", "member", "applicant" or "none". */
  current_user_role: asText,
});
export type TournamentTeamDetail = ReturnType<typeof readTeamDetail>;

export const readGameRecord = recordOf({
  record_images: asTexts,
  record_text: asText,
});
export type TournamentGameRecord = ReturnType<typeof readGameRecord>;

export const readRegisteredItem = recordOf({
  comp_id: asId,
  title: asText,
  logo: asText,
  comp_event_status: asText,
  display_item: recordOf({ summary: asText, time_text: asText }),
});
export type RegisteredTournamentItem = ReturnType<typeof readRegisteredItem>;

export const readMyTeamItem = recordOf({ team: readTeam, subtitle: asText, member_role_text: asText });
export type MyTournamentTeamItem = ReturnType<typeof readMyTeamItem>;

export const readTeamLogo = recordOf({ id: asId, logo_url: asText, title: asText });
export type TournamentTeamLogo = ReturnType<typeof readTeamLogo>;
