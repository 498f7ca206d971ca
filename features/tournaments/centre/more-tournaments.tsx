import type { Load } from '@/core/loading/loader';
import { hasMore } from '@/core/loading/paging';
import { Dark } from '@/ui/kits';
import { LoadMore } from '@/ui/list/load-more';

import type { TournamentList } from './tournament-page';

type MoreTournamentsProps = { load: Load<TournamentList>; onPress: (list: TournamentList) => void };

/** Under the last tournament, for as long as there is a further page. */
export function MoreTournaments({ load, onPress }: MoreTournamentsProps) {
  if (load.is !== 'ready' || !hasMore(load.data)) return null;
  return (
    <LoadMore
      kit={Dark}
      load={load}
      icon="chevron-down"
      label="查看更多赛事"
      busyLabel="加载中"
      onMore={() => onPress(load.data)}
    />
  );
}
