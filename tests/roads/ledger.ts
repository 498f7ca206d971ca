import { toCents } from '../../service/people/wallet.ts';
import type { World } from '../../service/world.ts';
import { expect } from '../support.ts';

/** Whatever a road did, nobody has a diamond that their log doesn't account for. */
export function expectLedgersToAddUp({ world }: { world: World }): void {
  const ledgers = world.people.all.map(({ nickname, money, entries }) => ({
    nickname,
    balance: money,
    logged: toCents(entries.reduce((sum, { amount }) => sum + amount, 0)),
  }));
  expect(
    ledgers.filter(({ balance, logged }) => balance !== logged),
    'people whose diamond log does not add up to their balance',
  ).toEqual([]);
}
