import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { TournamentColors } from '@/ui/tokens';

type MatchAvatarProps = { uri?: string; personal?: boolean; size?: number };

export function MatchAvatar({ uri, personal = false, size = 48 }: MatchAvatarProps) {
  return (
    <View style={[styles.box, { width: size, height: size }]}>
      {uri ? (
        <Image source={uri} contentFit="cover" transition={120} style={styles.picture} />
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
