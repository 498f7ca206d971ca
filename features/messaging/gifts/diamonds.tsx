import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

/** An amount behind a diamond. */
export function Diamonds({ size, children }: { size: number; children: number | string }) {
  return (
    <View style={styles.row}>
      <MaterialCommunityIcons name="diamond-stone" size={size} color={HOME_COLORS.primaryEnd} />
      <Text numberOfLines={1} style={[styles.amount, { fontSize: size }]}>
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 3 },
  amount: { flexShrink: 1, fontWeight: '800', color: HOME_COLORS.primary },
});
