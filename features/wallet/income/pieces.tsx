import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ComponentProps, type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keysOf } from '@/core/loading/rows';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { Picture } from '@/ui/media/picture';
import { PageState } from '@/ui/page/page-state';
import { TEXT } from '@/ui/text-sizes';

import type { Log } from './use-log';

const { text, muted, soft, onSoft } = Dark.skin;

type CardListProps<Row> = ComponentProps<typeof AppList<Row>> & { data: Row[] };

/** A new row on top shifts the service's pages, so a row may come twice: its id alone is no key. */
export function CardList<Row extends { id: unknown }>(props: CardListProps<Row>) {
  const { bottom } = useSafeAreaInsets();
  const keys = useMemo(() => keysOf(props.data, (row) => row.id), [props.data]);
  return (
    <View style={styles.column}>
      <AppList
        keyExtractor={(_, index) => keys[index]!}
        ItemSeparatorComponent={Gap}
        contentContainerStyle={{ paddingTop: 12, paddingHorizontal: 16, paddingBottom: bottom + 20 }}
        onEndReachedThreshold={0.25}
        {...props}
      />
    </View>
  );
}

const Gap = () => <View style={styles.gap} />;

/** In the place of a whole page. */
export const StateCard = ({ children }: { children: ReactNode }) => (
  <View style={styles.column}>
    <Dark.Card style={styles.stateCard}>{children}</Dark.Card>
  </View>
);

export function NoRows({ icon, text: label }: { icon: MaterialIconName; text: string }) {
  const glyph = <MaterialCommunityIcons name={icon} size={38} color={muted} />;
  return <PageState kit={Dark} is="empty" icon={glyph} text={label} />;
}

export const LoadFailed = ({ text: reason, onRetry }: { text: string; onRetry: () => void }) => (
  <PageState kit={Dark} is="failed" text={reason} actionLabel="重新加载" onActionPress={onRetry} />
);

type LogFooterProps = { log: Log; loading?: string; more?: string; end: string };

export function LogFooter({ log, loading = '', more = '', end }: LogFooterProps) {
  if (log.running === 'more') return <ListStatus is="loading" text={loading} />;
  if (log.footerError) {
    return <ListStatus is="failed" text={log.footerError} retryLabel="重新加载下一页" onRetry={log.loadMore} />;
  }
  return log.held.rows.length > 0 && <ListStatus is="end" text={log.held.hasMore ? more : end} />;
}

/** A round picture, or the icon where there is none. */
export const Disc = ({ source, icon, size = 40 }: { source?: string; icon: MaterialIconName; size?: number }) => (
  <Picture
    source={source}
    standIn={<MaterialCommunityIcons name={icon} size={size * 0.55} color={onSoft} />}
    style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: soft }}
  />
);

/** How a card's content is laid out and written. */
export const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  /** The part of a row that takes what the others leave. */
  texts: { flex: 1, minWidth: 0, gap: 4 },
  title: { ...TEXT.label, color: text, fontWeight: '700' },
  text: { ...TEXT.small, color: text },
  note: { ...TEXT.note, color: muted },
  gain: { color: '#F75BC9' },
});

const styles = StyleSheet.create({
  column: { flex: 1, width: '100%', maxWidth: 760, alignSelf: 'center' },
  gap: { height: 10 },
  stateCard: { marginTop: 12, marginHorizontal: 16 },
});
