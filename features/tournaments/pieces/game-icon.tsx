import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { TournamentColors } from '@/ui/tokens';

import { resolveMediaSource } from '../media';

export function GameIcon({ path, size = 56 }: { path?: string; size?: number }) {
  const [broken, setBroken] = useState<string>();
  return (
    <View style={[styles.tile, { width: size, height: size }]}>
      {path && path !== broken ? (
        <Image
          source={resolveMediaSource(path)}
          contentFit="cover"
          style={styles.picture}
          onError={() => setBroken(path)}
        />
      ) : (
        <Ionicons name="game-controller" size={size / 2} color={TournamentColors.accent} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: TournamentColors.accentSoft,
  },
  picture: { width: '100%', height: '100%' },
});
