import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

import { COLORS, FRAME } from './colors';

type SectionPanelProps = { title: string; action?: string; onActionPress?: () => void; children: ReactNode };

export function SectionPanel({ title, action, onActionPress, children }: SectionPanelProps) {
  return (
    <View style={styles.panel}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {!!action && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={action}
            hitSlop={10}
            style={({ pressed }) => [styles.action, pressed && styles.pressed]}
            onPress={onActionPress}
          >
            <Text style={styles.actionLabel}>{action}</Text>
            <MaterialCommunityIcons name="chevron-right" size={20} color={COLORS.accent} />
          </Pressable>
        )}
      </View>
      {children}
    </View>
  );
}

export const PanelText = ({ children }: { children: string }) => <Text style={styles.text}>{children}</Text>;

const styles = StyleSheet.create({
  panel: { ...FRAME, gap: 10, padding: 14 },
  head: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, color: COLORS.text, fontSize: 18, lineHeight: 26, fontWeight: '800' },
  action: { flexDirection: 'row', alignItems: 'center', paddingLeft: 12, paddingVertical: 3 },
  pressed: { opacity: 0.7 },
  actionLabel: { color: COLORS.accent, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  text: { color: COLORS.muted, fontSize: 14, lineHeight: 20 },
});
