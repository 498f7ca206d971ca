import type { Clock } from '../frame/clock.ts';
import { dayText, minutesAgo } from '../frame/times.ts';
import type { Growth, Person } from './person.ts';

const HIGHEST_LEVEL = 100;

/** All the experience that a level takes. */
export const experienceFor = (level: number) => 5 * (level - 1) * (level + 8);

export function levelOf({ experience }: Person): number {
  let level = 1;
  while (level < HIGHEST_LEVEL && experience >= experienceFor(level + 1)) level += 1;
  return level;
}

export function createLevels(clock: Clock) {
  /** Some events count only up to a daily limit. */
  function grow(person: Person, event: string, experience: number, dailyLimit = Infinity) {
    const today = dayText(clock.now());
    const counted = person.growth.filter((entry) => entry.event === event && dayText(entry.at) === today);
    const left = dailyLimit - counted.reduce((sum, entry) => sum + entry.experience, 0);
    const earned = Math.min(experience, left);
    if (earned <= 0) return;
    person.experience += earned;
    person.growth.unshift({ event, experience: earned, at: clock.now() });
  }

  return { grow };
}

const habits = [
  ['每日签到', 10],
  ['发布帖子', 20],
  ['发表评论', 2],
  ['每日签到', 10],
  ['赠送普通礼物', 36],
  ['发表评论', 2],
] as const;

/** Everything that made somebody's level, newest first: what happened here, and the days before it. */
export function growthOf({ experience, growth }: Person): Growth[] {
  const all = [...growth];
  let rest = experience - growth.reduce((sum, entry) => sum + entry.experience, 0);
  for (let day = 0; rest > 0; day += 1) {
    const [event, usual] = habits[day % habits.length]!;
    const earned = Math.min(usual, rest);
    all.push({ event, experience: earned, at: minutesAgo(200 + day * 610) });
    rest -= earned;
  }
  return all;
}
