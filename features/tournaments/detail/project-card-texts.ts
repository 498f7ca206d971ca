import { type Time, type TournamentProject, readProjectTime } from '../records';
import { dayText } from './dates';

function signupDay(time: Time): string {
  const date = readProjectTime(time);
  return date ? dayText(date).replace(/^0/, '') : '';
}

export const signupDaysText = ({ signup_start_time, signup_end_time }: TournamentProject): string =>
  [signup_start_time, signup_end_time].map(signupDay).filter(Boolean).join(' - ') || '报名时间以赛事安排为准';

function sizeText({ team_size, signup_pricing_mode, type }: TournamentProject): string {
  // Who pays for each player may bring more of them.
  if (team_size) return `每队${signup_pricing_mode === 'per_person' ? '至少' : ''} ${team_size} 人`;
  return type === 1 ? '个人项目' : '战队项目';
}

/** Its size, who signed up and how many may; what the service doesn't say is left out. */
export function projectFacts(project: TournamentProject): string[] {
  const { signup_count, signup_limit } = project;
  const facts = [sizeText(project)];
  if (signup_count !== null) facts.push(`已报名 ${signup_count} 人`);
  if (signup_limit !== null) facts.push(`上限 ${signup_limit || '不限'}`);
  return facts;
}
