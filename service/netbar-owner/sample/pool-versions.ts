import type { Lottery } from '../../home-netbar/lottery.ts';
import { BLUE_WHALE } from '../../home-netbar/sample/venues.ts';
import type { Venues } from '../../home-netbar/venues.ts';
import type { PoolVersions } from '../pool-versions.ts';

type Setting = { venues: Venues; lottery: Lottery; poolVersions: PoolVersions };

/** The ready owner's pool has a version in every status. */
export function revisePool({ venues, lottery, poolVersions }: Setting) {
  const venue = venues.find(BLUE_WHALE);
  const pool = lottery.poolOf(venue);
  const first = (count: number) => pool.prizes.slice(0, count).map((prize) => ({ ...prize }));
  pool.version = 2;
  const versions = poolVersions.of(venue);
  versions.push({ id: 1, status: 'archived', prizes: first(3) });
  versions.unshift(
    { id: 5, status: 'draft', prizes: first(6) },
    { id: 4, status: 'pending', prizes: first(5) },
    { id: 3, status: 'rejected', rejectReason: '奖品图片与实物不符，请更换', prizes: first(4) },
  );
}
