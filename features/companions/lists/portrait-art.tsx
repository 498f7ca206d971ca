import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';

import type { CompanionCardModel } from '../card-model';

export type PortraitArtProps = { item: CompanionCardModel; placeholderVariant?: 'full' | 'compact' };

/** Fills its parent with the companion's picture, or with a drawn figure where there is none. */
export function PortraitArt({ item, placeholderVariant = 'full' }: PortraitArtProps) {
  const isFull = placeholderVariant === 'full';
  return (
    <LinearGradient colors={item.accent} style={StyleSheet.absoluteFill}>
      <Picture
        source={item.avatar}
        standIn={<Figure halo={item.dark} isFull={isFull} />}
        style={StyleSheet.absoluteFill}
      />
      {item.avatar !== '' && (
        <LinearGradient
          colors={['rgba(5, 10, 24, 0)', isFull ? 'rgba(5, 10, 24, 0.28)' : 'rgba(5, 10, 24, 0.36)']}
          style={StyleSheet.absoluteFill}
        />
      )}
    </LinearGradient>
  );
}

function Figure({ halo, isFull }: { halo: string; isFull: boolean }) {
  return (
    <View style={styles.figure}>
      <View style={[styles.halo, { backgroundColor: halo }]} />
      {isFull && <View style={styles.chair} />}
      <View style={styles.body} />
      <Ionicons name="headset" size={isFull ? 62 : 54} color={halo} style={styles.headphones} />
      <View style={styles.head}>{isFull && <View style={[styles.hair, { backgroundColor: halo }]} />}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  figure: { ...StyleSheet.absoluteFill, alignItems: 'center' },
  halo: { position: 'absolute', top: 8, width: 180, height: 180, borderRadius: 90, opacity: 0.28 },
  chair: {
    position: 'absolute',
    top: 30,
    width: 112,
    height: 170,
    borderWidth: 3,
    borderColor: 'rgba(255, 255, 255, 0.3)',
    borderRadius: 34,
  },
  body: {
    position: 'absolute',
    top: 98,
    width: 92,
    height: 170,
    borderTopLeftRadius: 42,
    borderTopRightRadius: 42,
    backgroundColor: 'rgba(255, 255, 255, 0.34)',
  },
  head: {
    position: 'absolute',
    top: 50,
    width: 36,
    height: 44,
    overflow: 'hidden',
    borderRadius: 22,
    backgroundColor: '#F1EDFF',
  },
  hair: { height: 15 },
  headphones: { position: 'absolute', top: 36 },
});
