import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { TournamentColors } from '@/ui/tokens';

type EntryPictureProps = {
  /** Used as it is; empty for none. */
  source?: string | number;
  personal?: boolean;
  size?: number;
};

/** Of a player or a team; an icon stands in for a picture that is missing or does not load. */
export function EntryPicture({ source, personal = false, size = 40 }: EntryPictureProps) {
  const [broken, setBroken] = useState<string | number>();
  return (
    <View style={[styles.box, { width: size, height: size }]}>
      {source && source !== broken ? (
        <Image
          source={source}
          contentFit="cover"
          transition={120}
          style={styles.picture}
          onError={() => setBroken(source)}
        />
      ) : (
        <MaterialCommunityIcons
          name={personal ? 'account' : 'shield'}
          size={size / 2}
          color={TournamentColors.accent}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: TournamentColors.accentWash,
  },
  picture: { width: '100%', height: '100%' },
});
