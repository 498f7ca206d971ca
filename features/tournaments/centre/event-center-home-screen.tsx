/*
 * Shows the front page of the event centre: hero slides, a banner, live matches and recommended
 * tournaments. Three loaders hold the data, and one request for hot tournaments feeds both the
 * slides and the recommendations. The first load and a pull to refresh ask for everything
 * together; a retry asks for the tournaments and whatever else failed, and loading more adds to
 * the tournaments alone. Each block draws from the state of its own loader, so one failing leaves
 * the others standing.
 */
import { useRouter } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TEEN_MODE_KEY, isTeenModeEnabled } from '@/core/account/lifecycle';
import { errorText } from '@/core/errors';
import { runningStep } from '@/core/loading/loader';
import { appendPage } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { getPlatformStorageItem } from '@/core/platform/storage';
import { AppBackButton } from '@/ui/page/back-button';
import { DarkPage } from '@/ui/page/dark-page';
import { openRoute } from '@/ui/page/open-route';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { useTopPictureWidth } from '@/ui/page/top-picture';
import { WhileSeen } from '@/ui/page/while-seen';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getTournamentSchedulesV3 } from '../api';
import { BOTTOM_NAV_HEIGHT } from '../event-center-bottom-nav';
import { openMatch, openTournament, openTournamentSignup } from '../open';
import { SectionHeader } from '../pieces/section-header';
import type { TournamentListItem, TournamentSchedule } from '../records';
import { isTournamentSignupClosed } from '../signup';
import { TournamentRecommendationSection } from '../tournament-recommendation-section';
import { HallOfFameBanner } from './hall-of-fame-banner';
import { LIVE_MATCH_COUNT, LiveMatches } from './live-matches';
import { MoreTournaments } from './more-tournaments';
import { HERO_RATIO, TournamentHeroCarousel } from './tournament-hero-carousel';
import { type TournamentList, getTournamentPage } from './tournament-page';

/**
 * One array for all renders, so the carousel gets the same `data` for as long as there are no
 * slides.
 */
const NO_SLIDES: TournamentListItem[] = [];
const DROP = { drop: 'if it fails' } as const;

/**
 * Takes no abort signal, because two loaders wait for the same reply: cancelling it for one would
 * take it from the other.
 */
const getHotTournaments = () => getTournamentPage({ page: 1, is_hot: 1 });

async function getLiveMatches(signal: AbortSignal): Promise<TournamentSchedule[]> {
  const { rows } = await getTournamentSchedulesV3({ page: 1, limit: LIVE_MATCH_COUNT }, { signal });
  return rows;
}

/**
 * A tournament that still takes signups opens at its signup, and a closed one at its detail page.
 */
const handleHeroTournamentPress = (item: TournamentListItem) =>
  (isTournamentSignupClosed(item) ? openTournament : openTournamentSignup)(item);

