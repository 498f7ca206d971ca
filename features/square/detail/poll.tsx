import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { clampNumber } from '@/core/clamp';
import { Text } from '@/ui/text';

import { SquareColors, squareStyles } from '../pieces/look';
import { Press } from '../pieces/press';
import type { SquareGoods } from '../records';

export type DetailPollProps = { item: SquareGoods; votingIndex: number | null; onVotePress: (index: number) => void };

/** In percent. The viewer's own vote is not in the total until the post is loaded again. */
const shareOf = (votes: number, total: number) => (total > 0 ? clampNumber((votes / total) * 100, 0, 100) : 0);

export function DetailPoll({
  item: { talvobody, talvolist, talvolist_num },
  votingIndex,
  onVotePress,
}: DetailPollProps) {
  if (!talvobody || !talvolist) return null;
  return (
    <View style={styles.poll}>
      <View style={styles.line}>
        <MaterialCommunityIcons name="poll" size={20} color={SquareColors.accent} />
        <Text style={[squareStyles.heading, styles.fill]}>{talvobody}</Text>
      </View>
      {talvolist.map(({ body, zhi }, index) => (
        <View key={index} style={styles.option}>
          <View style={styles.line}>
            <Text numberOfLines={2} style={[squareStyles.body, styles.fill]}>{`${index + 1}. ${body}`}</Text>
            <Text style={squareStyles.small}>{`${zhi}票`}</Text>
          </View>
          <View style={styles.track}>
            <View style={[styles.bar, { width: `${shareOf(zhi, talvolist_num)}%` }]} />
          </View>
          <Press
            accessibilityLabel={`投票给${body}`}
            aria-busy={votingIndex === index}
            disabled={votingIndex !== null}
            hitSlop={6}
            style={styles.vote}
            onPress={() => onVotePress(index)}
          >
            {votingIndex === index ? (
              <ActivityIndicator size="small" color={SquareColors.accent} />
            ) : (
              <Text style={styles.voteText}>投票</Text>
            )}
          </Press>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  poll: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: SquareColors.inset },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fill: { flex: 1 },
  option: { gap: 7, padding: 10, borderRadius: 10, backgroundColor: SquareColors.surface },
  track: { height: 6, overflow: 'hidden', borderRadius: 3, backgroundColor: SquareColors.line },
  bar: { height: 6, borderRadius: 3, backgroundColor: SquareColors.accent },
  vote: {
    width: 64,
    height: 28,
    alignItems: 'center',
    alignSelf: 'flex-end',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: SquareColors.accentSoft,
  },
  voteText: { color: SquareColors.accent, fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
