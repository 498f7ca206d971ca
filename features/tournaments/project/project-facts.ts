/*
 * Turns a project record into display text: the signup offer, the labelled facts, the feature
 * tiles and the short labels. The functions work from the record they are given and keep no state.
 * isPersonalProject and getParticipationText sit beneath several of the others, so a change in
 * what they return shows in subtitle, facts and features alike. Where registration or schedule can
 * give the same thing as project, project is the fallback.
 */
import { dateText } from '@/core/time';

import { type Time, type TournamentProjectDetail, readProjectTime } from '../records';
import { SIGNUP_TEXTS, formatTournamentFee, signupOf } from '../signup';

type Project = TournamentProjectDetail['project'];

const UNSETTLED = '以赛事安排为准';

/**
 * The comparison is strict: a text '1' would count as a team, so the record has to hold a number.
 */
export const isPersonalProject = ({ type }: Project): boolean => type === 1;

/** "5v5", where it is known how many play. */
export function getProjectModeLabel(project: Project): string {
  if (isPersonalProject(project)) return '1v1';
  const size = project.team_size;
  // A team_size of 5 gives "5v5"; 0 gives the general word.
  return size > 0 ? `${size}v${size}` : '赛事项目';
}

export function getParticipationText({ project, registration }: TournamentProjectDetail): string {
  // Wording from the registration wins and is passed on as it stands, so callers can't count on
  // getting one of the three fixed texts below.
  if (registration.participation_mode) return registration.participation_mode;
  if (project.participation_mode_config === 'both') return '线上或线下';
  return project.participation_mode_config === 'offline' ? '仅线下' : '仅线上';
}

export function getProjectSubtitle(record: TournamentProjectDetail): string {
  const size = record.project.team_size || '团队';
  const players = isPersonalProject(record.project) ? '1人出战' : `${size}人组队`;
  return `${players} · ${getParticipationText(record)}`;
}

type SignupOffer = {
  label: string;
  hint: string;
  /** Null where nobody can sign up from here. */
  path: '/events/squad-signup' | '/events/personal-signup' | null;
};

export function getSignupOffer({ project, registration }: TournamentProjectDetail): SignupOffer {
  const closed = { hint: '当前项目暂不可报名', path: null };
  // `??` lets a registration value of 0 override a project's 1, which is how a lock is lifted;
  // null or undefined falls back to the project.
  const isLocked = (registration.signup_lock_status ?? project.signup_lock_status) === 1;
  if (isLocked) return { ...closed, label: '名单已锁定' };
  const signup = signupOf(project);
  if (signup !== 'open') return { ...closed, label: SIGNUP_TEXTS[signup] };

  const isPersonal = isPersonalProject(project);
  const hint = isPersonal ? '个人可直接报名' : '仅队长可报名';
  // Comes before the personal check, so a platform_squad project of type 1 still goes to squad
  // signup.
  if (project.signup_model === 'platform_squad') return { hint, label: '立即报名', path: '/events/squad-signup' };
  if (isPersonal) return { hint, label: '立即报名', path: '/events/personal-signup' };
  // A team project under another signup model keeps the team hint but has no path.
  return { hint, label: '暂不可报名', path: null };
}

function dayText(time: Time): string {
  const date = readProjectTime(time);
  return date ? dateText(date) : '';
}

/** Of each side the first time that says something. */
function rangeText(starts: Time[], ends: Time[]): string {
  // Start times [0, noon] give ['', '2026.05.09'], and `find(Boolean)` takes the second. A side
  // without a readable time is undefined and is dropped below, so one known day stands without a
  // dash.
  const days = [starts, ends].map((times) => times.map(dayText).find(Boolean));
  return days.filter(Boolean).join(' - ') || UNSETTLED;
}

function placeText(record: TournamentProjectDetail): string {
  const { schedule, project, competition } = record;
  const venue = schedule.venue || project.venue || competition.venue;
  if (venue) return venue;
  // The keys must match getParticipationText's wording exactly. Mixed or custom wording misses
  // both and takes the fallback.
  const places: Record<string, string> = { 仅线上: '线上赛场', 仅线下: '线下赛场' };
  return places[getParticipationText(record)] ?? '线上或线下赛场';
}

function playersText(project: Project): string {
  if (isPersonalProject(project)) return '1人（个人参赛）';
  // A team_size of 0 is shown as 1.
  const size = Math.max(1, project.team_size);
  const players = project.signup_pricing_mode === 'per_person' ? `至少 ${size} 人 / 队，人数无上限` : `${size} 人 / 队`;
  return `${players}（需从战队成员中选择）`;
}

export type ProjectFact = { label: string; value: string; isPrice?: true };

export function getProjectFacts(record: TournamentProjectDetail): ProjectFact[] {
  const { project, registration, schedule, game } = record;
  const isPersonal = isPersonalProject(project);
  // `??` keeps a registration limit of 0, which means unlimited: 0 over a project's 32 gives 不限名额,
  // where `||` would give 32.
  const limit = registration.signup_limit ?? project.signup_limit ?? 0;
  const mode = [game.music_name, project.category_name, getProjectModeLabel(project)].filter(Boolean).join(' · ');
  const feeUnit = isPersonal || project.signup_pricing_mode === 'per_person' ? '人' : '队';
  return [
    {
      label: '比赛时间',
      value: rangeText(
        [schedule.start_time, project.match_start_time, project.start_time],
        [schedule.end_time, project.match_end_time, project.end_time],
      ),
    },
    { label: '比赛地点', value: placeText(record) },
    { label: '比赛规模', value: limit > 0 ? `${limit} ${isPersonal ? '人' : '支队伍'}` : '不限名额' },
    {
      label: '报名时间',
      value: rangeText(
        [registration.signup_start_time, project.signup_start_time],
        [registration.signup_end_time, project.signup_end_time],
      ),
    },
    {
      label: '报名费用',
      value: formatTournamentFee(registration.fee ?? project.signup_fee_diamonds, feeUnit),
      isPrice: true,
    },
    { label: '比赛模式', value: schedule.mode || mode },
    { label: '参赛人数', value: playersText(project) },
  ];
}

export function getProjectFeatures(record: TournamentProjectDetail) {
  const { project, registration, game } = record;
  const alone = isPersonalProject(project) ? '个人出战' : '团队出战';
  // `as const` keeps the icon names as literal types, which the Ionicons name prop needs.
  return [
    {
      icon: 'people',
      title: registration.team_size ? `${registration.team_size}人组队` : alone,
      subtitle: '参赛形式',
    },
    { icon: 'game-controller', title: game.music_name || project.game_name || '赛事项目', subtitle: '精彩对决' },
    { icon: 'location', title: getParticipationText(record), subtitle: '参赛方式' },
    { icon: 'gift', title: '丰厚奖励', subtitle: '详情查看奖励' },
  ] as const;
}
