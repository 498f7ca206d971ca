import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { useVoicePreview } from '@/ui/media/use-voice-preview';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { texts } from '../texts';
import type { GameCertificationForm } from './application';
import { ALERT, Section } from './pieces';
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
      <Press accessibilityLabel={title} style={styles.recorder} onPress={onPress}>
        {isUploading ? (
          <Dark.Wait />
        ) : (
          <Ionicons
            name={isRecording ? 'mic' : 'mic-outline'}
            size={28}
            color={isRecording ? ALERT : Dark.skin.onSoft}
          />
        )}
        <View style={styles.texts}>
          <Text style={texts.body}>{title}</Text>
          <Text style={texts.support}>点击开始录音，再次点击结束，提交审核时上传</Text>
        </View>
      </Press>
      <Dark.ErrorLine text={voice.error || (preview.hasFailed ? '语音试听失败' : '')} />
      {!!voiceUrl && (
        <View style={styles.buttons}>
          <Dark.Button
            look="soft"
            isSmall
            icon={preview.isPlaying ? 'pause' : 'play'}
            label="语音试听"
            style={styles.button}
            onPress={preview.toggleVoicePreview}
          />
          <Dark.Button
            look="soft"
            isSmall
            icon="trash-can-outline"
            label="清除"
            style={styles.button}
            onPress={voice.clearVoice}
          />
        </View>
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  recorder: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: Dark.skin.line,
    borderRadius: 12,
    backgroundColor: Dark.skin.inset,
  },
  texts: { flex: 1 },
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1 },
});
