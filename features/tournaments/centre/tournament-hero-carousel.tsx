import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Pager } from '@/ui/media/pager';
import { Press } from '@/ui/skinned/press';

import { resolveMediaSource } from '../media';
import type { TournamentListItem } from '../records';
import { TournamentState } from '../tournament-state';

type Open = (item: TournamentListItem) => void;

type TournamentHeroCarouselProps = { data: TournamentListItem[]; width: number; onTournamentPress: Open };

const ADVANCE_MS = 3500;

export const HERO_RATIO = 16 / 9;

export function TournamentHeroCarousel({ data, width, onTournamentPress }: TournamentHeroCarouselProps) {
  const height = width / HERO_RATIO;
  return (
    <View style={[styles.frame, { width, height }]}>
      {data.length === 0 ? (
        <TournamentState icon="image-outline" title="暂无轮播" style={styles.empty} />
      ) : (
        <Pager
          items={data}
          idOf={(item) => item.comp_id}
          renderSlide={(item) => <Slide item={item} width={width} height={height} onPress={onTournamentPress} />}
          width={width}
          advanceMs={ADVANCE_MS}
          look={dotLook}
        />
      )}
      <View style={styles.border} />
    </View>
  );
}

type SlideProps = { item: TournamentListItem; width: number; height: number; onPress: Open };

const Slide = memo(function Slide({ item, width, height, onPress }: SlideProps) {
  return (
    <Press
      accessibilityLabel={`进入${item.name || '赛事'}报名页`}
      style={{ width, height }}
      onPress={() => onPress(item)}
    >
      <Image
        accessibilityLabel=""
        source={resolveMediaSource(item.pic)}
        contentFit="cover"
        transition={180}
        style={styles.picture}
      />
    </Press>
  );
});

const RADIUS = 18;

const styles = StyleSheet.create({
  frame: { alignSelf: 'center', overflow: 'hidden', borderRadius: RADIUS, backgroundColor: '#12183A' },
  empty: { flex: 1, borderWidth: 0 },
  picture: { width: '100%', height: '100%' },
  // Over the slides, which are as wide as the card itself.
  border: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderColor: 'rgba(150, 110, 255, 0.36)',
    borderRadius: RADIUS,
    pointerEvents: 'none',
  },
});

const dotLook = StyleSheet.create({
  dots: { paddingHorizontal: 8, paddingVertical: 5, borderRadius: 8, backgroundColor: 'rgba(5, 10, 24, 0.5)' },
  currentDot: { backgroundColor: '#A75AFF' },
});
