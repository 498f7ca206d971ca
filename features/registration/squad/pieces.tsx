import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { SoftButton } from '@/ui/controls/soft-button';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import type { SquadMember } from '../squad-records';

type StateBoxProps = { message: string; actionLabel?: string; isWorking?: boolean; onAction?: () => void };

export function StateBox({ message, actionLabel, isWorking, onAction }: StateBoxProps) {
  return (
    <View style={styles.box}>
      <Ionicons name="information-circle-outline" size={26} color={TournamentColors.accent} />
      <Text style={styles.message}>{message}</Text>
      {!!actionLabel && (
        <SoftButton label={actionLabel} loadingLabel={actionLabel} isLoading={isWorking} onPress={onAction} />
      )}
    </View>
  );
}

export function Avatar({ member, size }: { member: Pick<SquadMember, 'avatar' | 'nickname'>; size: number }) {
  return (
    <Picture
      source={member.avatar}
      // By code point: half an emoji is no letter.
      standIn={<Text style={[styles.initial, { fontSize: size * 0.4 }]}>{[...member.nickname][0] ?? '?'}</Text>}
      style={[styles.avatar, { width: size, height: size, borderRadius: size / 2 }]}
    />
  );
}

export function Tag({ label, isWarning }: { label: string; isWarning?: boolean }) {
  return (
    <View style={[styles.tag, isWarning && styles.warningTag]}>
      <Text style={[styles.tagLabel, isWarning && styles.warningLabel]}>{label}</Text>
    </View>
  );
}

type SmallButtonProps = { label: string; disabled: boolean; onPress: () => void };

export function SmallButton({ label, disabled, onPress }: SmallButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      hitSlop={6}
      style={({ pressed }) => [styles.button, (pressed || disabled) && look.dimmed]}
      onPress={onPress}
    >
      <Text style={styles.buttonLabel}>{label}</Text>
    </Pressable>
  );
}

export const Divider = () => <View style={styles.divider} />;

export const WARNING_WASH = '#FFF1F1';

/** What the cards and sheets of the page have in common. */
export const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1, minWidth: 0, gap: 2 },
  title: { color: TournamentColors.text, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  hint: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 18 },
  warning: { color: TournamentColors.danger },
  dimmed: { opacity: 0.48 },
});

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    gap: 10,
    padding: 16,
    borderWidth: 1,
    borderColor: TournamentColors.accentSoft,
    borderRadius: 16,
    backgroundColor: TournamentColors.surface,
  },
  message: { color: TournamentColors.text, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  avatar: { backgroundColor: TournamentColors.accentSoft },
  initial: { color: TournamentColors.accentStrong, fontWeight: '800' },
  tag: { paddingVertical: 3, paddingHorizontal: 9, borderRadius: 11, backgroundColor: TournamentColors.accentSoft },
  warningTag: { backgroundColor: WARNING_WASH },
  tagLabel: { color: TournamentColors.accentStrong, fontSize: 12, lineHeight: 16, fontWeight: '700' },
  warningLabel: { color: TournamentColors.danger },
  button: { paddingVertical: 7, paddingHorizontal: 16, borderRadius: 16, backgroundColor: TournamentColors.accent },
  buttonLabel: { color: '#FFFFFF', fontSize: 13, lineHeight: 18, fontWeight: '800' },
  divider: { height: 1, marginVertical: 12, backgroundColor: TournamentColors.line },
});
