import type { ComponentProps, ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';

import { MALL_COLORS } from '../kit/tokens';

export function Fact({ label, children }: { label: string; children: string }) {
  return (
    <View style={styles.fact}>
      <Text style={[shared.label, styles.name]}>{label}</Text>
      <Text selectable style={[shared.body, styles.value]}>
        {children}
      </Text>
    </View>
  );
}

export function Reading({ text }: { text: string }) {
  return (
    <View style={shared.row}>
      <ActivityIndicator size={14} color={MALL_COLORS.primary} />
      <Text style={shared.hint}>{text}</Text>
    </View>
  );
}

export function Warning({ children }: { children: ReactNode }) {
  return (
    <Text accessibilityRole="alert" style={[shared.hint, styles.warning]}>
      {children}
    </Text>
  );
}

export function Field({ style, ...input }: ComponentProps<typeof AppTextInput>) {
  return <AppTextInput placeholderTextColor="#9A90AD" {...input} style={[shared.field, shared.body, style]} />;
}

export const shared = StyleSheet.create({
  stack: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  grow: { flex: 1 },
  /** A block of its own within a card. */
  inset: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: MALL_COLORS.background },
  field: {
    minHeight: 44,
    paddingVertical: 10,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: MALL_COLORS.line,
    borderRadius: 12,
    backgroundColor: MALL_COLORS.surface,
  },
  thumbnail: { width: 72, height: 72, borderRadius: 12, backgroundColor: MALL_COLORS.primarySoft },
  title: { color: MALL_COLORS.ink, fontSize: 16, lineHeight: 22, fontWeight: '700' },
  subtitle: { color: MALL_COLORS.ink, fontSize: 14, lineHeight: 21, fontWeight: '700' },
  body: { color: MALL_COLORS.ink, fontSize: 14, lineHeight: 21 },
  label: { color: MALL_COLORS.muted, fontSize: 14, lineHeight: 21 },
  hint: { color: MALL_COLORS.muted, fontSize: 13, lineHeight: 19 },
  link: { color: MALL_COLORS.primary, fontSize: 13, lineHeight: 19, fontWeight: '700' },
});

const styles = StyleSheet.create({
  fact: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  name: { flexShrink: 0 },
  // A browser would not break a long serial number.
  value: { flexShrink: 1, minWidth: 0 },
  warning: { color: MALL_COLORS.warning },
});
