import { minutesAgo, timeText } from '../frame/times.ts';
import type { People, Person } from '../people/people.ts';
import { type Companion, gameOf } from './companions.ts';

/** A paid order that is being served, or waits for its turn. */
export type QueuedOrder = { companion: Companion; buyer: Person; count: number; at: number; isServed: boolean };

export function sampleQueue(people: People, [first, second]: Companion[]): QueuedOrder[] {
  return [
    { companion: first!, buyer: people.named('拾光'), count: 3, at: minutesAgo(52), isServed: true },
    { companion: first!, buyer: people.named('小满不打野'), count: 2, at: minutesAgo(24), isServed: false },
    { companion: second!, buyer: people.named('青柠'), count: 1, at: minutesAgo(9), isServed: false },
  ];
}

/** Anybody may see a queue, so it names no buyer. */
export const progressRecord = (queue: QueuedOrder[], me: Person | null) => ({
  serving_count: queue.filter(({ isServed }) => isServed).length,
  waiting_count: queue.filter(({ isServed }) => !isServed).length,
  list: queue.map(({ companion, buyer, count, at, isServed }) => ({
    game_title: gameOf(companion).title,
    num: count,
    danwei: companion.unit,
    create_time_text: timeText(at).slice(5, 16),
    status_text: isServed ? '服务中' : '待服务',
    is_mine: buyer === me ? 1 : 0,
  })),
});
