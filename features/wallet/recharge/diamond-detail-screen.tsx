import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getSessionToken } from '@/core/account/session';
import { asText, listOf, recordOf } from '@/core/api/readers';
import { errorText } from '@/core/errors';
import { runningStep } from '@/core/loading/loader';
import { appendPage } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getMoneyLog } from '@/core/profile/mine';
import { FittedText } from '@/ui/fitted-text';
import { Home } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { DiamondPage, LoadingCard } from './diamond-page';

const readEntry = recordOf({ id: asText, money: asText, description: asText, create_time: asText });

type Entry = ReturnType<typeof readEntry>;
type Log = { rows: Entry[]; page: number; hasMore: boolean };

const NO_LOG: Log = { rows: [], page: 1, hasMore: false };

/** The service names no last page: an empty one is the end. */
async function loadPage(page: number, signal: AbortSignal): Promise<Log> {
  const token = await getSessionToken();
  if (!token) return NO_LOG;
  const rows = listOf(readEntry)(await getMoneyLog({ page, token, signal }));
  return { rows, page, hasMore: rows.length > 0 };
}

const append = (next: Log, held: Log): Log => (next === NO_LOG ? next : appendPage(next, held));

export function DiamondDetailScreen() {
  const { bottom } = useSafeAreaInsets();
  const [load, loader] = useLoader<Log>();
  useEffect(() => void loader.load('first', (signal) => loadPage(1, signal)), [loader]);

  const { rows, page, hasMore } = load.is === 'ready' ? load.data : NO_LOG;
  const keys = useMemo(() => keysOf(rows, (row) => row.id || row.create_time || 'log'), [rows]);

  function handleLoadMore() {
    if (hasMore) void loader.more((signal) => loadPage(page + 1, signal), append);
  }

  return (
    <DiamondPage title="使用明细">
      <View style={styles.column}>
        <AppList
          tabIndex={0}
          data={rows}
          keyExtractor={(_, index) => keys[index]!}
          renderItem={({ item }) => <MoneyLogRow item={item} />}
          ItemSeparatorComponent={Gap}
          ListEmptyComponent={
            load.is === 'loading' ? (
              <LoadingCard />
            ) : (
              <NoRows failure={load.is === 'failed' ? errorText(load.error, '使用明细加载失败') : ''} />
            )
          }
          footer={<View style={styles.footer}>{runningStep(load) === 'more' && <Home.Wait />}</View>}
          contentContainerStyle={{ paddingTop: 4, paddingHorizontal: HOME_LAYOUT.inset, paddingBottom: bottom }}
          onEndReachedThreshold={0.2}
          onEndReached={handleLoadMore}
        />
      </View>
    </DiamondPage>
  );
}

const NoRows = ({ failure }: { failure: string }) => (
  <View style={styles.noRows}>
    <PageState kit={Home} is={failure ? 'failed' : 'empty'} icon={<Stone size={64} />} text={failure || '暂无明细'} />
  </View>
);

const Stone = ({ size }: { size: number }) => (
  <View style={[styles.stone, { width: size, height: size, borderRadius: size / 2 }]}>
    <MaterialCommunityIcons name="diamond-stone" size={size * 0.55} color={HOME_COLORS.primaryEnd} />
  </View>
);

const MoneyLogRow = memo(function MoneyLogRow({ item }: { item: Entry }) {
  const isNegative = item.money.trim().startsWith('-');
  return (
    <Home.Card style={styles.row}>
      <Stone size={40} />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.description}>
          {item.description}
        </Text>
        {item.create_time !== '' && <Text style={styles.time}>{`发生时间：${item.create_time}`}</Text>}
      </View>
      <FittedText style={[styles.amount, isNegative && styles.negative]}>{item.money}</FittedText>
    </Home.Card>
  );
});

const Gap = () => <View style={styles.gap} />;

const styles = StyleSheet.create({
  column: { flex: 1, width: '100%', maxWidth: HOME_LAYOUT.maxWidth, alignSelf: 'center' },
  noRows: { paddingTop: 140 },
  stone: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#EDE4FF' },
  row: { flexDirection: 'row', alignItems: 'center' },
  texts: { flex: 1, gap: 3 },
  description: { ...TEXT.label, color: HOME_COLORS.text, fontWeight: '700' },
  time: { ...TEXT.note, color: HOME_COLORS.secondary },
  amount: { maxWidth: '40%', color: '#BA3899', fontSize: 17, fontWeight: '900' },
  negative: { color: '#287FA8' },
  gap: { height: 10 },
  footer: { height: 52, justifyContent: 'center' },
});
