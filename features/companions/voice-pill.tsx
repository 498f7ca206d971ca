import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import type { NumberOrText } from '@/core/api/envelope';
import { Looping } from '@/ui/looping';
import { useVoiceClip } from '@/ui/media/use-voice-clip';
import { createSingleVoicePlaybackController } from '@/ui/media/voice-clip';
import type { Motion } from '@/ui/motion';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { scaleSizes, scaleValue } from './card-scale';

/** Not the chat's: a companion's clip and a voice message don't stop each other. */
const controller = createSingleVoicePlaybackController();

type CompanionVoicePillProps = { id?: NumberOrText; voiceUrl: string; voiceSeconds?: number; scale?: number };

/** Lay it over a card's pressable, not into it: a browser allows no button in a button. */
export function CompanionVoicePill({ id, voiceUrl, voiceSeconds = 0, scale = 1 }: CompanionVoicePillProps) {
  const { isPlaying, toggle } = useVoiceClip(controller, `companion-voice-${id || voiceUrl}`, voiceUrl);
  const seconds = Math.round(voiceSeconds);
  const duration = seconds > 0 ? `${seconds}s` : '';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={duration ? `播放语音，时长${duration}` : '播放语音'}
      aria-busy={isPlaying}
      hitSlop={6}
      style={({ pressed }) => [
        styles.pill,
        scaleSizes({ minHeight: 28, borderRadius: 14, paddingHorizontal: 9, gap: 5 }, scale),
        isPlaying && styles.playing,
        pressed && styles.pressed,
      ]}
      onPress={toggle}
    >
      <Ionicons name={isPlaying ? 'pause' : 'play'} size={scaleValue(16, scale)} color="#FFFFFF" />
      <VoiceWave active={isPlaying} scale={scale} />
      {duration !== '' && <Text style={[styles.duration, scaleSizes(TEXT.tiny, scale)]}>{duration}</Text>}
    </Pressable>
  );
}

const REST = 0.45;
const PEAKS = [1, 0.82, 1, 0.82];
const STAGGER_MS = 90;
const SWING_MS = 260;

const swing = (peak: number, wait: number): Motion => ({
  times: [0, wait, wait + SWING_MS, wait + 2 * SWING_MS],
  easing: 'inOut',
  transform: { scaleY: [REST, REST, peak, REST] },
});

export function VoiceWave({ active, scale = 1 }: { active: boolean; scale?: number }) {
  const size = scaleSizes({ width: 2, height: 12, borderRadius: 1 }, scale);
  return (
    <View style={[styles.wave, scaleSizes({ width: 18, height: 14, gap: 2 }, scale)]}>
      {PEAKS.map((peak, index) =>
        // Plain views at rest: a grid shows dozens of waves, and one at most moves.
        active ? (
          <Looping key={index} motion={swing(peak, STAGGER_MS * index)} style={[styles.bar, size]} />
        ) : (
          <View key={index} style={[styles.restingBar, size]} />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.24)',
    backgroundColor: 'rgba(10, 12, 36, 0.62)',
  },
  playing: { borderColor: '#C9A6FF', backgroundColor: '#7828F5' },
  pressed: { opacity: 0.86, transform: [{ scale: 0.98 }] },
  duration: { color: '#FFFFFF', fontWeight: '700' },
  wave: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  bar: { backgroundColor: '#FFFFFF' },
  restingBar: { backgroundColor: 'rgba(255, 255, 255, 0.6)', transform: [{ scaleY: REST }] },
});
