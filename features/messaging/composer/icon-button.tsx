/*
 * Draws the composer's round icon buttons and shares their shape and mark colour with other parts
 * through `ROUND` and `useMarkColor`.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';

import { ChatButton } from '../kit/chat-button';
import { useChatLightColor, useChatLightStyles } from '../kit/light-theme';

type ComposerIconButtonProps = {
  label: string;
  icon: MaterialIconName;
  active?: boolean;
  disabled?: boolean;
  onPress?: () => void;
};

/** The colour of the composer's marks and of the words beside them. */
export const useMarkColor = () => useChatLightColor()('#FFFFFF', '#555875');

/**
 * A radius of 21 is half of 42, which makes a full circle. `as const` keeps 'center' a literal
 * type, as style typing demands when the object is spread.
 */
export const ROUND = {
  width: 42,
  height: 42,
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: 21,
} as const;

/**
 * `disabled` and `onPress` pass through untouched. The active style comes second in the list, so
 * its background replaces the plain one.
 */
export function ComposerIconButton({ label, icon, active, ...button }: ComposerIconButtonProps) {
  const styles = useChatLightStyles(sheet);
  return (
    <ChatButton {...button} accessibilityLabel={label} style={[styles.button, active && styles.active]}>
      <MaterialCommunityIcons name={icon} size={21} color={useMarkColor()} />
    </ChatButton>
  );
}

const sheet = StyleSheet.create({
  button: { ...ROUND, backgroundColor: 'rgba(255,255,255,0.08)' },
  active: { borderWidth: 1, borderColor: 'rgba(201,184,255,0.44)', backgroundColor: 'rgba(124, 58, 237, 0.42)' },
});
