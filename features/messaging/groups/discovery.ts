import { listOf } from '@/core/api/readers';

import { discoverGroups } from '../api';
import { type DiscoveredGroup, readDiscoveredGroup } from './records';

/** The pages so far. `loadedCount` counts the rows that came twice too. */
export type Discovery = { rows: DiscoveredGroup[]; page: number; loadedCount: number; total: number };

export async function askForGroups(query: string, page: number): Promise<Discovery> {
  const { list, total } = await discoverGroups({ query, page });
  // An empty page is the last, whatever the total says.
  return { rows: listOf(readDiscoveredGroup)(list), page, loadedCount: list.length, total: list.length && total };
}

/** Pages shift when groups are founded, so a group may come again. */
export function joinGroups(next: Discovery, held: Discovery): Discovery {
  const known = new Set(held.rows.map(({ id }) => id).filter(Boolean));
  const rows = [...held.rows, ...next.rows.filter(({ id }) => !known.has(id))];
  return { ...next, rows, loadedCount: held.loadedCount + next.loadedCount };
}