export function EventCenterHomeScreen() {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const width = getPageContentWidth(useWindowDimensions().width);
  const pictureWidth = useTopPictureWidth(width, HERO_RATIO);
  // The same limit of 390 as in the full list: a content width of 389 is compact, 390 is not.
  const compact = width < 390;
  const isBackHidden = useIsBackHidden();
  const [slides, slidesLoader] = useLoader<TournamentListItem[]>();
  const [tournaments, tournamentsLoader] = useLoader<TournamentList>();
  const [matches, matchesLoader] = useLoader<TournamentSchedule[]>();

  const requestTournamentHomeData = useCallback(
    (step: 'first' | 'refresh') => {
      // Started outside the loaders, so that a single request serves two of them. Asking within
      // each would send it twice, and the slides could then differ from the list beneath.
      const hot = getHotTournaments();
      // The wait is inside the function given to the loader, so a failed request reaches this
      // loader as well as the next one.
      void slidesLoader.load(step, async () => (await hot).rows, DROP);
      void tournamentsLoader.load(step, () => hot, DROP);
      void matchesLoader.load(step, getLiveMatches, DROP);
    },
    [slidesLoader, tournamentsLoader, matchesLoader],
  );
  // The callback depends on the loaders alone; anything added to its dependencies that changes
  // between renders would load the whole page again each time.
  useEffect(() => requestTournamentHomeData('first'), [requestTournamentHomeData]);

  // The slides need no look of their own, since on a refresh they wait for the same request as the
  // tournaments. The spinner stays until both the tournaments and the matches are through.
  const refreshing = [tournaments, matches].some((load) => runningStep(load) === 'refresh');
  const handleRefresh = () => {
    // A second pull during a refresh is ignored, which keeps the three requests from being sent
    // twice.
    if (!refreshing) requestTournamentHomeData('refresh');
  };

  // Only the first page is of hot tournaments: what follows it, and a retry, come from all of them.
  const loadTournamentPage = (page: number) => (signal: AbortSignal) => getTournamentPage({ page }, signal);
  const retry = () => {
    // Unlike the other loads this one drops at once, so the section leaves its error for the
    // loading state as soon as the button is pressed.
    void tournamentsLoader.load('first', loadTournamentPage(1), { drop: 'now' });
    // The one button of the page mends whatever else was lost with them.
    if (slides.is === 'failed') void slidesLoader.load('first', async () => (await getHotTournaments()).rows, DROP);
    // Matches that are ready or still loading are left alone, so a retry for the tournaments
    // doesn't disturb them.
    if (matches.is === 'failed') void matchesLoader.load('first', getLiveMatches, DROP);
  };
  // The next page is counted from the list in hand: with page 2 held, it asks for page 3 and
  // `appendPage` joins the two.
  const loadMore = ({ page }: TournamentList) => tournamentsLoader.more(loadTournamentPage(page + 1), appendPage, DROP);

  return (
    <DarkPage>
      <ResponsiveScreen
        refreshing={refreshing}
        onRefresh={handleRefresh}
        contentStyle={{ paddingBottom: BOTTOM_NAV_HEIGHT + bottom + 30 }}
      >
        <View style={styles.blocks}>
          <View style={styles.top}>
            <Text accessibilityRole="header" style={styles.title}>
              Talvo电竞赛事中心
            </Text>
            {!isBackHidden && <AppBackButton style={styles.back} onPress={() => router.dismissTo('/home')} />}
          </View>
          <WhileSeen>
            <TournamentHeroCarousel
              data={slides.is === 'ready' ? slides.data : NO_SLIDES}
              width={pictureWidth}
              onTournamentPress={handleHeroTournamentPress}
            />
          </WhileSeen>
          <HallOfFameBanner width={pictureWidth} />
          <View style={styles.section}>
            <SectionHeader title="火热进行中" onMorePress={() => openRoute('/events/live')} />
            <LiveMatches load={matches} width={width} compact={compact} onPress={openMatch} />
          </View>
          <TournamentRecommendationSection
            compact={compact}
            items={tournaments.is === 'ready' ? tournaments.data.rows : []}
            loading={tournaments.is === 'loading'}
            error={tournaments.is === 'failed' ? errorText(tournaments.error, '赛事列表加载失败') : ''}
            footer={<MoreTournaments load={tournaments} onPress={loadMore} />}
            onRetry={retry}
            onMorePress={() => openRoute('/events/matches')}
            onDetailPress={openTournament}
            onSignupPress={openTournamentSignup}
          />
        </View>
      </ResponsiveScreen>
    </DarkPage>
  );
}

/** In teen mode there is no way out of the event centre. */
function useIsBackHidden(): boolean {
  const [teenMode, teenModeLoader] = useLoader<boolean>();
  useEffect(() => {
    void teenModeLoader.load('first', async () => isTeenModeEnabled(await getPlatformStorageItem(TEEN_MODE_KEY)));
  }, [teenModeLoader]);
  // Hidden while the stored setting is still being read too, so that the button doesn't show for a
  // moment and then vanish for a user in teen mode.
  return teenMode.is === 'loading' || (teenMode.is === 'ready' && teenMode.data);
}

/**
 * `back` is positioned absolutely, which keeps the title in the middle whether or not the button
 * is there.
 */
const styles = StyleSheet.create({
  blocks: { gap: 14 },
  top: { height: 40, justifyContent: 'center' },
  title: { ...TEXT.heading, color: '#FFFFFF', fontWeight: '800', textAlign: 'center' },
  back: { position: 'absolute', left: 0 },
  section: { gap: 10 },
});
