/*
 * Shows replays as slides that turn by themselves, each with its cover, an optional tag, the title
 * and the sides. BannerCarousel fixes the frame to one width and ratio and hands the items to
 * Pager, which calls back to draw a slide; a tap gives that slide's replay to the host. The height
 * comes from the width alone, so a host can keep the place free before any replay has arrived.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { Pager } from '@/ui/media/pager';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { TournamentReplay } from '../records';
import { bannerSidesText } from './replays';

const SLIDE_MS = 4000;

type BannerCarouselProps = {
  /** A new array starts the wait for the next slide anew. */
  items: TournamentReplay[];
  width: number;
  onPress: (replay: TournamentReplay) => void;
};

/**
 * Width over height: 360 wide gives 180 high. The host uses the same value to size its
 * placeholder.
 */
export const BANNER_RATIO = 2;

export function BannerCarousel({ items, width, onPress }: BannerCarouselProps) {
  // Without items not even the coloured frame is left on the page.
  if (items.length === 0) return null;
  return (
    <View style={[styles.frame, { width, height: width / BANNER_RATIO }]}>
      <Pager
        glides
        items={items}
        idOf={(replay) => replay.s_id}
        renderSlide={(replay) => <Slide replay={replay} width={width} onPress={() => onPress(replay)} />}
        width={width}
        advanceMs={SLIDE_MS}
        restartOn={items}
        look={dotLook}
      />
    </View>
  );
}

type SlideProps = { replay: TournamentReplay; width: number; onPress: () => void };

/**
 * The text lies on a shade that goes from clear to dark, which keeps it legible on a bright cover.
 * An empty tag is skipped, as its padding would still draw a coloured pill.
 */
function Slide({ replay, width, onPress }: SlideProps) {
  return (
    <Press style={{ width, height: width / BANNER_RATIO }} onPress={onPress}>
      <Image
        accessibilityLabel=""
        source={replay.cover}
        contentFit="cover"
        transition={120}
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient colors={['rgba(5, 10, 24, 0)', 'rgba(5, 10, 24, 0.92)']} style={styles.shade}>
        {!!replay.tag_text && <Text style={styles.tag}>{replay.tag_text}</Text>}
        <Text numberOfLines={2} style={styles.title}>
          {replay.title}
        </Text>
        <Text numberOfLines={1} style={styles.sides}>
          {bannerSidesText(replay)}
        </Text>
      </LinearGradient>
    </Press>
  );
}

const styles = StyleSheet.create({
  frame: { alignSelf: 'center', overflow: 'hidden', borderRadius: 16, backgroundColor: '#2A1C60' },
  shade: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'flex-start',
    gap: 3,
    paddingTop: 36,
    paddingHorizontal: 14,
    paddingBottom: 22,
  },
  tag: {
    ...TEXT.caption,
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 1,
    borderRadius: 8,
    backgroundColor: '#7828F5',
    color: '#FFFFFF',
    fontWeight: '700',
  },
  title: { ...TEXT.heading, color: '#FFFFFF', fontWeight: '800' },
  sides: { ...TEXT.note, color: '#CFCBE8' },
});

/**
 * With bottom 9 and height 5 the dots fit into the 22 that the shade keeps free under its text.
 */
const dotLook = StyleSheet.create({
  dots: { bottom: 9 },
  dot: { width: 5, height: 5, backgroundColor: 'rgba(255, 255, 255, 0.45)' },
  currentDot: { width: 16 },
});
