import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { TournamentColors } from '@/ui/tokens';

import { resolveOptionalMedia } from '../media';

export function GameIcon({ path, size = 56 }: { path?: string; size?: number }) {
  return (
    <Picture
      source={resolveOptionalMedia(path)}
      transition={0}
      standIn={<Ionicons name="game-controller" size={size / 2} color={TournamentColors.accent} />}
      style={[styles.tile, { width: size, height: size }]}
    />
  );
}

const styles = StyleSheet.create({
  tile: { borderRadius: 12, backgroundColor: TournamentColors.accentSoft },
});
