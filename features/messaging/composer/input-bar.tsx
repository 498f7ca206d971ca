import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Platform, StyleSheet, View } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import type { RecorderState } from '@/ui/media/voice-recording';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { ChatButton } from '../kit/chat-button';
import { useChatLightColor, useChatLightStyles } from '../kit/light-theme';
import { ComposerIconButton, ROUND, useMarkColor } from './icon-button';
import { SendMark } from './send-mark';

export type ComposerInputBarProps = {
  draft: string;
  canSend: boolean;
  /** Anything but a voice clip is on its way. */
  sending: boolean;
  onDraftChange: (text: string) => void;
  onSend: () => void;
  onDraftFocus?: () => void;
  /** Voice, emoji, gifts and the report. */
  canSendRichMessages?: boolean;
  isSendingAnyMessage?: boolean;
  sendingVoice?: boolean;
  voiceMode?: boolean;
  recorderState?: RecorderState;
  emojiPanelOpen?: boolean;
  onToggleVoiceMode?: () => void;
  onVoiceRecordPress?: () => void;
  onToggleEmojiPanel?: () => void;
};

export function ComposerInputBar(props: ComposerInputBarProps) {
  const { canSendRichMessages, voiceMode } = props;
  const styles = useChatLightStyles(sheet);
  return (
    <View style={styles.bar}>
      {canSendRichMessages && (
        <ComposerIconButton
          label={voiceMode ? '切换键盘输入' : '切换语音输入'}
          icon={voiceMode ? 'keyboard-outline' : 'microphone-outline'}
          active={voiceMode}
          onPress={props.onToggleVoiceMode}
        />
      )}
      {voiceMode ? <RecordButton {...props} /> : <DraftField {...props} />}
      {canSendRichMessages && (
        <ComposerIconButton
          label="打开表情"
          icon="emoticon-happy-outline"
          active={props.emojiPanelOpen}
          onPress={props.onToggleEmojiPanel}
        />
      )}
      <ChatButton accessibilityLabel="发送" disabled={!props.canSend} style={styles.send} onPress={props.onSend}>
        <SendMark isSending={props.sending} size={19} />
      </ChatButton>
    </View>
  );
}

/** A browser's field neither grows with its text nor starts with one line, unless it is told to. */
const GROWS = Platform.OS === 'web' ? ({ fieldSizing: 'content' } as object) : undefined;

function DraftField({ draft, canSend, onDraftChange, onDraftFocus, onSend }: ComposerInputBarProps) {
  const styles = useChatLightStyles(sheet);
  return (
    <AppTextInput
      multiline
      value={draft}
      placeholder="输入新消息"
      placeholderTextColor="#8C84A6"
      style={[styles.middle, styles.field, GROWS]}
      onChangeText={onDraftChange}
      onFocus={() => onDraftFocus?.()}
      onSubmitEditing={() => canSend && onSend()}
    />
  );
}

function RecordButton({ recorderState, sendingVoice, isSendingAnyMessage, onVoiceRecordPress }: ComposerInputBarProps) {
  const styles = useChatLightStyles(sheet);
  const color = useChatLightColor();
  const markColor = useMarkColor();

  // Whatever else goes on, a recording can be stopped.
  if (recorderState?.isRecording) {
    return (
      <ChatButton style={[styles.middle, styles.recordButton, styles.recordButtonActive]} onPress={onVoiceRecordPress}>
        <MaterialCommunityIcons name="stop-circle" size={19} color={color('#FFE8A3', '#D94B72')} />
        <Text style={[styles.recordText, { color: color('#FFFFFF', '#B42335') }]}>
          录音中 {Math.round(recorderState.durationMillis / 1000)}s
        </Text>
      </ChatButton>
    );
  }
  return (
    <ChatButton
      disabled={isSendingAnyMessage}
      style={[styles.middle, styles.recordButton]}
      onPress={onVoiceRecordPress}
    >
      <MaterialCommunityIcons name="record-circle-outline" size={19} color={markColor} />
      <Text style={[styles.recordText, { color: markColor }]}>{sendingVoice ? '语音发送中' : '点击录语音'}</Text>
    </ChatButton>
  );
}

const sheet = StyleSheet.create({
  bar: {
    minHeight: 62,
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 8,
    paddingHorizontal: 12,
    paddingVertical: 10,
  },
  middle: {
    flex: 1,
    minWidth: 0,
    minHeight: 42,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    borderRadius: 21,
    backgroundColor: 'rgba(255,255,255,0.12)',
  },
  field: { ...TEXT.label, maxHeight: 96, paddingHorizontal: 14, paddingVertical: 10, color: '#FFFFFF' },
  recordButton: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  recordButtonActive: { borderColor: 'rgba(248, 113, 113, 0.6)', backgroundColor: 'rgba(239, 68, 68, 0.32)' },
  recordText: { ...TEXT.body, fontWeight: '700' },
  send: { ...ROUND, backgroundColor: '#7C3AED' },
});
