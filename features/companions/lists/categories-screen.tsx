/*
 * Shows the game categories of one type as a grid of cards. The type comes from the route and is
 * used twice: to ask for the categories, and in the link that a card opens. The reply is
 * normalized before the loader holds it, so drawing works with entries that have an id, a title
 * and an image. While there are none, GridState takes the grid's place and offers the retry.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { getGameCategories } from '@/core/home/calls';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { Dark } from '@/ui/kits';
import { DarkPage } from '@/ui/page/dark-page';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { WrappedGrid } from '@/ui/page/wrapped-grid';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { type GameCategoryItem, normalizeGameCategories } from '../games';
import { gameGrid } from '../grid/columns';
import { GridState } from '../grid/grid-state';
import { GameIcon } from './game-icon';
import { buildGameDetailHref } from './open';

export function HomeGameCategoriesScreen() {
  // A missing or empty parameter becomes '0', so the request and the links carry the same type.
  const type = getParamText(useLocalSearchParams<{ type?: string }>().type) || '0';
  // Follows the window as it is resized or turned: below the wide breakpoint, gameGrid gives 3
  // columns at 389 and 4 at 390.
  const { width } = useWindowDimensions();
  const [load, loader] = useLoader<GameCategoryItem[]>();
  // Kept the same between renders, because the effect below depends on it; a new function each
  // time would start another load after every render. The retry button uses it too.
  const loadGames = useCallback(() => {
    const ask = async () => normalizeGameCategories(await getGameCategories({ type }));
    void loader.load('first', ask, { drop: 'if it fails' });
  }, [loader, type]);
  useEffect(() => loadGames(), [loadGames]);
  // Empty while loading, after a failure and for a reply without usable games; GridState tells
  // these apart by load, not by this array.
  const games = load.is === 'ready' ? load.data : [];

  return (
    <DarkPage>
      <ResponsiveScreen>
        <Text style={styles.heading}>全部游戏</Text>
        <Text style={styles.subheading}>热门分类</Text>
        {games.length > 0 ? (
          <WrappedGrid {...gameGrid(width)}>
            {games.map((item, index) => (
              <GameCategoryCard key={index} item={item} type={type} />
            ))}
          </WrappedGrid>
        ) : (
          <GridState
            load={load}
            icon="gamepad-variant-outline"
            loading="游戏加载中"
            empty="暂无游戏"
            failed="游戏分类加载失败"
            onRetry={loadGames}
          />
        )}
      </ResponsiveScreen>
    </DarkPage>
  );
}

const GameCategoryCard = ({ item, type }: { item: GameCategoryItem; type: string }) => (
  <Dark.Card
    accessibilityLabel={`${item.title}游戏详情`}
    style={styles.tile}
    onPress={() => pushProtectedRoute(router, buildGameDetailHref(item, type))}
  >
    <GameIcon image={item.image} />
    <Text numberOfLines={2} style={styles.title}>
      {item.title}
    </Text>
  </Dark.Card>
);

const styles = StyleSheet.create({
  heading: { marginTop: 6, color: Dark.skin.text, fontSize: 24, lineHeight: 32, fontWeight: '900' },
  subheading: { ...TEXT.small, marginTop: 2, marginBottom: 18, color: Dark.skin.muted },
  tile: {
    flexGrow: 1,
    minHeight: 110,
    alignItems: 'center',
    gap: 8,
    paddingVertical: 12,
    paddingHorizontal: 4,
  },
  title: { ...TEXT.small, color: Dark.skin.text, fontWeight: '700', textAlign: 'center' },
});
