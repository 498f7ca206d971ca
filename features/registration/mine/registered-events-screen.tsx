import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { runningStep } from '@/core/loading/loader';
import { appendPage } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getMyRegisteredTournaments } from '@/features/tournaments/api';
import { eventStatusLabel, useDict } from '@/features/tournaments/dictionary';
import type { RegisteredTournamentItem } from '@/features/tournaments/records';
import { failureTextUnlessLogin, promptingLogin } from '@/shell/access/failures';
import { AppList } from '@/ui/list/list';
import { DarkPage } from '@/ui/page/dark-page';
import { Text } from '@/ui/text';

import { COLORS, FRAME } from './colors';
import { Gap, MoreButton, SubpageHeader, useColumn } from './list-pieces';
import { RegisteredEventCard } from './registered-event-card';
import { REGISTERED_EVENTS, SectionState } from './section-state';

type List = { rows: RegisteredTournamentItem[]; page: number; total: number };

const NOTHING: List = { rows: [], page: 1, total: 0 };

const ask = (page: number) =>
  promptingLogin(async (signal): Promise<List> => {
    const reply = await getMyRegisteredTournaments({ page, limit: 10 }, { signal });
    return { rows: reply.list, page: reply.page || page, total: reply.total ?? reply.list.length };
  });

export function MyRegisteredEventsScreen() {
  const column = useColumn();
  const statuses = useDict('comp_event_status');
  const [load, loader] = useLoader<List>();
  useEffect(() => void loader.load('first', ask(1)), [loader]);

  const step = runningStep(load);
  const isReplacing = step === 'first' || step === 'refresh';
  const error = failureTextUnlessLogin(load, '已报名赛事加载失败');
  const list = load.is === 'ready' ? load.data : NOTHING;
  const { rows } = isReplacing || error ? NOTHING : list;
  const keys = useMemo(() => keysOf(rows, (item) => item.comp_id), [rows]);

  function refresh() {
    if (step !== 'refresh' && step !== 'more') void loader.load('refresh', ask(1));
  }

  return (
    <DarkPage>
      <AppList
        data={rows}
        extraData={statuses}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item }) => (
          <RegisteredEventCard
            place="list"
            item={item}
            eventStatusText={eventStatusLabel(statuses, item.comp_event_status)}
          />
        )}
        ItemSeparatorComponent={Gap}
        contentContainerStyle={column}
        refreshing={step === 'refresh'}
        onRefresh={refresh}
        header={<Head total={list.total} />}
        ListEmptyComponent={
          <SectionState
            look={REGISTERED_EVENTS}
            place="list"
            isLoading={isReplacing}
            error={error}
            onRetry={() => loader.load('first', ask(1))}
          />
        }
        footer={
          rows.length > 0 && rows.length < list.total ? (
            <MoreButton
              label="查看更多赛事"
              isLoading={step === 'more'}
              onPress={() => loader.more(ask(list.page + 1), appendPage)}
            />
          ) : null
        }
      />
    </DarkPage>
  );
}

const Head = ({ total }: { total: number }) => (
  <>
    <View style={styles.header}>
      <SubpageHeader title="已报名赛事" />
    </View>
    <View style={styles.summary}>
      <Text style={styles.title}>我的报名赛事</Text>
      <Text style={styles.total}>{`共 ${total} 场`}</Text>
    </View>
  </>
);

const styles = StyleSheet.create({
  // The header brings its own margins.
  header: { marginHorizontal: -16 },
  summary: { ...FRAME, gap: 2, marginTop: 6, marginBottom: 12, padding: 14 },
  title: { color: COLORS.text, fontSize: 18, lineHeight: 26, fontWeight: '800' },
  total: { color: COLORS.muted, fontSize: 14, lineHeight: 20 },
});
