import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

type IconLineProps = {
  icon: MaterialIconName;
  text: string;
  color: string;
  /** Of the text. */
  size?: number;
  bold?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** One line behind its icon; nothing without a text. */
export function IconLine({ icon, text, color, size = 12, bold, style }: IconLineProps) {
  if (!text) return null;
  return (
    <View style={[styles.line, { gap: size / 4 }, style]}>
      <MaterialCommunityIcons name={icon} size={size + 2} color={color} />
      <Text numberOfLines={1} style={[styles.text, bold && styles.bold, { color, fontSize: size }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  text: { flexShrink: 1 },
  bold: { fontWeight: '700' },
});
