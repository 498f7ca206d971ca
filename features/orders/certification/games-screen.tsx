import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { asId, asText, listOf, recordOf } from '@/core/api/readers';
import { clampNumber } from '@/core/clamp';
import { useLoader } from '@/core/loading/use-loader';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { WrappedGrid } from '@/ui/page/wrapped-grid';
import { Text } from '@/ui/text';

import { getCertificationGameCategories } from '../api';
import { Waiting } from '../kit/waiting';
import { texts } from '../texts';
import { CertificationPage, GamePicture, usePageRoom } from './pieces';
import { CertificationStepHeader } from './step-header';

const GAP = 12;
const MIN_CARD_WIDTH = 96;

const readGames = listOf(recordOf({ id: asId, title: asText, image: asText }));
type Game = ReturnType<typeof readGames>[number];

const askGames = async () => readGames(await getCertificationGameCategories()).filter(({ id }) => id);

export function GameCertificationScreen() {
  const { isWide, contentWidth } = usePageRoom();
  const columns = clampNumber(Math.floor((contentWidth + GAP) / (MIN_CARD_WIDTH + GAP)), 1, isWide ? 4 : 3);
  const [load, loader] = useLoader<Game[]>();
  const loadGames = useCallback(() => void loader.load('first', askGames), [loader]);
  useEffect(() => loadGames(), [loadGames]);

  return (
    <CertificationPage>
      <CertificationStepHeader currentStep={1} title="选择擅长游戏" subtitle="选择一个游戏后直接完善认证资料" />
      {load.is !== 'ready' ? (
        <Waiting load={load} loading="正在加载游戏列表" failed="游戏列表加载失败" onRetry={loadGames} />
      ) : load.data.length > 0 ? (
        <WrappedGrid columns={columns} gap={GAP}>
          {load.data.map((game, place) => (
            <GameCard key={place} {...game} />
          ))}
        </WrappedGrid>
      ) : (
        <PageState
          is="empty"
          kit={Dark}
          icon="game-controller-outline"
          text="暂无可申请的游戏"
          hint="当前没有开放的游戏认证分类，请稍后再试。"
        />
      )}
    </CertificationPage>
  );
}

const handleGamePress = ({ id, title, image }: Game) =>
  openRoute({ pathname: '/me/game-certification/apply', params: { gameId: id, title, image } });

const GameCard = ({ id, title, image }: Game) => (
  <Dark.Card accessibilityLabel={title} style={styles.card} onPress={() => handleGamePress({ id, title, image })}>
    <View style={styles.pictureArea}>
      <GamePicture source={image} style={styles.picture} />
    </View>
    <Text numberOfLines={1} style={[texts.body, styles.title]}>
      {title}
    </Text>
  </Dark.Card>
);

const styles = StyleSheet.create({
  card: { aspectRatio: 0.92, alignItems: 'center', gap: 0, padding: 0 },
  pictureArea: { width: '100%', aspectRatio: 1.15, alignItems: 'center', justifyContent: 'center' },
  picture: { height: '86%', aspectRatio: 1, borderRadius: 14 },
  title: { maxWidth: '100%', marginTop: -2, paddingHorizontal: 6 },
});
