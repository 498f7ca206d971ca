/*
 * Draws one match of a schedule list as a pressable gradient card, with the game mark, tournament
 * and round on top and the two sides around the score below. The match arrives whole as `item`,
 * while its status arrives as ready text, because the card reads no dictionary itself. The score
 * text is worked out once and serves both the spoken description and the board. Two small helpers
 * draw the game mark and the status badge, and the card holds no state.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { clampNumber } from '@/core/clamp';
import { cutName } from '@/core/cut-name';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MatchScore } from '../pieces/match-score';
import type { TournamentSchedule } from '../records';
import { getMatchLabel, getScheduleScoreText } from '../schedule';

/**
 * The card takes its pair by `index % 4`, so neighbours differ and the fifth card (index 4) starts
 * again with the first pair. `as const` keeps each entry a pair rather than a plain `string[]`.
 */
const backgrounds = [
  ['#33186B', '#11122F'],
  ['#123565', '#0E1230'],
  ['#4A1747', '#15112F'],
  ['#0F4250', '#0D142E'],
] as const;

/**
 * The limit given to `cutName` for both sides; `numberOfLines={1}` still cuts a name that is too
 * wide for its half of the board.
 */
const LONGEST_NAME = 8;
/**
 * Shared by the `mark` style and the font size in `GameMark`, so the text keeps fitting when the
 * box is resized.
 */
const MARK_WIDTH = 48;

type LiveScheduleCardProps = {
  index: number;
  item: TournamentSchedule;
  /** Empty where the service has no word for it. */
  scheduleStatusText: string;
  onPress: (item: TournamentSchedule) => void;
};

/**
 * `memo` compares props shallowly, so it only spares a render while the parent passes the same
 * `item` and the same `onPress`. That is why `onPress` is given the item: one function can serve
 * all the cards of a list.
 */
export const LiveScheduleCard = memo(function LiveScheduleCard(props: LiveScheduleCardProps) {
  const { index, item, scheduleStatusText, onPress } = props;
  const { comp, category, game } = item.context;
  const { a, b } = item.participants;
  const score = getScheduleScoreText(item);

  // In the joined texts `filter(Boolean)` drops empty parts, so a match without a round name or
  // status leaves no stray separator behind.
  return (
    <Press
      accessibilityLabel={getMatchLabel(item)}
      description={[comp.name, item.round_name, scheduleStatusText, score].filter(Boolean).join('，')}
      onPress={() => onPress(item)}
    >
      <LinearGradient
        colors={backgrounds[index % backgrounds.length]!}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.card}
      >
        <View style={styles.top}>
          <GameMark name={game.music_name} />
          <View style={styles.facts}>
            <Text numberOfLines={1} style={styles.tournament}>
              {comp.name}
            </Text>
            <Text numberOfLines={1} style={styles.round}>
              {[item.round_name, category.category_name].filter(Boolean).join(' · ')}
            </Text>
          </View>
          {scheduleStatusText !== '' && <Status text={scheduleStatusText} />}
        </View>
        <View style={styles.board}>
          <Text numberOfLines={1} style={[styles.side, styles.sideA]}>
            {cutName(a.name, LONGEST_NAME)}
          </Text>
          <MatchScore text={score} size={22} width={64} style={styles.score} />
          <Text numberOfLines={1} style={[styles.side, styles.sideB]}>
            {cutName(b.name, LONGEST_NAME)}
          </Text>
        </View>
      </LinearGradient>
    </Press>
  );
});

/** Browsers don't shrink text to its box, so the size comes from the name. */
function GameMark({ name }: { name: string }) {
  // Estimates each character's width in ems: 0.6 below U+2000, which covers Latin letters and
  // digits, and 1 above it, where Chinese characters are. Spreading the string goes by code point,
  // so an emoji made of a surrogate pair counts once, as 1.
  const widths = [...name].map((character) => (character.charCodeAt(0) < 0x2000 ? 0.6 : 1));
  // The 6 leaves 3 free on either side of the centred text. Four Chinese characters give 42 / 4 =
  // 10.5, while "LOL" gives 42 / 1.8, about 23, which the limits bring down to 16. An empty name
  // divides by zero, but its result isn't used, since the icon is drawn instead.
  const fontSize = (MARK_WIDTH - 6) / widths.reduce((sum, width) => sum + width, 0);
  return (
    <View style={styles.mark}>
      {name ? (
        <Text numberOfLines={1} style={[styles.markText, { fontSize: clampNumber(fontSize, 8, 16) }]}>
          {name}
        </Text>
      ) : (
        <MaterialCommunityIcons name="sword-cross" size={22} color="#B9B5D6" />
      )}
    </View>
  );
}

function Status({ text }: { text: string }) {
  // The comparison is with the label on show, not with a status code, so the red look depends on
  // the dictionary using exactly this wording. With other words the badge stays grey.
  const isRunning = text === '进行中';
  return (
    <View style={[styles.status, isRunning && styles.statusRunning]}>
      <MaterialCommunityIcons name="fire" size={13} color={isRunning ? '#FF6B6B' : '#B9B5D6'} />
      <Text style={[styles.statusText, isRunning && styles.statusTextRunning]}>{text}</Text>
    </View>
  );
}

/**
 * Both sides of the board have `flex: 1` and the same `maxWidth`, which keeps the score in the
 * middle however long the names are. `minWidth: 0` lets a long text shrink and be cut instead of
 * pushing its neighbours out.
 */
const styles = StyleSheet.create({
  card: {
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: 'rgba(142, 110, 224, 0.3)',
    borderRadius: 16,
  },
  top: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  mark: {
    width: MARK_WIDTH,
    height: MARK_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  markText: { color: '#FFFFFF', fontStyle: 'italic', fontWeight: '800' },
  facts: { flex: 1, minWidth: 0, gap: 3 },
  tournament: { ...TEXT.label, color: '#FFFFFF', fontWeight: '700' },
  round: { ...TEXT.note, color: '#B9B5D6' },
  status: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderColor: 'rgba(185, 181, 214, 0.45)',
    borderRadius: 12,
  },
  statusRunning: { borderColor: 'rgba(255, 92, 92, 0.6)' },
  statusText: { ...TEXT.caption, color: '#B9B5D6' },
  statusTextRunning: { color: '#FF8F8F' },
  board: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 12,
    backgroundColor: 'rgba(5, 8, 24, 0.45)',
  },
  side: { ...TEXT.small, flex: 1, minWidth: 0, maxWidth: 180, fontWeight: '700' },
  sideA: { color: '#FF3B7A' },
  sideB: { color: '#16D9E3', textAlign: 'right' },
  score: { color: '#FFFFFF' },
});
