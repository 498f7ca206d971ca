import { Image } from 'expo-image';
import { memo, useEffect, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native';

import { keysOf } from '@/core/loading/rows';

import { resolveMediaSource } from '../media';
import type { TournamentListItem } from '../records';
import { TournamentState } from '../tournament-state';

type Press = (item: TournamentListItem) => void;

type TournamentHeroCarouselProps = { data: TournamentListItem[]; width: number; onTournamentPress: Press };

const ADVANCE_MS = 3500;

/** Goes on by itself; a swipe changes the slide, not the time of the next change. */
export function TournamentHeroCarousel({ data, width, onTournamentPress }: TournamentHeroCarouselProps) {
  const list = useRef<ScrollViewInstance>(null);
  const [activeIndex, setActiveIndex] = useState(0);
  const count = data.length;
  const height = (width * 9) / 16;
  const keys = keysOf(data, (item) => item.comp_id);

  useEffect(() => {
    if (count < 2) return;
    const advance = () => setActiveIndex((last) => (last + 1 < count ? last + 1 : 0));
    const timer = setInterval(advance, ADVANCE_MS);
    return () => clearInterval(timer);
  }, [count]);

  useEffect(() => {
    list.current?.scrollTo({ x: activeIndex * width, animated: false });
  }, [activeIndex, width, count]);

  // Browsers tell of no end of a swipe: the list rests where a slide fills it.
  const followSwipe = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const position = nativeEvent.contentOffset.x / width;
    const index = Math.round(position);
    const isAtRest = Math.abs(position - index) < 0.01;
    if (isAtRest && index < count) setActiveIndex(index);
  };

  return (
    <View style={[styles.frame, { width, height }]}>
      {count === 0 ? (
        <TournamentState icon="image-outline" title="暂无轮播" style={styles.empty} />
      ) : (
        <ScrollView
          ref={list}
          horizontal
          pagingEnabled
          disableIntervalMomentum
          bounces={false}
          overScrollMode="never"
          decelerationRate="fast"
          showsHorizontalScrollIndicator={false}
          onScroll={followSwipe}
        >
          {data.map((item, index) => (
            <Slide key={keys[index]} item={item} width={width} height={height} onPress={onTournamentPress} />
          ))}
        </ScrollView>
      )}
      {count > 1 && (
        <View style={styles.dots}>
          {keys.map((key, index) => (
            <View key={key} style={[styles.dot, index === activeIndex && styles.dotActive]} />
          ))}
        </View>
      )}
      <View style={styles.border} />
    </View>
  );
}

type SlideProps = { item: TournamentListItem; width: number; height: number; onPress: Press };

const Slide = memo(function Slide({ item, width, height, onPress }: SlideProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`进入${item.name || '赛事'}报名页`}
      style={{ width, height }}
      onPress={() => onPress(item)}
    >
      <Image source={resolveMediaSource(item.pic)} contentFit="cover" transition={180} style={styles.picture} />
    </Pressable>
  );
});

const RADIUS = 18;

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', borderRadius: RADIUS, backgroundColor: '#12183A' },
  empty: { flex: 1, borderWidth: 0 },
  picture: { width: '100%', height: '100%' },
  dots: {
    position: 'absolute',
    bottom: 10,
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 5,
    borderRadius: 8,
    backgroundColor: 'rgba(5, 10, 24, 0.5)',
    pointerEvents: 'none',
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: 'rgba(255, 255, 255, 0.6)' },
  dotActive: { width: 18, backgroundColor: '#A75AFF' },
  // Over the slides, which are as wide as the card itself.
  border: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderColor: 'rgba(150, 110, 255, 0.36)',
    borderRadius: RADIUS,
    pointerEvents: 'none',
  },
});
