import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { runningStep } from '@/core/loading/loader';
import { appendPage } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getMyRegisteredTournaments } from '@/features/tournaments/api';
import { eventStatusLabel, useDict } from '@/features/tournaments/dictionary';
import type { RegisteredTournamentItem } from '@/features/tournaments/records';
import { promptingLogin } from '@/shell/access/failures';
import { Dark } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { DarkPage } from '@/ui/page/dark-page';
import { useReading } from '@/ui/page/use-reading';

import { Gap, MoreButton, SubpageHeader, renewing, useColumn } from './list-pieces';
import { RegisteredEventCard } from './registered-event-card';
import { PanelText } from './section-panel';
import { REGISTERED_EVENTS, SectionState, showsRows } from './section-state';

type List = { rows: RegisteredTournamentItem[]; page: number; total: number };

const NOTHING: List = { rows: [], page: 1, total: 0 };
const idOf = (item: RegisteredTournamentItem) => item.comp_id;

const ask = (page: number) =>
  promptingLogin(async (signal): Promise<List> => {
    const reply = await getMyRegisteredTournaments({ page, limit: 10 }, { signal });
    return { rows: reply.list, page: reply.page || page, total: reply.total ?? reply.list.length };
  });

export function MyRegisteredEventsScreen() {
  const column = useColumn();
  const statuses = useDict('comp_event_status');
  const [load, loader] = useLoader<List>();
  useReading(useCallback(() => void loader.load('quiet', ask(1), { join: renewing(idOf) }), [loader]));

  const step = runningStep(load);
  const list = load.is === 'ready' ? load.data : NOTHING;
  const { rows } = showsRows(load) ? list : NOTHING;
  const keys = useMemo(() => keysOf(rows, idOf), [rows]);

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
        header={
          <>
            <View style={{ marginHorizontal: -column.paddingHorizontal }}>
              <SubpageHeader title="已报名赛事" />
            </View>
            <Dark.Card style={styles.summary}>
              <Dark.Heading text="我的报名赛事" />
              <PanelText>{`共 ${list.total} 场`}</PanelText>
            </Dark.Card>
          </>
        }
        ListEmptyComponent={
          <SectionState
            load={load}
            look={REGISTERED_EVENTS}
            place="list"
            onRetry={() => loader.load('first', ask(1))}
          />
        }
        footer={
          rows.length > 0 && rows.length < list.total ? (
            <MoreButton load={load} label="查看更多赛事" onMore={() => loader.more(ask(list.page + 1), appendPage)} />
          ) : null
        }
      />
    </DarkPage>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 2, marginTop: 6, marginBottom: 12 },
});
