import Ionicons from '@expo/vector-icons/Ionicons';
import { router } from 'expo-router';
import type { ComponentProps } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { goBack } from '@/shell/go-back';
import type { IoniconName } from '@/ui/icon-names';
import { Picture } from '@/ui/media/picture';
import { APP_BACK_BUTTON_SIZE } from '@/ui/page/back-button';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { ChatButton } from '../kit/chat-button';
import { ChatPage } from '../kit/chat-page';

export const leaveGroupPage = () => goBack(router, '/(tabs)/messages');

export function GroupPage(props: Omit<ComponentProps<typeof ChatPage>, 'onBack'>) {
  return <ChatPage {...props} onBack={leaveGroupPage} />;
}

export function GroupError({ text }: { text: string }) {
  if (!text) return null;
  return (
    <Text accessibilityRole="alert" style={styles.error}>
      {text}
    </Text>
  );
}

export function HeaderButton({ label, icon, onPress }: { label: string; icon: IoniconName; onPress: () => void }) {
  return (
    <ChatButton accessibilityLabel={label} style={styles.headerButton} onPress={onPress}>
      <Ionicons name={icon} size={21} color="#292A43" />
    </ChatButton>
  );
}

type MainButtonProps = {
  label: string;
  icon?: IoniconName;
  /** Beside the spinner; without it the spinner stands alone. */
  busyLabel?: string;
  isBusy: boolean;
  disabled?: boolean;
  onPress: () => void;
};

export function MainButton({ label, icon, busyLabel, isBusy, disabled, onPress }: MainButtonProps) {
  const text = isBusy ? busyLabel : label;
  return (
    <ChatButton
      accessibilityLabel={text ?? label}
      aria-busy={isBusy}
      disabled={disabled || isBusy}
      style={styles.mainButton}
      onPress={onPress}
    >
      {isBusy ? <ActivityIndicator color="#FFFFFF" /> : icon && <Ionicons name={icon} size={19} color="#FFFFFF" />}
      {!!text && <Text style={styles.mainLabel}>{text}</Text>}
    </ChatButton>
  );
}

/** A group's cover is a tile, a person's avatar is round. */
export function GroupPicture({ of, source, size }: { of: 'group' | 'person'; source: string; size: number }) {
  const isGroup = of === 'group';
  return (
    <Picture
      source={source}
      standIn={<Ionicons name={isGroup ? 'people' : 'person'} size={size * 0.46} color="#A79FF5" />}
      style={[styles.picture, { width: size, height: size, borderRadius: size / (isGroup ? 4 : 2) }]}
    />
  );
}

export function Tag({ text, tone = 'accent' }: { text: string; tone?: keyof typeof tones }) {
  return <Text style={[styles.tag, tones[tone]]}>{text}</Text>;
}

const styles = StyleSheet.create({
  error: {
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 12,
    color: '#B42335',
    backgroundColor: '#FFECEC',
    fontSize: 13,
    lineHeight: 18,
  },
  headerButton: {
    width: APP_BACK_BUTTON_SIZE,
    height: APP_BACK_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#E4E7F1',
    borderRadius: APP_BACK_BUTTON_SIZE / 2,
    backgroundColor: TournamentColors.surface,
  },
  mainButton: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 25,
    backgroundColor: TournamentColors.accent,
  },
  mainLabel: { color: '#FFFFFF', fontSize: 16, lineHeight: 22, fontWeight: '800' },
  picture: { backgroundColor: TournamentColors.accentSoft },
  tag: {
    flexShrink: 0,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 10,
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '700',
  },
});

const tones = StyleSheet.create({
  accent: { color: TournamentColors.accentStrong, backgroundColor: TournamentColors.accentSoft },
  good: { color: '#15803D', backgroundColor: '#E3F7EA' },
  waiting: { color: '#8A5A12', backgroundColor: '#FFF4DE' },
  bad: { color: '#B42335', backgroundColor: '#FFECEC' },
  plain: { color: '#666D8A', backgroundColor: '#EEF0F6' },
});
