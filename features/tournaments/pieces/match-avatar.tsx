import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { TournamentColors } from '@/ui/tokens';

type MatchAvatarProps = {
  /** Used as it is; empty for none. */
  uri?: string | number;
  personal?: boolean;
  size?: number;
};

/** Of a player or a team; an icon stands in for a picture that is missing or does not load. */
export function MatchAvatar({ uri, personal = false, size = 48 }: MatchAvatarProps) {
  const icon = personal ? 'account' : 'shield';
  return (
    <Picture
      source={uri}
      standIn={<MaterialCommunityIcons name={icon} size={size / 2} color={TournamentColors.accent} />}
      style={[styles.box, { width: size, height: size }]}
    />
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: 12, backgroundColor: TournamentColors.accentWash },
});
