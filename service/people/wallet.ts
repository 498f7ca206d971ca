import { Refusal } from '../frame/calls.ts';
import { minutesAgo, now } from '../frame/times.ts';
import type { Person } from './people.ts';

/** Every change of a balance goes through here, so that the log always adds up to it. */
export type Entry = { amount: number; description: string; at: number };

export function earn(person: Person, amount: number, description: string) {
  person.money += amount;
  person.entries.unshift({ amount, description, at: now() });
}

export function spend(person: Person, amount: number, description: string) {
  if (amount > person.money) throw new Refusal('钻石余额不足，请先充值');
  earn(person, -amount, description);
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
