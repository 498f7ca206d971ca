import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { SquareColors } from './look';

/** Fills the place of an avatar that is missing. */
export function PersonGlyph({ size }: { size: number }) {
  return (
    <View style={styles.standIn}>
      <MaterialCommunityIcons name="account" size={size * 0.6} color={SquareColors.muted} />
    </View>
  );
}

/** Round, and without the frame that its owner may wear. */
export function PlainAvatar({ source, size }: { source: string; size: number }) {
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return <Picture source={source} standIn={<PersonGlyph size={size} />} style={circle} />;
}

/** Sits on the lower right edge of a moderator's avatar. */
export function ManagerMark() {
  return (
    <View style={styles.mark}>
      <Text style={styles.markText}>管</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  standIn: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: SquareColors.line,
  },
  mark: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: SquareColors.surface,
    borderRadius: 9,
    backgroundColor: '#23A26D',
  },
  markText: { ...TEXT.tiny, color: '#FFFFFF', fontWeight: '700' },
});
