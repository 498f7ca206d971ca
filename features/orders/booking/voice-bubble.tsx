import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { useVoiceClip } from '@/ui/media/use-voice-clip';
import { createSingleVoicePlaybackController } from '@/ui/media/voice-clip';
import { useNativeDriver } from '@/ui/native-driver';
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
  const [scaleY] = useState(() => new Animated.Value(rest));

  useEffect(() => {
    const swingTo = (toValue: number) =>
      Animated.timing(scaleY, {
        toValue,
        duration: 260 + place * 40,
        easing: Easing.inOut(Easing.quad),
        useNativeDriver,
      });
    const motion = isPlaying
      ? Animated.sequence([
          Animated.delay(place * 80),
          Animated.loop(Animated.sequence([swingTo(1 + (place % 4) * 0.08), swingTo(rest)])),
        ])
      : Animated.timing(scaleY, { toValue: rest, duration: 180, easing: Easing.out(Easing.quad), useNativeDriver });
    motion.start();
    return () => motion.stop();
  }, [isPlaying, place, rest, scaleY]);

  return <Animated.View style={[styles.bar, { height, transform: [{ scaleY }] }]} />;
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
