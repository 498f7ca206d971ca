/*
 * Shows a team's honors page by page, loading them again when the screen gains focus. The route id
 * becomes a key on the inner component, which owns the loader and its rows. Focus, pull, retry and
 * the button for more all go through that one loader, and the visible parts are worked out from
 * its rows, running step and last failure. Leaving the screen stops the loader.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useFocusEffect, useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Refusal, errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { appendPage, hasMore } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { goBack } from '@/shell/go-back';
import { AppPageHeader } from '@/ui/page/page-header';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { type PlatformTeamReply, readPlatformTeam } from '../api';
import type { PlatformTeam } from '../records';
import { HonorItem } from './honor-item';
import { Team } from './kit';
import { readRouteId } from './route-id';

/**
 * Goes out with each page request, so the first page and the later ones are cut at the same size
 * and join without gaps.
 */
const PAGE_SIZE = 10;
const MAX_WIDTH = 720;
/**
 * Added on both sides of the header's limit, 720 + 2 × 16 = 752, so that its content lines up with
 * the column of cards below.
 */
const HEADER_INSET = 16;

type Honors = PlatformTeamReply<'honors'>;

/**
 * Takes the team and page now and returns the request for the loader to run with its abort signal.
 */
const askPage = (teamId: number | null, page: number) => async (signal: AbortSignal) => {
  // Thrown inside the async function, a missing id becomes a rejected promise. It reaches the
  // loader like a failed request and shows in the same failure card, and no request is sent.
  if (teamId === null) throw new Refusal('战队参数缺失');
  return readPlatformTeam('honors', { team_id: teamId, page, limit: PAGE_SIZE }, { signal });
};

/**
 * The newest reply comes first and the held one second. The team is taken from the newest reply,
 * so the card follows a change of name or status between pages.
 */
const joinPages = (next: Honors, held: Honors): Honors => ({ ...appendPage(next, held), team: next.team });

export function PlatformTeamHonorsPage() {
  // The id is null when the route holds no usable one; the inner component still mounts and
  // reports it through its loader.
  const teamId = readRouteId(useLocalSearchParams().teamId);
  // Nothing of one team may stay on show for another.
  return <HonorsOfTeam key={teamId} teamId={teamId} />;
}

function HonorsOfTeam({ teamId }: { teamId: number | null }) {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const [load, loader] = useLoader<Honors>();
  useFocusEffect(
    useCallback(() => {
      // useCallback keeps this effect from running again at each render while the screen is
      // focused; without it, the renders caused by a load would start the next load.
      void loader.load('quiet', askPage(teamId, 1));
      // Returned as the cleanup, so it runs on losing focus, on unmounting and before the effect
      // runs again.
      return loader.stop;
    }, [teamId, loader]),
  );

  function refreshHonors() {
    // Serves both the pull and the retry button. A call during a running load is dropped, so it
    // can't displace a page of more honors on its way.
    if (!loader.busy) void loader.load('refresh', askPage(teamId, 1));
  }

  // Being ready does not exclude a running step: held rows stay on show while a refresh or a
  // further page loads.
  const honors = load.is === 'ready' ? load.data : null;
  const rows = honors?.rows ?? [];
  // Worked out for the whole list at once and matched by index, so rows and keys have to keep the
  // same order.
  const keys = keysOf(rows, ({ id }) => id);
  const step = runningStep(load);
  const failure = lastFailure(load);
  // With rows the list stays, even beside a failure or a running step. Without rows, a running
  // step gives the spinner and a failure gives its card. With neither, the list counts as shown
  // and is empty, so the team card appears above the text for no honors.
  const showsList = rows.length > 0 || (!step && !failure);

  // The failure stands above the honours, far from the button that asks for more.
  const scroll = useRef<ScrollViewInstance>(null);
  // Depends on the failure alone, so ordinary renders don't move the page, and a failure that
  // clears leaves the reader in place.
  useEffect(() => {
    if (failure) scroll.current?.scrollTo({ y: 0 });
  }, [failure]);

  return (
    <View style={styles.page}>
      <AppPageHeader
        title="战队荣誉"
        titleColor={TournamentColors.text}
        backgroundColor="transparent"
        backButtonStyle={styles.back}
        contentMaxWidth={MAX_WIDTH + 2 * HEADER_INSET}
        onBackPress={() => goBack(router, { pathname: '/teams', params: teamId ? { teamId } : {} })}
      />
      <ResponsiveScreen
        scrollRef={scroll}
        contentStyle={{ paddingBottom: 24 + bottom }}
        refreshing={showsList && step === 'refresh'}
        onRefresh={refreshHonors}
      >
        <View style={styles.column}>
          {!showsList && step && <Spinner size="large" color={Team.skin.onSoft} style={styles.spinner} />}
          {showsList && <TeamCard team={honors?.team} />}
          {failure && <HonorsState text={errorText(failure.error, '战队荣誉加载失败')} onRetry={refreshHonors} />}
          {showsList && rows.length === 0 && <HonorsState text="暂无已确认的赛事荣誉" />}
          {rows.map((honor, index) => (
            <HonorItem key={keys[index]} honor={honor} />
          ))}
          {showsList && honors && hasMore(honors) && (
            <Team.Button
              look="soft"
              label="查看更多荣誉"
              busy={step === 'more' && '加载中'}
              disabled={step !== undefined}
              style={styles.more}
              onPress={() => loader.more(askPage(teamId, honors.page + 1), joinPages)}
            />
          )}
        </View>
      </ResponsiveScreen>
    </View>
  );
}

/**
 * The team can be absent, before a reply or within one, and both lines then fall back to general
 * texts. Just the status disbanded changes the second line.
 */
const TeamCard = ({ team }: { team?: PlatformTeam | null }) => (
  <Team.Card style={styles.team}>
    <View style={styles.shield}>
      <MaterialCommunityIcons name="shield-star" size={28} color="#FFFFFF" />
    </View>
    <View style={styles.texts}>
      <Text style={styles.name}>{team?.name || '平台战队'}</Text>
      <Text style={styles.kind}>{team?.status === 'disbanded' ? '已解散战队历史' : '平台战队荣誉'}</Text>
    </View>
  </Team.Card>
);

/** With `onRetry` it tells of a failure. */
const HonorsState = ({ text, onRetry }: { text: string; onRetry?: () => void }) => (
  <Team.Card style={styles.state}>
    <PageState
      is={onRetry ? 'failed' : 'empty'}
      icon="trophy-outline"
      text={text}
      actionLabel={onRetry && '重新加载'}
      onActionPress={onRetry}
    />
  </Team.Card>
);

/**
 * The column fills a narrow window and is centred once the window is wider than its 720 limit.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: TournamentColors.background },
  back: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
  column: { width: '100%', maxWidth: MAX_WIDTH, alignSelf: 'center', gap: 12 },
  spinner: { marginTop: 120 },
  more: { minWidth: 140, alignSelf: 'center' },
  team: { flexDirection: 'row', alignItems: 'center', gap: 14, backgroundColor: TournamentColors.accentWash },
  shield: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: TournamentColors.accent,
  },
  texts: { flex: 1, gap: 2 },
  name: { ...TEXT.heading, color: TournamentColors.text, fontWeight: '800' },
  kind: { ...TEXT.small, color: TournamentColors.textMuted },
  state: { padding: 0 },
});
