import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';

import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';

import { VIOLET } from '../colors';

const PLAIN = ['#43258F', '#141838'] as const;

export const GameIcon = ({ image, active = false }: { image: string; active?: boolean }) => (
  <LinearGradient colors={active ? VIOLET : PLAIN} style={[styles.square, active && styles.active]}>
    <Picture
      source={image}
      contentFit="contain"
      standIn={<Ionicons name="game-controller" size={28} color={Dark.skin.text} />}
      style={styles.image}
    />
  </LinearGradient>
);

const styles = StyleSheet.create({
  square: {
    width: 58,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Dark.skin.line,
    borderRadius: 17,
  },
  active: { borderColor: '#D5BBFF' },
  image: { width: 42, height: 42, borderRadius: 11 },
});
