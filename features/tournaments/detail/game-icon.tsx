import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { TournamentColors } from '@/ui/tokens';

import { resolveMediaSource } from '../media';

const SIZE = 56;

export function GameIcon({ path }: { path?: string }) {
  const [broken, setBroken] = useState<string>();
  return (
    <View style={styles.tile}>
      {path && path !== broken ? (
        <Image
          source={resolveMediaSource(path)}
          contentFit="cover"
          style={styles.picture}
          onError={() => setBroken(path)}
        />
      ) : (
        <Ionicons name="game-controller" size={26} color={TournamentColors.accent} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: TournamentColors.accentSoft,
  },
  picture: { width: SIZE, height: SIZE },
});
