import { LinearGradient } from 'expo-linear-gradient';
import { memo, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { FittedText } from '@/ui/fitted-text';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MatchScore } from '../pieces/match-score';
import type { TournamentReplay } from '../records';
import { getTeamAName, getTeamBName, replayScoreText } from './replays';

const GAP = 10;
const HEIGHT = 122;
const HEADING_HEIGHT = 33;
export const HOT_REPLAYS_HEIGHT = HEADING_HEIGHT + HEIGHT;

type Open = (replay: TournamentReplay) => void;

type HotReplaysProps = {
  items: TournamentReplay[];
  width: number;
  isLoadingMore: boolean;
  onPress: Open;
  onEndReached: () => void;
};

export function HotReplays({ items, width, isLoadingMore, onPress, onEndReached }: HotReplaysProps) {
  const cardWidth = Math.min(140, 0.38 * width);
  const keys = keysOf(items, (replay) => replay.s_id);
  // Up to the edge of the window, so that the cut card tells of more; on the left the cards stop in line with the page.
  const margin = (useWindowDimensions().width - width) / 2;
  const offset = useRef(0);
  /** With how many cards the end was last reported: a page that failed waits for the next swipe to it. */
  const reported = useRef(0);

  function watchEnd() {
    const rest = items.length * (cardWidth + GAP) - GAP - offset.current - width;
    if (rest > width / 2) {
      reported.current = 0;
    } else if (reported.current !== items.length) {
      reported.current = items.length;
      onEndReached();
    }
  }
  useEffect(watchEnd);

  return (
    <View>
      <Text accessibilityRole="header" style={styles.heading}>
        热门回放
      </Text>
      <ScrollView
        horizontal
        pagingEnabled
        snapToInterval={cardWidth + GAP}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        style={{ marginRight: -margin }}
        contentContainerStyle={[styles.cards, { paddingRight: margin }]}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.x;
          watchEnd();
        }}
      >
        {items.map((replay, index) => (
          <HotReplayCard key={keys[index]} index={index} item={replay} width={cardWidth} onPress={onPress} />
        ))}
        {isLoadingMore && <Spinner size="small" color="#A875FF" style={styles.more} />}
      </ScrollView>
    </View>
  );
}

const backgrounds = [
  ['#3B1D7A', '#151238'],
  ['#123E73', '#0D1636'],
  ['#6A1F5C', '#1D1033'],
  ['#0F5257', '#0B1A33'],
] as const;

type HotReplayCardProps = { index: number; item: TournamentReplay; width: number; onPress: Open };

const HotReplayCard = memo(function HotReplayCard({ index, item, width, onPress }: HotReplayCardProps) {
  const { comp, game } = item.context;
  return (
    <Press onPress={() => onPress(item)}>
      <LinearGradient colors={backgrounds[index % backgrounds.length]!} style={[styles.card, { width }]}>
        <FittedText style={styles.game}>{game.music_name}</FittedText>
        <Text numberOfLines={1} style={styles.tournament}>
          {comp.name}
        </Text>
        <View style={styles.match}>
          <Text numberOfLines={1} style={[styles.side, styles.sideA]}>
            {getTeamAName(item)}
          </Text>
          <MatchScore text={replayScoreText(item)} size={13} style={styles.score} />
          <Text numberOfLines={1} style={[styles.side, styles.sideB]}>
            {getTeamBName(item)}
          </Text>
        </View>
        <View style={styles.foot}>
          <FittedText minimumFontScale={0.75} style={[styles.note, styles.tag]}>
            {item.tag_text}
          </FittedText>
          <FittedText style={styles.note}>{item.view_count_text}</FittedText>
        </View>
      </LinearGradient>
    </Press>
  );
});

const styles = StyleSheet.create({
  heading: { ...TEXT.heading, height: HEADING_HEIGHT, color: '#F4F0FF', fontWeight: '800' },
  cards: { gap: GAP },
  more: { width: 40, height: HEIGHT },
  card: {
    height: HEIGHT,
    padding: 9,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    borderRadius: 14,
  },
  game: { ...TEXT.label, color: '#FFFFFF', fontWeight: '800' },
  tournament: { ...TEXT.caption, color: '#CFCBE8' },
  match: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  side: { ...TEXT.tiny, flex: 1, minWidth: 0, fontWeight: '700' },
  sideA: { color: '#FF9BD2' },
  sideB: { color: '#6FE7F5', textAlign: 'right' },
  score: { color: '#FFFFFF' },
  foot: { flexDirection: 'row', justifyContent: 'space-between', gap: 6 },
  note: { ...TEXT.tiny, color: '#CFCBE8' },
  tag: { flexShrink: 1 },
});
