import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTopPicture } from '@/ui/page/top-picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import type { TournamentInfo } from '../records';
import { plainText } from './plain-text';
import { ShadedPicture } from './shaded-picture';

type HeroProps = { info: TournamentInfo; signupStatus: string };

export const Hero = memo(function Hero({ info, signupStatus }: HeroProps) {
  const brief = info.brief || plainText(info.description);
  return (
    <View style={[styles.hero, useTopPicture(1.88)]}>
      <ShadedPicture path={info.pic} />
      {!!signupStatus && <Text style={styles.status}>{signupStatus}</Text>}
      {!!info.name && (
        <Text accessibilityRole="header" numberOfLines={2} style={styles.name}>
          {info.name}
        </Text>
      )}
      {!!brief && (
        <Text numberOfLines={2} style={styles.brief}>
          {brief}
        </Text>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  hero: {
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 6,
    padding: 16,
    overflow: 'hidden',
    borderRadius: 18,
    backgroundColor: '#2A2F55',
  },
  status: {
    ...TEXT.note,
    paddingHorizontal: 10,
    paddingVertical: 2,
    overflow: 'hidden',
    borderRadius: 11,
    backgroundColor: TournamentColors.accent,
    color: '#FFFFFF',
    fontWeight: '700',
  },
  name: { color: '#FFFFFF', fontSize: 20, lineHeight: 27, fontWeight: '800', textAlign: 'center' },
  brief: {
    ...TEXT.small,
    maxWidth: 560,
    color: 'rgba(255, 255, 255, 0.86)',
    textAlign: 'center',
  },
});
