import { type ComponentProps, type ReactElement, useMemo } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { NumberOrText } from '@/core/api/envelope';
import { type Load, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { AppList } from '@/ui/list/list';
import { getPageContentWidth } from '@/ui/page/page-metrics';

/** The room on either side of a page's content. */
export function useSideInset(): number {
  const { width } = useWindowDimensions();
  return (width - getPageContentWidth(width)) / 2;
}

export type RowListProps<Row> = Pick<ComponentProps<typeof AppList<Row>>, 'footer' | 'onEndReached' | 'onScroll'> & {
  /** What the rows came with; it tells whether they are being read again. */
  load: Load<unknown>;
  /** The array that the loader holds. */
  rows: Row[];
  drawRow: (row: Row) => ReactElement;
  header?: ReactElement;
  /** While there are no rows, for whatever reason. */
  empty: ReactElement;
  onRefresh: () => unknown;
};

/** A page of cards, of which only those in sight are drawn. */
export function RowList<Row extends { id: NumberOrText }>(props: RowListProps<Row>) {
  const { load, rows, drawRow, empty, onRefresh, ...list } = props;
  const { bottom } = useSafeAreaInsets();
  const side = useSideInset();
  const keys = useMemo(() => keysOf(rows, ({ id }) => id), [rows]);
  const isRefreshing = runningStep(load) === 'refresh';
  return (
    <AppList
      {...list}
      data={rows}
      keyExtractor={(_, index) => keys[index]!}
      renderItem={({ item }) => drawRow(item)}
      ItemSeparatorComponent={Gap}
      ListEmptyComponent={empty}
      contentContainerStyle={{ paddingHorizontal: side, paddingTop: 8, paddingBottom: bottom + 16 }}
      keyboardShouldPersistTaps="handled"
      refreshing={isRefreshing}
      onRefresh={() => isRefreshing || onRefresh()}
      onEndReachedThreshold={0.2}
    />
  );
}

const Gap = () => <View style={styles.gap} />;

const styles = StyleSheet.create({
  gap: { height: 10 },
});
