/*
 * Draws the home tab, which shows either the home feed or the venue list, one side at a time.
 * Search text, region and region rows are kept here because switching sides unmounts the list that
 * uses them. The rows travel up from the list, are built into a tree for the picker, and the
 * confirmed region goes down to the list again. The picker and the notice about features in
 * preparation stand beside both sides, under the same gradient.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { AdministrativeRegion } from '@/core/api/regions';
import { openSignupIfOpen, openTournament } from '@/features/tournaments/open';
import { TournamentRecommendationSection } from '@/features/tournaments/tournament-recommendation-section';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { AppNotice } from '@/ui/overlay/notice';
import { openRoute } from '@/ui/page/open-route';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { HomeHeroCarousel } from '../hero-carousel';
import { EMPTY_NETBAR_REGION, buildNetbarRegionTree } from '../regions';
import { type HomeFeatureEntry, HomeFeatureGrid } from './feature-grid';
import { HomeNetbarLive } from './netbar-list';
import { NetbarRegionPicker } from './region-picker';
import { type HomeSide, NetbarSearch, PlayerSearchPill, RegionButton, TopBar } from './top-bar';
import { useHomeFeed } from './use-home-feed';

export function HomeScreen() {
  const router = useRouter();
  const { home, hot, refreshing, handleRefresh } = useHomeFeed();
  const [side, setSide] = useState<HomeSide>('home');
  // Doubles as the switch of the notice: a title opens it under that name, the empty text closes
  // it.
  const [pendingTitle, setPendingTitle] = useState('');
  const [query, setQuery] = useState('');
  const [region, setRegion] = useState<AdministrativeRegion>(EMPTY_NETBAR_REGION);
  // Stays empty until the venue list has reported its regions, so the picker has no rows to offer
  // before that.
  const [regionRows, setRegionRows] = useState<AdministrativeRegion[]>([]);
  const [isPicking, setIsPicking] = useState(false);

  // `width` is that of the column. The carousel gets 2 less because its light frame adds a border
  // of 1 on each side: in a column of 360, slides of 358 make a frame of 360.
  const { isCompact, width, contentStyle } = useHomeMetrics();

  function openFeature(entry: HomeFeatureEntry) {
    // The test also narrows the type, so `route` exists in the other branch. `void` marks that
    // nobody waits for the push to finish.
    if (entry.pending) setPendingTitle(entry.title);
    else void pushProtectedRoute(router, entry.route);
  }
  const closePendingFeature = () => setPendingTitle('');

  function openPicker() {
    // It would cover the sheet.
    Keyboard.dismiss();
    setIsPicking(true);
  }

  // Both sides get the same refresh state and handler, the feed as separate props and the venue
  // list within `frame`. The reload notice and the tournament retry call that handler too.
  const pull = { refreshing, onRefresh: handleRefresh };
  return (
    <LinearGradient colors={[HOME_COLORS.background, HOME_COLORS.backgroundEnd]} style={styles.screen}>
      {side === 'home' ? (
        <ResponsiveScreen
          {...pull}
          refreshTintColor={REFRESH_LOOK.tintColor}
          refreshColors={REFRESH_LOOK.colors}
          refreshProgressBackgroundColor={REFRESH_LOOK.progressBackgroundColor}
          contentStyle={contentStyle}
        >
          <TopBar side={side} onSideChange={setSide}>
            <PlayerSearchPill onPress={() => pushProtectedRoute(router, '/home/search')} />
          </TopBar>
          <HomeHeroCarousel
            homeData={home.data?.homeData}
            loading={home.loading}
            width={width - 2}
            appearance="light"
          />
          {!!home.error && <ReloadNotice text={home.error} onPress={handleRefresh} />}
          <HomeFeatureGrid width={width} onOpen={openFeature} />
          <TournamentRecommendationSection
            appearance="light"
            compact={isCompact}
            items={hot.data}
            loading={hot.loading}
            error={hot.error}
            onRetry={handleRefresh}
            onMorePress={() => openRoute('/events/list')}
            onDetailPress={openTournament}
            onSignupPress={openSignupIfOpen}
          />
        </ResponsiveScreen>
      ) : (
        <HomeNetbarLive
          query={query}
          region={region}
          width={width}
          frame={{ ...pull, refreshLook: REFRESH_LOOK, contentContainerStyle: contentStyle }}
          topBar={
            <TopBar side={side} onSideChange={setSide}>
              <NetbarSearch query={query} onChange={setQuery} />
              <RegionButton
                region={region}
                width={Math.max(52, 0.15 * width)}
                // There is nothing to choose before the regions have come, but always a way back to all of them.
                disabled={regionRows.length === 0 && !region.province_code}
                onPress={openPicker}
              />
            </TopBar>
          }
          onRegionsChange={setRegionRows}
          // Behind the prompt stands what a guest may see.
          onLoginNeeded={() => setSide('home')}
        />
      )}

      <NetbarRegionPicker
        visible={isPicking}
        regions={buildNetbarRegionTree(regionRows)}
        value={region}
        onClose={() => setIsPicking(false)}
        onConfirm={(selection) => {
          setRegion(selection);
          // Visibility is owned here, so a confirmation has to close the sheet as well as store
          // the region. Closing without confirming leaves the region as it was.
          setIsPicking(false);
        }}
      />
      <AppNotice
        visible={pendingTitle !== ''}
        variant="light"
        icon="information-outline"
        title={pendingTitle}
        message={`${pendingTitle}功能正在筹备中，敬请期待`}
        onClose={closePendingFeature}
      />
    </LinearGradient>
  );
}

/** Both sides are one centred column that ends above the floating tab bar. */
function useHomeMetrics() {
  const { maxWidth, inset, compactWidth, tabHeight, tabBottomGap } = HOME_LAYOUT;
  const windowWidth = useWindowDimensions().width;
  const { bottom } = useSafeAreaInsets();
  // The window can be wider than the column, so the window's width is still needed below, for the
  // side padding and for `isCompact`.
  const width = getPageContentWidth(windowWidth, { maxWidth, horizontalInset: inset });
  // Half of the leftover width goes to each side: a window of 1000 with a column of 600 gets 200
  // left and right. At the bottom the larger of safe area and tab gap counts, not their sum: with
  // 34 and 12 the padding is `tabHeight` + 34 + 20. Without it the last rows would end up behind
  // the tab bar.
  return {
    width,
    isCompact: windowWidth < compactWidth,
    contentStyle: {
      paddingTop: 10,
      paddingHorizontal: (windowWidth - width) / 2,
      paddingBottom: tabHeight + Math.max(bottom, tabBottomGap) + 20,
    },
  };
}

/**
 * The whole strip is the button, and the error text is its only label.
 */
function ReloadNotice({ text, onPress }: { text: string; onPress: () => void }) {
  return (
    <Press style={styles.notice} onPress={onPress}>
      <Ionicons name="reload" size={14} color={HOME_COLORS.primary} />
      <Text style={styles.noticeText}>{text}</Text>
    </Press>
  );
}

/**
 * React Native's refresh control takes `tintColor` on iOS, and `colors` with the progress
 * background on Android, so all three are given. Standing below the component is fine, as it is
 * read only during rendering.
 */
const REFRESH_LOOK = {
  tintColor: HOME_COLORS.primary,
  colors: [HOME_COLORS.primary],
  progressBackgroundColor: HOME_COLORS.surface,
};

/**
 * `flex: 1` makes the gradient fill the screen even when the content is short. The notice has a
 * minimum height, not a fixed one, so a long error text can make it grow.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  notice: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    marginTop: HOME_LAYOUT.gap,
    borderRadius: 12,
    backgroundColor: HOME_COLORS.surface,
  },
  noticeText: { ...TEXT.small, color: HOME_COLORS.primary },
});
