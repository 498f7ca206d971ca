import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Looping } from '@/ui/looping';
import { useVoiceClip } from '@/ui/media/use-voice-clip';
import { createSingleVoicePlaybackController } from '@/ui/media/voice-clip';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { texts } from '../texts';

const controller = createSingleVoicePlaybackController();
const BAR_HEIGHTS = [10, 16, 20, 14, 10];

export function VoiceBubble({ address, seconds }: { address: string; seconds: string }) {
  const { isPlaying, toggle } = useVoiceClip(controller, address, address);
  return (
    <Press accessibilityLabel={isPlaying ? '暂停语音介绍' : '播放语音介绍'} style={styles.bubble} onPress={toggle}>
      <Ionicons name={isPlaying ? 'pause' : 'play'} size={16} color="#FFFFFF" />
      <View style={styles.wave}>
        {BAR_HEIGHTS.map((height, place) => (
          <VoiceBar key={place} place={place} height={height} isPlaying={isPlaying} />
        ))}
      </View>
      {!!seconds && <Text style={texts.body}>{seconds}"</Text>}
    </Press>
  );
}

function VoiceBar({ place, height, isPlaying }: { place: number; height: number; isPlaying: boolean }) {
  const rest = 0.7 + (place % 3) * 0.08;
  const swing = 260 + place * 40;
  return (
    <Looping
      isRunning={isPlaying}
      motion={{
        times: [0, swing, 2 * swing],
        easing: 'inOut',
        delay: place * 80,
        transform: { scaleY: [rest, 1 + (place % 4) * 0.08, rest] },
      }}
      style={[styles.bar, { height, transform: [{ scaleY: rest }] }]}
    />
  );
}

const styles = StyleSheet.create({
  bubble: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    alignSelf: 'flex-start',
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: HOME_COLORS.primary,
  },
  wave: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  bar: { width: 3, borderRadius: 2, backgroundColor: '#FFFFFF' },
});
