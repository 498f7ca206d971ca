import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { ChatButton } from '../kit/chat-button';
import { useChatLightStyles } from '../kit/light-theme';
import { useMarkColor } from './icon-button';
import { SendMark } from './send-mark';

type PendingVoiceBarProps = { seconds: number; isSending?: boolean; onCancel?: () => void; onConfirm?: () => void };

export function PendingVoiceBar({ seconds, isSending, onCancel, onConfirm }: PendingVoiceBarProps) {
  const styles = useChatLightStyles(sheet);
  const color = useMarkColor();
  return (
    <View style={styles.bar}>
      <MaterialCommunityIcons name="microphone" size={22} color={color} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          录好了，确认后发送
        </Text>
        <Text style={styles.seconds}>语音 {Math.max(1, Math.round(seconds))}s</Text>
      </View>
      <ChatButton accessibilityLabel="取消" disabled={isSending} style={styles.button} onPress={onCancel}>
        <MaterialCommunityIcons name="close" size={15} color={color} />
        <Text style={[styles.label, { color }]}>取消</Text>
      </ChatButton>
      <ChatButton
        accessibilityLabel="发送"
        disabled={isSending}
        style={[styles.button, styles.send]}
        onPress={onConfirm}
      >
        <SendMark isSending={isSending} size={14} />
        <Text style={[styles.label, { color: '#FFFFFF' }]}>发送</Text>
      </ChatButton>
    </View>
  );
}

const sheet = StyleSheet.create({
  bar: {
    minHeight: 58,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 10,
    marginHorizontal: 12,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.18)',
    borderRadius: 16,
    backgroundColor: 'rgba(255,255,255,0.12)',
  },
  texts: { flex: 1 },
  title: { ...TEXT.small, color: '#FFFFFF', fontWeight: '700' },
  seconds: { ...TEXT.note, color: '#D7D0F2' },
  button: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 11,
    borderRadius: 18,
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  send: { backgroundColor: '#7C3AED' },
  label: { ...TEXT.small, fontWeight: '700' },
});
