import { Refusal } from '../frame/calls.ts';
import type { Clock } from '../frame/clock.ts';
import { minutesAgo } from '../frame/times.ts';
import type { Entry, Person } from './person.ts';

export const toCents = (amount: number) => Math.round(amount * 100) / 100;

/** Every change of a balance goes through here, so that the log always adds up to it. */
export function createWallet(clock: Clock) {
  function earn(person: Person, exactly: number, description: string) {
    const amount = toCents(exactly);
    person.money = toCents(person.money + amount);
    person.entries.unshift({ amount, description, at: clock.now() });
  }

  function spend(person: Person, exactly: number, description: string) {
    const amount = toCents(exactly);
    // Clients offer a recharge for these very words.
    if (amount > person.money) throw new Refusal('余额不足');
    earn(person, -amount, description);
  }

  return { earn, spend };
}

const usual = [
  [-52, '赠送礼物：生日蛋糕'],
  [20, '每日签到奖励'],
  [-120, '预约陪玩：王者荣耀 2 局'],
  [-10, '赠送礼物：玫瑰'],
  [66, '赛事竞猜奖励'],
  [-30, '赛事报名：周末水友赛'],
] as const;

/** The log of somebody who has been here for a while, down to the recharge that it all began with. */
export function earlierEntries(balance: number): Entry[] {
  if (balance < 1000) return balance ? [{ amount: balance, description: '钻石充值', at: minutesAgo(9000) }] : [];
  const entries = Array.from({ length: 26 }, (_, index) => {
    const [amount, description] = usual[index % usual.length]!;
    return { amount, description, at: minutesAgo(95 + index * 1130) };
  });
  const sum = entries.reduce((total, { amount }) => total + amount, 0);
  return [...entries, { amount: balance - sum, description: '钻石充值', at: minutesAgo(40_000) }];
}
