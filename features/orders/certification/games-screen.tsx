import { useCallback, useEffect } from 'react';
import { Pressable, StyleSheet, useWindowDimensions } from 'react-native';

import { asId, asText, listOf, recordOf } from '@/core/api/readers';
import { useLoader } from '@/core/loading/use-loader';
import { DARK_CARD } from '@/features/companions/colors';
import { WrappedGrid } from '@/features/companions/wrapped-grid';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { getCertificationGameCategories } from '../api';
import { shared } from '../styles';
import { Waiting } from '../waiting';
import { CertificationPage, GamePicture } from './pieces';
import { CertificationStepHeader } from './step-header';

const WIDE_FROM = 760;

const readGames = listOf(recordOf({ id: asId, title: asText, image: asText }));
type Game = ReturnType<typeof readGames>[number];

const askGames = async () => readGames(await getCertificationGameCategories()).filter(({ id }) => id);

export function GameCertificationScreen() {
  const columns = useWindowDimensions().width >= WIDE_FROM ? 4 : 3;
  const [load, loader] = useLoader<Game[]>();
  const loadGames = useCallback(() => void loader.load('first', askGames), [loader]);
  useEffect(() => loadGames(), [loadGames]);

  return (
    <CertificationPage>
      <CertificationStepHeader currentStep={1} title="选择擅长游戏" subtitle="选择一个游戏后直接完善认证资料" />
      {load.is !== 'ready' ? (
        <Waiting load={load} loading="正在加载游戏列表" failed="游戏列表加载失败" onRetry={loadGames} />
      ) : load.data.length > 0 ? (
        <WrappedGrid columns={columns} gap={12}>
          {load.data.map((game, place) => (
            <GameCard key={place} {...game} />
          ))}
        </WrappedGrid>
      ) : (
        <PageState
          is="empty"
          variant="dark"
          icon="game-controller-outline"
          text="暂无可申请的游戏"
          hint="当前没有开放的游戏认证分类，请稍后再试。"
        />
      )}
    </CertificationPage>
  );
}

const GameCard = ({ id, title, image }: Game) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={title}
    style={({ pressed }) => [styles.card, pressed && shared.pressed]}
    onPress={() => openRoute({ pathname: '/me/game-certification/apply', params: { gameId: id, title, image } })}
  >
    <GamePicture source={image} style={styles.picture} />
    <Text numberOfLines={1} style={shared.body}>
      {title}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  card: { ...DARK_CARD, aspectRatio: 0.92, alignItems: 'center', justifyContent: 'space-evenly', paddingHorizontal: 6 },
  picture: { width: '72%', aspectRatio: 1, borderRadius: 14 },
});
