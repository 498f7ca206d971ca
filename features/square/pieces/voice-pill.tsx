import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { useVoiceClip } from '@/ui/media/use-voice-clip';
import { createSingleVoicePlaybackController } from '@/ui/media/voice-clip';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { SquareGoods } from '../records';
import { SquareColors } from './look';

/** One clip plays in the feed and one on all details; neither stops the other. */
const controllers = { list: createSingleVoicePlaybackController(), detail: createSingleVoicePlaybackController() };

type SquareVoicePillProps = { item: SquareGoods; place: keyof typeof controllers; style?: StyleProp<ViewStyle> };

export function SquareVoicePill({ item, place, style }: SquareVoicePillProps) {
  const key = `square-${place}-voice-${item.id || item.voc}`;
  const { isPlaying, toggle } = useVoiceClip(controllers[place], key, item.voc);
  return (
    <Press
      accessibilityLabel={isPlaying ? '暂停语音' : '播放语音'}
      style={[styles.pill, isPlaying && styles.playing, style]}
      onPress={toggle}
    >
      <MaterialCommunityIcons name={isPlaying ? 'pause' : 'volume-high'} size={20} color={SquareColors.accent} />
      <Text style={styles.length}>{`${item.vocscend} ''`}</Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  pill: {
    width: '62%',
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 20,
    backgroundColor: SquareColors.accentSoft,
  },
  playing: { backgroundColor: '#DCC9FF' },
  length: { ...TEXT.body, color: SquareColors.accent, fontWeight: '700' },
});
