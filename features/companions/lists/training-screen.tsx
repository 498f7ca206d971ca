import Ionicons from '@expo/vector-icons/Ionicons';
import { router } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { errorText } from '@/core/errors';
import { type HomeIndexData, getGameUserList, getHomeIndex } from '@/core/home/calls';
import { DEFAULT_FEATURED_COMPANION_PARAMS } from '@/core/home/prefetch';
import { useLoader } from '@/core/loading/use-loader';
import { useAction } from '@/core/use-action';
import { HomeHeroCarousel } from '@/features/home-netbar/hero-carousel';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { Dark } from '@/ui/kits';
import { BackToTopButton } from '@/ui/list/back-to-top-button';
import { type AppListRef, scrollToTop } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { DarkPage } from '@/ui/page/dark-page';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import { useTopPictureWidth } from '@/ui/page/top-picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_LAYOUT } from '@/ui/tokens';

import type { CompanionCardModel } from '../card-model';
import { type GameTabItem, getSelectedGameId, normalizeIconNewGameTabs } from '../games';
import { usePages } from '../grid/use-pages';
import { CompanionGrid } from './companion-grid';
import { GameRail } from './game-rail';

const fetchTrainingHomeData = () => getHomeIndex({ type: 1 });

const buildTrainingCompanionParams = (gameId: string) => ({ ...DEFAULT_FEATURED_COMPANION_PARAMS, xiaolei: gameId });

const fetchTrainingCompanionPage = (gameId: string, page: number) =>
  getGameUserList({ ...buildTrainingCompanionParams(gameId), page });

export function TrainingScreen() {
  const content = getPageContentWidth(useWindowDimensions().width);
  const heroWidth = useTopPictureWidth(content, HOME_LAYOUT.heroAspectRatio);
  const list = useRef<AppListRef<CompanionCardModel>>(null);
  const [gameId, setGameId] = useState('');
  /** For a refresh, which may outlast the choice that it was begun with. */
  const latestGameId = useRef(gameId);
  const [refreshing, run] = useAction();

  const pages = usePages(useCallback((page: number) => fetchTrainingCompanionPage(gameId, page), [gameId]));
  const [home, homeLoader] = useLoader<HomeIndexData | undefined>();
  const loadHome = useCallback(() => void homeLoader.load('first', fetchTrainingHomeData), [homeLoader]);
  useEffect(() => loadHome(), [loadHome]);
  const homeData = home.is === 'ready' ? home.data : null;

  function reload() {
    if (home.is === 'failed') loadHome();
    return pages.reload();
  }

  function handleGameTabPress(tab: GameTabItem) {
    latestGameId.current = getSelectedGameId(tab);
    setGameId(latestGameId.current);
  }

  /** All or nothing, and silent where it fails; tells whether anything has come. */
  async function handleRefresh() {
    let hasCome = false;
    await run('refresh', async () => {
      const both = await Promise.all([fetchTrainingHomeData(), fetchTrainingCompanionPage(gameId, 1)]).catch(
        () => null,
      );
      if (!both) return;
      hasCome = true;
      const [freshHome, firstPage] = both;
      await homeLoader.load('refresh', async () => freshHome);
      if (latestGameId.current === gameId) await pages.showFirstPage(firstPage);
    });
    return hasCome;
  }
  useRefreshOnFocus(handleRefresh);

  const handleBackTopPress = () => scrollToTop(list.current);

  const header = (
    <>
      <SearchEntry />
      {home.is !== 'failed' ? (
        <>
          <HomeHeroCarousel homeData={homeData} loading={home.is === 'loading'} width={heroWidth} />
          <GameRail
            tabs={home.is === 'ready' ? normalizeIconNewGameTabs(homeData?.iconnew, gameId) : null}
            onSelect={handleGameTabPress}
          />
        </>
      ) : (
        // Once is enough: the cells tell the same.
        pages.load.is !== 'failed' && (
          <ListStatus
            is="failed"
            text={errorText(home.error, '首页数据加载失败')}
            retryLabel="重试"
            onRetry={loadHome}
          />
        )
      )}
    </>
  );
  return (
    <DarkPage>
      <CompanionGrid
        listRef={list}
        pages={{ ...pages, reload }}
        header={header}
        bottomSpace={112}
        refreshing={refreshing !== null}
        onRefresh={handleRefresh}
      />
      <BackToTopButton bottom={96} onPress={handleBackTopPress} />
    </DarkPage>
  );
}

const SearchEntry = () => (
  <Dark.Card
    accessibilityLabel="打开搜索"
    style={styles.search}
    onPress={() => pushProtectedRoute(router, '/home/training/search')}
  >
    <Ionicons name="search" size={18} color={Dark.skin.muted} />
    <Text style={styles.searchText}>搜一搜</Text>
  </Dark.Card>
);

const styles = StyleSheet.create({
  search: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 0,
    borderRadius: 22,
  },
  searchText: { ...TEXT.body, color: Dark.skin.muted },
});
