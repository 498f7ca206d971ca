import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { MallButton, MallTextButton } from './button';
import { MALL_COLORS } from './tokens';

/** Fills the page below its header. */
export function MallLoading({ text }: { text: string }) {
  return (
    <View style={styles.block}>
      <ActivityIndicator color={MALL_COLORS.primary} />
      <Text style={styles.description}>{text}</Text>
    </View>
  );
}

type MallEmptyProps = {
  icon?: IoniconName;
  title: string;
  description?: string;
  actionTitle?: string;
  onAction?: () => void;
  /** Below the texts, where one action is not enough. */
  children?: ReactNode;
};

export function MallEmpty({
  icon = 'bag-outline',
  title,
  description,
  actionTitle,
  onAction,
  children,
}: MallEmptyProps) {
  return (
    <View style={styles.block}>
      <View style={styles.disc}>
        <Ionicons name={icon} size={34} color={MALL_COLORS.primary} />
      </View>
      <Text style={styles.title}>{title}</Text>
      {!!description && <Text style={styles.description}>{description}</Text>}
      {!!actionTitle && <MallButton title={actionTitle} style={styles.action} onPress={onAction} />}
      {children}
    </View>
  );
}

type MallRetryRowProps = {
  icon?: IoniconName;
  text: string;
  /** The accessibility label of the button. */
  retryLabel?: string;
  /** The button takes no presses, and reads `busyTitle`. */
  busy?: boolean;
  busyTitle?: string;
  onRetry: () => void;
};

/** A failure beside what is still on show. */
export function MallRetryRow({ icon, text, retryLabel, busy = false, busyTitle = '重试', onRetry }: MallRetryRowProps) {
  return (
    <View style={styles.retry}>
      {!!icon && <Ionicons name={icon} size={18} color={MALL_COLORS.warning} />}
      <Text accessibilityRole="alert" style={styles.warning}>
        {text}
      </Text>
      <MallTextButton
        title={busy ? busyTitle : '重试'}
        accessibilityLabel={retryLabel}
        disabled={busy}
        onPress={onRetry}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 32, paddingBottom: 96 },
  disc: {
    width: 80,
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 8,
    borderRadius: 40,
    backgroundColor: MALL_COLORS.primarySoft,
  },
  title: { color: MALL_COLORS.ink, fontSize: 17, lineHeight: 24, fontWeight: '700', textAlign: 'center' },
  description: { maxWidth: 260, color: MALL_COLORS.muted, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  action: { minWidth: 136, marginTop: 12 },
  retry: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: '#FDF0EA',
  },
  warning: { flex: 1, color: MALL_COLORS.warning, fontSize: 13, lineHeight: 19 },
});
