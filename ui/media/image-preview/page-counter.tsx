import { StyleSheet, View } from 'react-native';

import { Text } from '../../text';
import { TEXT } from '../../text-sizes';

type PageCounterProps = { page: number; count: number; onTurn: (step: 1 | -1) => void };

const STEPS = { ArrowLeft: -1, ArrowRight: 1, decrement: -1, increment: 1 } as const;

/** Turns the pages for those who can't swipe: by arrow keys, or by a screen reader's own gesture. */
export function PageCounter({ page, count, onTurn }: PageCounterProps) {
  const turnBy = (action: string) => {
    if (action in STEPS) onTurn(STEPS[action as keyof typeof STEPS]);
  };
  return (
    <View
      accessible
      focusable
      accessibilityRole="adjustable"
      accessibilityLabel="图片"
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={page + 1}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      style={styles.plate}
      onAccessibilityAction={(event) => turnBy(event.nativeEvent.actionName)}
      onKeyDown={(event) => turnBy(event.nativeEvent.key)}
    >
      <Text style={styles.count}>
        {page + 1} / {count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  plate: {
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.28)',
    borderRadius: 15,
    backgroundColor: 'rgba(3, 7, 18, 0.6)',
  },
  count: { ...TEXT.body, color: '#FFFFFF', fontWeight: '700' },
});
