import type { NativeScrollEvent } from 'react-native';

import type { Load } from '@/core/loading/loader';
import { type Paged, hasMore } from '@/core/loading/paging';
import { PagingStatus } from '@/ui/list/paging-status';

import { RowList, type RowListProps } from '../kit/row-list';

const NEAR_END = 120;
const NO_ROWS: never[] = [];

type GuildListProps<Row> = Pick<RowListProps<Row>, 'drawRow' | 'header' | 'empty' | 'onRefresh'> & {
  load: Load<Paged<Row>>;
  endText: string;
  onMore: (page: number) => void;
};

/** Guilds or their members. A further page that fails is asked for again by the next scroll too. */
export function GuildList<Row extends { id: string }>({ load, endText, onMore, ...list }: GuildListProps<Row>) {
  const held = load.is === 'ready' ? load.data : null;
  const rows = held?.rows ?? NO_ROWS;

  const askMore = () => held && hasMore(held) && onMore(held.page + 1);

  function follow({ contentSize, contentOffset, layoutMeasurement: seen }: NativeScrollEvent) {
    if (seen.height > 0 && contentSize.height - contentOffset.y - seen.height <= NEAR_END) askMore();
  }

  return (
    <RowList
      {...list}
      load={load}
      rows={rows}
      footer={
        rows.length > 0 ? (
          <PagingStatus load={load} loading="正在加载" end={endText} failed="加载失败" onRetry={askMore} />
        ) : null
      }
      onEndReached={askMore}
      onScroll={({ nativeEvent }) => follow(nativeEvent)}
    />
  );
}
