import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { COLORS } from './colors';

type PanelProps = { title?: string; counter?: string; children: ReactNode };

export function Panel({ title, counter, children }: PanelProps) {
  return (
    <View style={styles.panel}>
      {!!title && (
        <View style={styles.head}>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          {!!counter && <Text style={styles.counter}>{counter}</Text>}
        </View>
      )}
      {children}
    </View>
  );
}

type InlineStateProps = { text: string; isLoading?: boolean; hasFailed?: boolean; icon?: MaterialIconName };

/** What a panel or a dialog says in place of its content. */
export function InlineState({ text, isLoading, hasFailed, icon }: InlineStateProps) {
  const glyph = hasFailed ? 'alert-circle-outline' : icon;
  const color = hasFailed ? COLORS.danger : COLORS.muted;
  return (
    <View accessibilityRole={hasFailed ? 'alert' : undefined} style={styles.state}>
      {isLoading && <ActivityIndicator size="small" color={COLORS.accent} />}
      {glyph && <MaterialCommunityIcons name={glyph} size={20} color={color} />}
      <Text style={[styles.stateText, { color }]}>{text}</Text>
    </View>
  );
}

/** A word or two beside a name. */
export const Tag = ({ text, maxWidth }: { text: string; maxWidth?: number }) => (
  <Text numberOfLines={1} style={[styles.tag, { maxWidth }]}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  panel: {
    gap: 10,
    padding: 14,
    borderWidth: 1,
    borderColor: COLORS.line,
    borderRadius: 16,
    backgroundColor: COLORS.panel,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { color: COLORS.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  counter: { color: COLORS.accent, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  state: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, paddingVertical: 20 },
  stateText: { flexShrink: 1, fontSize: 13, lineHeight: 20, textAlign: 'center' },
  tag: {
    flexShrink: 0,
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: 6,
    backgroundColor: COLORS.tint,
    color: COLORS.accent,
    fontSize: 11,
    lineHeight: 15,
    fontWeight: '700',
  },
});
