import { type ReactNode, useCallback } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getGameCategories } from '@/core/home/calls';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getMyRegisteredTournaments, getMyTournamentTeams } from '@/features/tournaments/api';
import { eventStatusLabel, useDict } from '@/features/tournaments/dictionary';
import { BOTTOM_NAV_HEIGHT } from '@/features/tournaments/event-center-bottom-nav';
import type {
  MyTournamentTeamItem,
  RegisteredTournamentItem,
  TournamentDictEntry,
} from '@/features/tournaments/records';
import { promptingLogin } from '@/shell/access/failures';
import { DarkPage } from '@/ui/page/dark-page';
import { openRoute } from '@/ui/page/open-route';
import { useReading } from '@/ui/page/use-reading';

import { GamePager } from './game-pager';
import { MyEventsHeader } from './my-events-header';
import { RegisteredEventCard } from './registered-event-card';
import { type Game, readGames } from './rules';
import { PanelText, SectionPanel } from './section-panel';
import { REGISTERED_EVENTS, type SectionLook, SectionState, showsRows } from './section-state';
import { TeamPager } from './team-pager';

type Source<Row> = SectionLook & {
  ask: (signal: AbortSignal) => Promise<Row[]>;
  /** Nothing that is done elsewhere changes them. */
  areFixed?: boolean;
};

const FIRST_PAGE = { page: 1, limit: 10 };

const events: Source<RegisteredTournamentItem> = {
  ...REGISTERED_EVENTS,
  ask: async (signal) => (await getMyRegisteredTournaments(FIRST_PAGE, { signal })).list,
};

const teams: Source<MyTournamentTeamItem> = {
  loading: { icon: 'shield-half-full', title: '赛事临时战队加载中' },
  empty: { icon: 'shield-off-outline', title: '暂无赛事临时战队' },
  failed: '赛事临时战队加载失败',
  ask: async (signal) =>
    (await getMyTournamentTeams({ ...FIRST_PAGE, role: 'all', audit_status: '' }, { signal })).list,
};

const games: Source<Game> = {
  loading: { icon: 'gamepad-variant-outline', title: '我的游戏加载中' },
  empty: { icon: 'gamepad-variant-outline', title: '暂无我的游戏' },
  failed: '我的游戏加载失败',
  ask: async () => readGames(await getGameCategories({ type: 0 })),
  areFixed: true,
};

export function EventsMyScreen() {
  const statuses = useDict('comp_event_status');
  const { bottom } = useSafeAreaInsets();
  return (
    <DarkPage>
      <ScrollView
        showsVerticalScrollIndicator={false}
        // The dialog for the password lies inside: with the keyboard up, the first tap must reach its buttons.
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: BOTTOM_NAV_HEIGHT + bottom + 30 }]}
      >
        <MyEventsHeader />
        <SectionPanel title="平台战队" action="进入" onActionPress={() => openRoute('/teams')}>
          <PanelText>创建长期战队，管理成员与入队申请。</PanelText>
        </SectionPanel>
        <SectionPanel title="已报名赛事" action="全部" onActionPress={() => openRoute('/events/my/registered')}>
          <Section source={events} draw={(rows) => <RegisteredEvents rows={rows} statuses={statuses} />} />
        </SectionPanel>
        <SectionPanel title="平台小队" action="参赛记录" onActionPress={() => openRoute('/events/my/platform-squads')}>
          <PanelText>查看平台战队在新版赛事中的报名状态、赛果和参赛义务。</PanelText>
        </SectionPanel>
        <SectionPanel title="赛事临时战队">
          <Section source={teams} draw={(rows) => <TeamPager teams={rows} />} />
        </SectionPanel>
        <SectionPanel title="我的游戏">
          <Section source={games} draw={(rows) => <GamePager games={rows} />} />
        </SectionPanel>
      </ScrollView>
    </DarkPage>
  );
}

type SectionProps<Row> = { source: Source<Row>; draw: (rows: Row[]) => ReactNode };

/** Loads and fails by itself, and again behind its rows whenever the page is seen: they change on other pages. */
function Section<Row>({ source, draw }: SectionProps<Row>) {
  const [load, loader] = useLoader<Row[]>();
  const reload = useCallback(
    (step: 'first' | 'quiet') => void loader.load(step, promptingLogin(source.ask)),
    [loader, source],
  );
  useReading(
    useCallback(() => {
      if (!source.areFixed || loader.get().is !== 'ready') reload('quiet');
    }, [reload, loader, source]),
  );

  if (load.is === 'ready' && load.data.length > 0 && showsRows(load)) return draw(load.data);
  return <SectionState load={load} look={source} place="panel" onRetry={() => reload('first')} />;
}

type RegisteredEventsProps = { rows: RegisteredTournamentItem[]; statuses: TournamentDictEntry[] };

function RegisteredEvents({ rows, statuses }: RegisteredEventsProps) {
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
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: 16 },
  // The last row brings its own room above the panel's edge.
  rows: { marginBottom: -12 },
});
