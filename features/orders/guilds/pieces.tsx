import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet } from 'react-native';

import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { COMPANION_COLORS as COLORS, DARK_CARD } from '@/features/companions/colors';
import { Picture } from '@/ui/media/picture';
import { DarkPage } from '@/ui/page/dark-page';
import { AppPageHeader } from '@/ui/page/page-header';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { DIALOG_ACCENT, DIALOG_DANGER, type Look } from '../action-dialog';

export const GUILD_LOOK: Look = { icon: 'account-group', color: DIALOG_ACCENT };
export const GREEN = '#4ADE80';

export const GuildPage = ({ title, children }: { title: string; children: ReactNode }) => (
  <DarkPage>
    <AppPageHeader title={title} backgroundColor="transparent" />
    {children}
  </DarkPage>
);

type WaitingProps = { load: Load<unknown>; loading: string; failed: string; onRetry: () => void };

export const Waiting = ({ load, loading, failed, onRetry }: WaitingProps) =>
  load.is === 'failed' ? (
    <PageState
      is="failed"
      variant="dark"
      text={errorText(load.error, failed)}
      actionLabel="重试"
      onActionPress={onRetry}
    />
  ) : (
    <PageState is="loading" variant="dark" text={loading} />
  );

export const Portrait = ({ source, of }: { source: string; of: 'person' | 'people' }) => (
  <Picture
    source={source}
    standIn={<Ionicons name={of} size={24} color={COLORS.muted} />}
    style={[styles.portrait, of === 'person' && styles.round]}
  />
);

export const ReviewChip = ({ isApproved }: { isApproved: boolean }) => (
  <Text style={[styles.chip, isApproved && styles.approved]}>{isApproved ? '已通过' : '等待审核'}</Text>
);

type GuildButtonProps = {
  label: string;
  spoken?: string;
  tone?: 'primary' | 'danger';
  isLarge?: boolean;
  isLoading?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

export const GuildButton = ({
  label,
  spoken = label,
  tone,
  isLarge,
  isLoading,
  disabled,
  onPress,
}: GuildButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={spoken}
    aria-busy={isLoading}
    disabled={disabled || isLoading}
    style={({ pressed }) => [
      styles.button,
      isLarge && styles.large,
      tone === 'primary' && styles.primary,
      (pressed || disabled || isLoading) && styles.dimmed,
    ]}
    onPress={onPress}
  >
    {isLoading && <ActivityIndicator size={14} color={COLORS.text} />}
    <Text style={[styles.label, tone === 'danger' && styles.danger]}>{label}</Text>
  </Pressable>
);

export const shared = StyleSheet.create({
  card: { ...DARK_CARD, gap: 12, padding: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, minWidth: 0, gap: 3 },
  heading: { color: COLORS.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  body: { color: COLORS.secondary, fontSize: 13, lineHeight: 19 },
  support: { color: COLORS.muted, fontSize: 12, lineHeight: 17 },
  listed: { marginBottom: 10 },
});

const styles = StyleSheet.create({
  portrait: { width: 52, height: 52, borderRadius: 14, backgroundColor: COLORS.accentWash },
  round: { borderRadius: 26 },
  chip: {
    overflow: 'hidden',
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: COLORS.accentWash,
    color: COLORS.accent,
    fontSize: 12,
    lineHeight: 24,
    fontWeight: '700',
    textAlign: 'center',
  },
  approved: { backgroundColor: 'rgba(74, 222, 128, 0.16)', color: GREEN },
  button: {
    height: 34,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: COLORS.border,
    borderRadius: 23,
  },
  large: { minWidth: 120, height: 46 },
  primary: { backgroundColor: COLORS.violet[0] },
  label: { color: COLORS.text, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  danger: { color: DIALOG_DANGER },
  dimmed: { opacity: 0.55 },
});
