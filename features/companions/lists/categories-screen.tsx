import { router, useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { Pressable, StyleSheet, useWindowDimensions } from 'react-native';

import { getGameCategories } from '@/core/commerce/home';
import { runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { DarkPage } from '@/ui/page/dark-page';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';

import { COMPANION_COLORS, DARK_CARD } from '../colors';
import { type GameCategoryItem, normalizeGameCategories } from '../games';
import { gameGrid } from '../grid';
import { buildGameDetailHref } from '../open';
import { WrappedGrid } from '../wrapped-grid';
import { EmptyBox } from './empty-box';
import { GameIcon } from './game-icon';

export function HomeGameCategoriesScreen() {
  const type = getParamText(useLocalSearchParams<{ type?: string }>().type) || '0';
  const { width } = useWindowDimensions();
  const [load, loader] = useLoader<GameCategoryItem[]>();
  useEffect(() => {
    const ask = async () => normalizeGameCategories(await getGameCategories({ type }));
    void loader.load('first', ask, { drop: 'if it fails' });
  }, [loader, type]);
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
          <EmptyBox icon="gamepad-variant-outline" text={runningStep(load) ? '游戏加载中' : '暂无游戏'} />
        )}
      </ResponsiveScreen>
    </DarkPage>
  );
}

const GameCategoryCard = ({ item, type }: { item: GameCategoryItem; type: string }) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={`${item.title}游戏详情`}
    style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
    onPress={() => pushProtectedRoute(router, buildGameDetailHref(item, type))}
  >
    <GameIcon image={item.image} />
    <Text numberOfLines={2} style={styles.title}>
      {item.title}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  heading: { marginTop: 6, color: COMPANION_COLORS.text, fontSize: 24, lineHeight: 32, fontWeight: '900' },
  subheading: { marginTop: 2, marginBottom: 18, color: COMPANION_COLORS.secondary, fontSize: 13, lineHeight: 18 },
  tile: {
    ...DARK_CARD,
    flexGrow: 1,
    minHeight: 110,
    alignItems: 'center',
    gap: 8,
    paddingVertical: 12,
    paddingHorizontal: 4,
  },
  pressed: { opacity: 0.84, transform: [{ scale: 0.97 }] },
  title: { color: COMPANION_COLORS.text, fontSize: 13, lineHeight: 18, fontWeight: '700', textAlign: 'center' },
});
