import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { clampNumber } from '@/core/clamp';
import { Text } from '@/ui/text';

import { Square, SquareColors, squareStyles } from '../pieces/look';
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
          <Square.Button
            isSmall
            look="soft"
            label="投票"
            accessibilityLabel={`投票给${body}`}
            busy={votingIndex === index}
            disabled={votingIndex !== null}
            style={styles.vote}
            onPress={() => onVotePress(index)}
          />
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
  vote: { minWidth: 64, alignSelf: 'flex-end' },
});
