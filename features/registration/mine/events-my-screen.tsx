import { useFocusEffect } from 'expo-router';
import { type ReactNode, useCallback, useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { getGameCategories } from '@/core/commerce/home';
import { runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getMyRegisteredTournaments, getMyTournamentTeams } from '@/features/tournaments/api';
import { eventStatusLabel, useDict } from '@/features/tournaments/dictionary';
import { failureTextUnlessLogin, promptingLogin } from '@/shell/access/failures';
import { DarkPage } from '@/ui/page/dark-page';
import { openRoute } from '@/ui/page/open-route';

import { GamePager } from './game-pager';
import { MyEventsHeader } from './my-events-header';
import { RegisteredEventCard } from './registered-event-card';
import { readGames } from './rules';
import { PanelText, SectionPanel } from './section-panel';
import { REGISTERED_EVENTS, type SectionLook, SectionState } from './section-state';
import { TeamPager } from './team-pager';

type Source<Row> = SectionLook & { failed: string; ask: (signal: AbortSignal) => Promise<Row[]> };

const FIRST_PAGE = { page: 1, limit: 10 };

const events = {
  ...REGISTERED_EVENTS,
  failed: '我的报名赛事加载失败',
  ask: async (signal: AbortSignal) => (await getMyRegisteredTournaments(FIRST_PAGE, { signal })).list,
};

const teams = {
  loading: { icon: 'shield-half-full', title: '赛事临时战队加载中' },
  empty: { icon: 'shield-off-outline', title: '暂无赛事临时战队' },
  failed: '赛事临时战队加载失败',
  ask: async (signal: AbortSignal) =>
    (await getMyTournamentTeams({ ...FIRST_PAGE, role: 'all', audit_status: '' }, { signal })).list,
} as const;

const games = {
  loading: { icon: 'gamepad-variant-outline', title: '我的游戏加载中' },
  empty: { icon: 'gamepad-variant-outline', title: '暂无我的游戏' },
  failed: '我的游戏加载失败',
  ask: async () => readGames(await getGameCategories({ type: 0 })),
} as const;

export function EventsMyScreen() {
  return (
    <DarkPage>
      <ScrollView
        showsVerticalScrollIndicator={false}
        // The dialog for the password lies inside: with the keyboard up, the first tap must reach its buttons.
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      >
        <MyEventsHeader />
        <SectionPanel title="平台战队" action="进入" onActionPress={() => openRoute('/teams')}>
          <PanelText>创建长期战队，管理成员与入队申请。</PanelText>
        </SectionPanel>
        <SectionPanel title="已报名赛事" action="全部" onActionPress={() => openRoute('/events/my/registered')}>
          <RegisteredEvents />
        </SectionPanel>
        <SectionPanel title="平台小队" action="参赛记录" onActionPress={() => openRoute('/events/my/platform-squads')}>
          <PanelText>查看平台战队在新版赛事中的报名状态、赛果和参赛义务。</PanelText>
        </SectionPanel>
        <SectionPanel title="赛事临时战队">
          <Teams />
        </SectionPanel>
        <SectionPanel title="我的游戏">
          <Games />
        </SectionPanel>
      </ScrollView>
    </DarkPage>
  );
}

/** A section loads and fails by itself. `show` gives its rows to `draw`, or the box that stands in their place. */
function useSection<Row>(source: Source<Row>) {
  const [load, loader] = useLoader<Row[]>();
  const reload = useCallback(() => {
    void loader.load('first', promptingLogin(source.ask));
  }, [loader, source]);

  function show(draw: (rows: Row[]) => ReactNode) {
    const isLoading = runningStep(load) !== undefined;
    const error = failureTextUnlessLogin(load, source.failed);
    if (!isLoading && !error && load.is === 'ready' && load.data.length > 0) return draw(load.data);
    return <SectionState look={source} place="panel" isLoading={isLoading} error={error} onRetry={reload} />;
  }
  return { reload, show };
}

function RegisteredEvents() {
  const { reload, show } = useSection(events);
  const statuses = useDict('comp_event_status');
  useEffect(reload, [reload]);
  return show((rows) => {
    const keys = keysOf(rows, (item) => item.comp_id);
    return (
      <View style={styles.rows}>
        {rows.map((item, place) => (
          <RegisteredEventCard
            key={keys[place]}
            place="panel"
            item={item}
            eventStatusText={eventStatusLabel(statuses, item.comp_event_status)}
          />
        ))}
      </View>
    );
  });
}

function Teams() {
  const { reload, show } = useSection(teams);
  // Whoever comes back from a team's page may have changed or left it.
  useFocusEffect(reload);
  return show((rows) => <TeamPager teams={rows} />);
}

function Games() {
  const { reload, show } = useSection(games);
  useEffect(reload, [reload]);
  return show((rows) => <GamePager games={rows} />);
}

const styles = StyleSheet.create({
  // The last panel scrolls clear of the event centre's bottom bar.
  content: { gap: 12, paddingHorizontal: 16, paddingBottom: 112 },
  // The last row brings its own room above the panel's edge.
  rows: { marginBottom: -12 },
});
