import { useRouter } from 'expo-router';
import type { ComponentProps } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { LoadMore } from '@/ui/list/load-more';
import { AppPageHeader } from '@/ui/page/page-header';
import { getPageContentWidth } from '@/ui/page/page-metrics';

/** Of the pages behind "我的"; the event centre keeps clear of the status bar itself. */
export function SubpageHeader({ title }: { title: string }) {
  const router = useRouter();
  return (
    <AppPageHeader
      title={title}
      backgroundColor="transparent"
      includeTopInset={false}
      onBackPress={() => goBack(router, '/events/my')}
    />
  );
}

/** The padding that centres a list's rows, while the whole window scrolls them. */
export function useColumn(maxWidth?: number) {
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  return { paddingHorizontal: (width - getPageContentWidth(width, { maxWidth })) / 2, paddingBottom: bottom + 24 };
}

type MoreButtonProps = Pick<ComponentProps<typeof LoadMore>, 'load' | 'label' | 'failed' | 'onMore'>;

export const MoreButton = (props: MoreButtonProps) => (
  <View style={styles.more}>
    <LoadMore kit={Dark} icon="chevron-down" busyLabel="加载中" {...props} />
  </View>
);

export const Gap = () => <View style={styles.gap} />;

type Page<Row> = { rows: Row[]; page: number; total: number | null };

/**
 * How the first page meets what is held when somebody comes back: further pages stay, and the reader's place with
 * them, unless something has been entered or withdrawn since.
 */
export const renewing =
  <Row, List extends Page<Row>>(idOf: (row: Row) => unknown) =>
  (next: List, held: List): List => {
    const isUnchanged =
      held.page > 1 &&
      next.total === held.total &&
      next.rows.every((row, place) => idOf(row) === (held.rows[place] && idOf(held.rows[place])));
    return isUnchanged ? { ...held, rows: [...next.rows, ...held.rows.slice(next.rows.length)] } : next;
  };

const styles = StyleSheet.create({
  more: { marginTop: 12 },
  gap: { height: 12 },
});
