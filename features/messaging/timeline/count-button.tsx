import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { ChatButton } from '../kit/chat-button';

type CountButtonProps = { text: string; /** Its place. */ style: StyleProp<ViewStyle>; onPress: () => void };

/** Floats over a timeline and leads to messages that are out of sight. */
export function CountButton({ text, style, onPress }: CountButtonProps) {
  return (
    <ChatButton style={[styles.button, style]} onPress={onPress}>
      <Text style={styles.text}>{text}</Text>
    </ChatButton>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 18,
    backgroundColor: '#FFFFFF',
    boxShadow: '0 4px 14px rgba(58, 36, 122, 0.18)',
  },
  text: { ...TEXT.small, color: '#6D28D9', fontWeight: '700' },
});
