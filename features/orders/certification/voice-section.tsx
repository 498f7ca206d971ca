import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import type { IoniconName } from '@/ui/icon-names';
import { useVoicePreview } from '@/ui/media/use-voice-preview';
import { Text } from '@/ui/text';

import { shared } from '../styles';
import type { GameCertificationForm } from './application';
import { ALERT, ErrorLine, Section } from './pieces';
import type { VoiceIntro } from './use-voice-intro';

type VoiceSectionProps = { form: GameCertificationForm; voice: VoiceIntro; isUploading: boolean; onPress: () => void };

export function VoiceSection({ form: { voiceUrl, voiceSeconds }, voice, isUploading, onPress }: VoiceSectionProps) {
  const { isRecording, recordedSeconds } = voice;
  const preview = useVoicePreview(voiceUrl);
  const title = isRecording
    ? `录音中 ${recordedSeconds}s`
    : voiceUrl
      ? `已录制 ${voiceSeconds || 1}s`
      : '录制一段自我介绍';

  return (
    <Section title="语音介绍" hint="一句话介绍技能，提交时上传">
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={title}
        style={[shared.box, shared.row]}
        onPress={onPress}
      >
        {isUploading ? (
          <ActivityIndicator size={28} color={COLORS.accent} />
        ) : (
          <Ionicons name={isRecording ? 'mic' : 'mic-outline'} size={28} color={isRecording ? ALERT : COLORS.accent} />
        )}
        <View style={shared.wide}>
          <Text style={shared.body}>{title}</Text>
          <Text style={shared.support}>点击开始录音，再次点击结束，提交审核时上传</Text>
        </View>
      </Pressable>
      <ErrorLine text={voice.error || (preview.hasFailed ? '语音试听失败' : '')} />
      {!!voiceUrl && (
        <View style={shared.row}>
          <VoiceButton
            label="语音试听"
            icon={preview.isPlaying ? 'pause' : 'play'}
            onPress={preview.toggleVoicePreview}
          />
          <VoiceButton label="清除" icon="trash-outline" onPress={voice.clearVoice} />
        </View>
      )}
    </Section>
  );
}

type VoiceButtonProps = { label: string; icon: IoniconName; onPress: () => void };

const VoiceButton = ({ label, icon, onPress }: VoiceButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    style={({ pressed }) => [shared.row, styles.button, pressed && shared.pressed]}
    onPress={onPress}
  >
    <Ionicons name={icon} size={16} color={COLORS.text} />
    <Text style={shared.body}>{label}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  button: {
    flex: 1,
    height: 40,
    justifyContent: 'center',
    gap: 6,
    borderRadius: 20,
    backgroundColor: COLORS.accentWash,
  },
});
