/*
 * Draws one live match as a small card of a given width: game logo, tournament, both sides with
 * the score between them, and the round and project below. All texts come from the schedule item,
 * and the card keeps no state. The parent sets the width and the position in the row, from which
 * the name size and the background follow.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { cutName } from '@/core/cut-name';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MatchScore } from '../pieces/match-score';
import type { TournamentSchedule } from '../records';
import { getMatchLabel, getScheduleScoreText } from '../schedule';

/**
 * Names are cut this short because both sides and the score share a single line of the card.
 */
const NAME_LENGTH = 3;
const LARGEST_NAME = 13;

/**
 * Chosen by position and repeated after the last, so index 3 gets the first pair again. A match
 * that moves in the list changes its colour.
 */
const gradients = [
  ['#3A1A78', '#14123A'],
  ['#153C78', '#0E1738'],
  ['#5A1A5C', '#1A1136'],
] as const;

const formatLiveTeamName = (name: string) => cutName(name, NAME_LENGTH);

type LiveMatchCardProps = {
  item: TournamentSchedule;
  index: number;
  width: number;
  onPress: (item: TournamentSchedule) => void;
};

export function LiveMatchCard({ item, index, width, onPress }: LiveMatchCardProps) {
  const { a, b } = item.participants;
  const { comp, category, game } = item.context;
  // Worked out once, so that the score on show and the one in the spoken description can't differ.
  const score = getScheduleScoreText(item);
  // Narrow cards get smaller names: a width of 162 gives 12, and from 175.5 upwards the size stays
  // at 13.
  const nameSize = { fontSize: Math.min(LARGEST_NAME, width / 13.5) };

  // The description leaves out empty parts, so a match without a round name doesn't get two commas
  // in a row.
  return (
    <Press
      accessibilityLabel={getMatchLabel(item)}
      description={[comp.name, item.round_name, score].filter(Boolean).join('，')}
      onPress={() => onPress(item)}
    >
      <LinearGradient colors={gradients[index % gradients.length]!} style={[styles.card, { width }]}>
        <GameLogo name={game.music_name} picture={game.music_image} />
        <Text numberOfLines={1} style={styles.tournament}>
          {comp.name}
        </Text>
        <View style={styles.versus}>
          <Text numberOfLines={1} style={[styles.side, styles.sideA, nameSize]}>
            {formatLiveTeamName(a.name)}
          </Text>
          <MatchScore text={score} size={20} width={width * 0.22} style={styles.score} />
          <Text numberOfLines={1} style={[styles.side, styles.sideB, nameSize]}>
            {formatLiveTeamName(b.name)}
          </Text>
        </View>
        <View style={styles.foot}>
          <Text numberOfLines={1} style={styles.round}>
            {item.round_name}
          </Text>
          <Text numberOfLines={1} style={styles.project}>
            {category.category_name}
          </Text>
        </View>
      </LinearGradient>
    </Press>
  );
}

function GameLogo({ name, picture }: { name: string; picture: string }) {
  // An address of nothing but spaces becomes empty here and falls back to the initial instead of
  // an image that can't load.
  const source = picture.trim();
  // Destructuring takes the first whole character, where an index would split one made of two
  // UTF-16 units. A blank name gives undefined, and the box stays empty.
  const [initial] = name.trim();
  return (
    <View style={styles.logo}>
      {source ? (
        <Image accessibilityLabel="" source={source} contentFit="cover" transition={160} style={styles.logoPicture} />
      ) : (
        <Text style={styles.initial}>{initial}</Text>
      )}
    </View>
  );
}

/**
 * Both sides have `flex: 1`, which keeps the score in the middle however long the names are. In
 * the foot the project gives way first, while the round keeps its width up to half of the row.
 */
const styles = StyleSheet.create({
  card: {
    height: 134,
    justifyContent: 'space-between',
    padding: 7,
    borderWidth: 1,
    borderColor: 'rgba(150, 110, 255, 0.34)',
    borderRadius: 14,
  },
  logo: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 9,
    backgroundColor: 'rgba(255, 255, 255, 0.12)',
  },
  logoPicture: { width: '100%', height: '100%' },
  initial: { ...TEXT.title, color: '#FFFFFF', fontWeight: '800' },
  tournament: { ...TEXT.note, color: '#FFFFFF', fontWeight: '700' },
  versus: { flexDirection: 'row', alignItems: 'center', gap: 3, height: 22 },
  side: { flex: 1, lineHeight: 18, fontWeight: '700' },
  sideA: { color: '#FF3B7A' },
  sideB: { color: '#16D9E3', textAlign: 'right' },
  score: { color: '#FFFFFF' },
  foot: { flexDirection: 'row', justifyContent: 'space-between', gap: 6 },
  round: { ...TEXT.tiny, flexShrink: 0, maxWidth: '50%', color: '#CFCBE8' },
  project: { ...TEXT.tiny, flexShrink: 1, color: '#CFCBE8' },
});
