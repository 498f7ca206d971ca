import { type ReactElement, useMemo } from 'react';
import { type NativeScrollEvent, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type Load, runningStep } from '@/core/loading/loader';
import { type Paged, hasMore } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { AppList } from '@/ui/list/list';
import { PagingStatus } from '@/ui/list/paging-status';
import { getPageContentWidth } from '@/ui/page/page-metrics';

const NEAR_END = 120;
const NO_ROWS: never[] = [];

/** The room on either side of a page's content. */
export function useSideInset(): number {
  const { width } = useWindowDimensions();
  return (width - getPageContentWidth(width)) / 2;
}

type GuildListProps<Row> = {
  load: Load<Paged<Row>>;
  drawRow: (row: Row) => ReactElement;
  header?: ReactElement;
  /** While there are no rows, for whatever reason. */
  empty: ReactElement;
  endText: string;
  onRefresh: () => void;
  onMore: (page: number) => void;
};

/** Guilds or their members. A further page that fails is asked for again by the next scroll too. */
export function GuildList<Row extends { id: string }>(props: GuildListProps<Row>) {
  const { load, drawRow, header, empty, endText, onRefresh, onMore } = props;
  const { bottom } = useSafeAreaInsets();
  const side = useSideInset();
  const held = load.is === 'ready' ? load.data : null;
  const rows = held?.rows ?? NO_ROWS;
  const keys = useMemo(() => keysOf(rows, ({ id }) => id), [rows]);
  const step = runningStep(load);

  const askMore = () => held && hasMore(held) && onMore(held.page + 1);

  function follow({ contentSize, contentOffset, layoutMeasurement: seen }: NativeScrollEvent) {
    if (seen.height > 0 && contentSize.height - contentOffset.y - seen.height <= NEAR_END) askMore();
  }

  return (
    <AppList
      data={rows}
      keyExtractor={(_, index) => keys[index]!}
      renderItem={({ item }) => drawRow(item)}
      header={header}
      ListEmptyComponent={empty}
      footer={
        rows.length > 0 ? (
          <PagingStatus load={load} loading="正在加载" end={endText} failed="加载失败" onRetry={askMore} />
        ) : null
      }
      contentContainerStyle={{ paddingHorizontal: side, paddingTop: 8, paddingBottom: bottom + 16 }}
      keyboardShouldPersistTaps="handled"
      refreshing={step === 'refresh'}
      onRefresh={() => step === 'refresh' || onRefresh()}
      onEndReached={askMore}
      onEndReachedThreshold={0.2}
      onScroll={({ nativeEvent }) => follow(nativeEvent)}
    />
  );
}
