import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MallButton } from './button';
import { MALL_COLORS, Mall, look } from './tokens';

/** Fills the page below its header. */
export const MallLoading = ({ text }: { text: string }) => (
  <View style={styles.block}>
    <PageState is="loading" kit={Mall} text={text} />
  </View>
);

type MallEmptyProps = {
  icon?: IoniconName;
  title: string;
  description?: string;
  actionTitle?: string;
  onAction?: () => void;
  /** Below the texts, where one action is not enough. */
  children?: ReactNode;
};

export function MallEmpty(props: MallEmptyProps) {
  const { icon = 'bag-outline', title, description, actionTitle, onAction, children } = props;
  return (
    <View style={styles.block}>
      <View style={[look.disc, styles.disc]}>
        <Ionicons name={icon} size={34} color={MALL_COLORS.primary} />
      </View>
      <Text style={styles.title}>{title}</Text>
      {!!description && <Text style={[look.label, styles.description]}>{description}</Text>}
      {!!actionTitle && <MallButton title={actionTitle} style={styles.action} onPress={onAction} />}
      {children}
    </View>
  );
}

type MallRetryRowProps = {
  text: string;
  /** The accessibility label of the button. */
  retryLabel?: string;
  busy?: boolean | string;
  onRetry: () => void;
};

/** A failure beside what is still on show. */
export const MallRetryRow = ({ text, retryLabel, busy, onRetry }: MallRetryRowProps) => (
  <View style={styles.retry}>
    <View style={look.fill}>
      <Mall.ErrorLine text={text} />
    </View>
    <Mall.Button look="word" label="重试" accessibilityLabel={retryLabel} busy={busy} onPress={onRetry} />
  </View>
);

const styles = StyleSheet.create({
  block: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 32, paddingBottom: 96 },
  disc: { width: 80, height: 80, marginBottom: 8, borderRadius: 40 },
  title: { ...TEXT.heading, color: MALL_COLORS.ink, fontWeight: '700', textAlign: 'center' },
  description: { maxWidth: 260, textAlign: 'center' },
  action: { minWidth: 136, marginTop: 12 },
  retry: {
    ...look.row,
    gap: 16,
    paddingVertical: 12,
    paddingHorizontal: 14,
    borderRadius: 12,
    backgroundColor: '#FDF0EA',
  },
});
