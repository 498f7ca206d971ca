import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { look } from '../kit/look';

const CONFETTI = [
  { left: 14, top: 14, color: '#FFC53D', turn: '-35deg' },
  { left: 0, top: 56, color: '#5B4DFF', turn: '70deg' },
  { left: 28, top: 88, color: '#FF7A9E', turn: '30deg' },
  { left: 168, top: 8, color: '#38BDF8', turn: '40deg' },
  { left: 192, top: 48, color: '#F28B45', turn: '-65deg' },
  { left: 170, top: 84, color: '#22C55E', turn: '-25deg' },
];

export function SuccessBanner({ title, text }: { title: string; text: string }) {
  return (
    <View style={styles.banner}>
      <View style={styles.stage}>
        {CONFETTI.map(({ left, top, color, turn }) => (
          <View
            key={color}
            style={[styles.bar, { left, top, backgroundColor: color, transform: [{ rotate: turn }] }]}
          />
        ))}
        <View style={styles.ring}>
          <View style={styles.disc}>
            <Ionicons name="checkmark" size={46} color="#FFFFFF" />
          </View>
        </View>
      </View>
      <Text style={styles.title}>{title}</Text>
      <Text style={look.muted}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { alignItems: 'center', gap: 6, paddingBottom: 6 },
  stage: { width: 198, alignItems: 'center', marginBottom: 4 },
  bar: { position: 'absolute', width: 6, height: 14, borderRadius: 3 },
  ring: { padding: 14, borderRadius: 52, backgroundColor: 'rgba(34, 197, 94, 0.14)' },
  disc: {
    width: 76,
    height: 76,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 38,
    backgroundColor: TournamentColors.success,
  },
  title: { color: TournamentColors.text, fontSize: 22, lineHeight: 30, fontWeight: '800' },
});
