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
import { Text } from '@/ui/text';

import { COLORS } from './colors';
import { GamePager } from './game-pager';
import { RegisteredEventCard } from './registered-event-card';
import { readGames } from './rules';
import { PanelText, SectionPanel } from './section-panel';
import { REGISTERED_EVENTS, type SectionLook, SectionState } from './section-state';
import { TeamPager } from './team-pager';
import { TeenModeExit } from './teen-mode-exit';

type Source<Row> = SectionLook & { failed: string; ask: (signal: AbortSignal) => Promise<Row[]> };

const FIRST_PAGE = { page: 1, limit: 10 };

const events = {
  ...REGISTERED_EVENTS,
  failed: '我的报名赛事加载失败',
  ask: async (signal: AbortSignal) => (await getMyRegisteredTournaments(FIRST_PAGE, { signal })).list,
};

const teams = {
  name: '赛事临时战队',
  loadingIcon: 'shield-half-full',
  emptyIcon: 'shield-off-outline',
  failed: '赛事临时战队加载失败',
  ask: async (signal: AbortSignal) =>
    (await getMyTournamentTeams({ ...FIRST_PAGE, role: 'all', audit_status: '' }, { signal })).list,
} as const;

const games = {
  name: '我的游戏',
  loadingIcon: 'gamepad-variant-outline',
  emptyIcon: 'gamepad-variant-outline',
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
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.title}>
            我的
          </Text>
          <TeenModeExit />
        </View>
        <SectionPanel title="平台战队" action="进入" onActionPress={() => openRoute('/teams')}>
          <PanelText>创建长期战队，管理成员与入队申请。</PanelText>
        </SectionPanel>
        <SectionPanel title={events.name} action="全部" onActionPress={() => openRoute('/events/my/registered')}>
          <RegisteredEvents />
        </SectionPanel>
        <SectionPanel title="平台小队" action="参赛记录" onActionPress={() => openRoute('/events/my/platform-squads')}>
          <PanelText>查看平台战队在新版赛事中的报名状态、赛果和参赛义务。</PanelText>
        </SectionPanel>
        <SectionPanel title={teams.name}>
          <Teams />
        </SectionPanel>
        <SectionPanel title={games.name}>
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
    void loader.load('first', promptingLogin('/events/my', source.ask));
  }, [loader, source]);

  function show(draw: (rows: Row[]) => ReactNode) {
    const isLoading = runningStep(load) !== undefined;
    const error = failureTextUnlessLogin(load, source.failed);
    if (!isLoading && !error && load.is === 'ready' && load.data.length > 0) return draw(load.data);
    return <SectionState look={source} isLoading={isLoading} error={error} onRetry={reload} />;
  }
  return { reload, show };
}

function RegisteredEvents() {
  const { reload, show } = useSection(events);
  const statuses = useDict('comp_event_status');
  useEffect(reload, [reload]);
  return show((rows) => {
    const keys = keysOf(rows, (item) => item.comp_id);
    return rows.map((item, place) => (
      <RegisteredEventCard
        key={keys[place]}
        place="panel"
        item={item}
        eventStatusText={eventStatusLabel(statuses, item.comp_event_status)}
      />
    ));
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
  header: { height: 60, flexDirection: 'row', alignItems: 'center', marginBottom: -4 },
  title: { flex: 1, color: COLORS.text, fontSize: 26, lineHeight: 34, fontWeight: '900' },
});
