// The records of the platform team. Those of a tournament's temporary team stand in the tournaments area.
import {
  type Fields,
  asId,
  asNumber,
  asNumberOrNull,
  asText,
  asTextOrNull,
  listOf,
  orNull,
  recordOf,
} from '@/core/api/readers';

export const readTeam = recordOf({
  id: asNumber,
  name: asText,
  /** Some replies name the logo so. */
  team_logo: asText,
  logo: asText,
  cover: asText,
  intro: asText,
  industry: asText,
  announcement: asText,
  member_count: asNumberOrNull,
  member_limit: asNumberOrNull,
  /** A grade or a score; the service's 0 is none. */
  rating: asId,
  match_count: asNumberOrNull,
  created_days: asNumberOrNull,
  /** "approved" or "rejected"; anything else is under review. */
  review_status: asText,
  review_reason: asText,
  province_code: asText,
  province_name: asText,
  city_code: asText,
  city_name: asText,
  district_code: asText,
  district_name: asText,
  /** The team's heat goes by three names. */
  activity_score: asTextOrNull,
  activity: asTextOrNull,
  hot_score: asTextOrNull,
  /** "disbanded" once it is. */
  status: asText,
});
export type PlatformTeam = ReturnType<typeof readTeam>;

/** Only such a team is public, takes applications and has channels. */
export const isApproved = (team: PlatformTeam | null | undefined) => team?.review_status === 'approved';

export const isUnderReview = (team: PlatformTeam) => !isApproved(team) && team.review_status !== 'rejected';

const player = { user_id: asNumber, nickname: asText, avatar: asText };

export const readMember = recordOf({
  ...player,
  talvo_id: asText,
  /** "captain", "vice_captain", "core" or "member". */
  role: asText,
  /** Presence goes by three names. */
  online_status: asTextOrNull,
  status_text: asTextOrNull,
  status: asTextOrNull,
  game_id: asText,
  /** Either tells that the member has entered a project with a squad; registration reads them by its own rule. */
  is_registered: (flag) => flag,
  entry_squad_name: asText,
});
export type PlatformTeamMember = ReturnType<typeof readMember>;

const membership = {
  team: orNull(readTeam),
  /** A member's role, or "none". */
  my_role: asText,
};

export const readMembership = recordOf(membership);
export type PlatformTeamMembership = ReturnType<typeof readMembership>;

export const readDetail = recordOf({
  ...membership,
  members: listOf(readMember),
  /** Empty unless the user has applied. */
  application_status: asText,
});
export type PlatformTeamDetail = ReturnType<typeof readDetail>;

/** A captain is told who applied, an applicant where. */
export const readApplication = recordOf({
  id: asNumber,
  nickname: asText,
  talvo_id: asText,
  message: asText,
  team_id: asNumber,
  team_name: asText,
});
export type PlatformTeamApplication = ReturnType<typeof readApplication>;

export const readChannel = ({ channel_key, key, name, label }: Fields) => ({
  key: asText(channel_key) || asText(key),
  label: asText(name) || asText(label),
});
export type PlatformTeamChannel = ReturnType<typeof readChannel>;

export const readMessage = recordOf({
  ...player,
  id: asText,
  talvo_id: asText,
  content: asText,
  /** Unix seconds. */
  created_at: asNumber,
});
export type PlatformTeamMessage = ReturnType<typeof readMessage>;

export const readHonor = recordOf({
  /** Not every honour has one. */
  id: asId,
  comp_name: asText,
  category_name: asText,
  squad_name: asText,
  squad_id: asId,
  /** 0 where taking part is all that is confirmed. */
  placement_rank: asNumber,
  /** For `readTime`. */
  confirmed_at: asNumber,
  members: listOf(recordOf(player)),
});
export type PlatformTeamHonor = ReturnType<typeof readHonor>;
