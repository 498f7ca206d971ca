import type { Paged } from '@/core/loading/paging';

import { getTournamentListV3 } from '../api';
import type { TournamentListItem } from '../records';

export type TournamentList = Paged<TournamentListItem>;

type Query = { page: number; keyword?: string; event_status?: string; is_hot?: 1 };

const PAGE_SIZE = 10;

export const getTournamentPage = (query: Query, signal?: AbortSignal): Promise<TournamentList> =>
  getTournamentListV3({ ...query, limit: PAGE_SIZE }, { signal });
