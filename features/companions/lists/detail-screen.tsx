import { useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { asRecords, getText } from '@/core/api/readers';
import { getGameUserList } from '@/core/home/calls';
import { DEFAULT_FEATURED_COMPANION_PARAMS } from '@/core/home/prefetch';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { Dark } from '@/ui/kits';
import { DarkPage } from '@/ui/page/dark-page';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import { Text } from '@/ui/text';

import { getGameCategoryTags } from '../api';
import { usePages } from '../grid/use-pages';
import { CompanionGrid } from './companion-grid';
import { ALL_FEATURES, FIRST_CHOICE, Filters } from './filters';
import { GameIcon } from './game-icon';

type GameDetailRouteParams = Partial<Record<'id' | 'gameId' | 'title' | 'gameTitle' | 'gameImage' | 'type', string>>;

export function HomeDetailScreen() {
  const params = useLocalSearchParams<GameDetailRouteParams>();
  const gameId = getParamText(params.id) || getParamText(params.gameId) || '0';
  const type = getParamText(params.type) || '0';

  const [choice, setChoice] = useState(FIRST_CHOICE);
  const features = useFeatures(gameId);
  const pages = usePages(
    useCallback(
      (page: number) =>
        getGameUserList({ ...DEFAULT_FEATURED_COMPANION_PARAMS, ...choice, type, xiaolei: gameId, page }),
      [choice, gameId, type],
    ),
  );
  useRefreshOnFocus(pages.reload);

  const header = (
    <>
      <View style={styles.game}>
        <GameIcon image={getParamText(params.gameImage)} />
        <Text numberOfLines={1} style={styles.title}>
          {getParamText(params.title) || getParamText(params.gameTitle)}
        </Text>
      </View>
      <Filters choice={choice} features={features} onChange={setChoice} />
    </>
  );
  return (
    <DarkPage>
      <CompanionGrid pages={pages} header={header} placeholderVariant="compact" />
    </DarkPage>
  );
}

/** The labels that the game's companions can be narrowed by; none where they fail to load. */
function useFeatures(gameId: string): string[] {
  const [load, loader] = useLoader<unknown[]>();
  useEffect(() => {
    void loader.load('first', () => getGameCategoryTags({ gameId }), { drop: 'now' });
  }, [loader, gameId]);
  return asRecords(load.is === 'ready' && load.data)
    .map(({ label }) => getText(label))
    .filter((label) => label !== '' && label !== ALL_FEATURES);
}

const styles = StyleSheet.create({
  game: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  title: { flex: 1, color: Dark.skin.text, fontSize: 22, lineHeight: 30, fontWeight: '900' },
});
