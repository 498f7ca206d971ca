import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { SquareTag } from '../records';
import { SquareColors } from './look';

/** The topics of a post. Without `onTopicPress` they take no presses. */
export function SquareLabelList({ tags, onTopicPress }: { tags: SquareTag[]; onTopicPress?: (id: string) => void }) {
  if (tags.length === 0) return null;
  return (
    <View style={styles.labels}>
      {tags.map(({ id, title }, index) => {
        const text = (
          <Text numberOfLines={1} style={styles.text}>
            #{title}
          </Text>
        );
        return onTopicPress ? (
          <Press
            key={index}
            accessibilityLabel={`查看话题${title}`}
            hitSlop={6}
            style={styles.chip}
            onPress={() => onTopicPress(id)}
          >
            {text}
          </Press>
        ) : (
          <View key={index} style={styles.chip}>
            {text}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  labels: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    maxWidth: '100%',
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 13,
    backgroundColor: SquareColors.accentSoft,
  },
  text: { ...TEXT.note, color: SquareColors.accent, fontWeight: '600' },
});
