import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { COMPANION_COLORS, DARK_CARD } from '../colors';

/** Holds the place of a grid that has nothing to show, or nothing yet. */
export const EmptyBox = ({ icon, text }: { icon: MaterialIconName; text: string }) => (
  <View style={styles.box}>
    <MaterialCommunityIcons name={icon} size={40} color={COMPANION_COLORS.accent} />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  box: { ...DARK_CARD, minHeight: 190, alignItems: 'center', justifyContent: 'center', gap: 10 },
  text: { color: COMPANION_COLORS.secondary, fontSize: 14, lineHeight: 20 },
});
