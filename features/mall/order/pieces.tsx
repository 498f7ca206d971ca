import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

import { MALL_COLORS, look } from '../kit/tokens';

export function Fact({ label, children }: { label: string; children: string }) {
  return (
    <View style={styles.fact}>
      <Text style={[look.label, styles.name]}>{label}</Text>
      <Text selectable style={[look.body, styles.value]}>
        {children}
      </Text>
    </View>
  );
}

/** Of a picture that proves a return. */
export const evidencePicture = { width: 72, height: 72, borderRadius: 12, backgroundColor: MALL_COLORS.primarySoft };

const styles = StyleSheet.create({
  fact: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  name: { flexShrink: 0 },
  // A browser would not break a long serial number.
  value: { flexShrink: 1, minWidth: 0 },
});
