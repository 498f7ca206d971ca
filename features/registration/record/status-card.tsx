import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { look } from '../kit/look';

const SIGNS = {
  good: { icon: 'checkmark', color: TournamentColors.success },
  bad: { icon: 'close', color: TournamentColors.danger },
  plain: { icon: 'information', color: TournamentColors.accent },
} as const;

/** Heads the record of a player's registration and of a squad's. */
export function StatusCard({ sign, title, text }: { sign: keyof typeof SIGNS; title: string; text: string }) {
  const { icon, color } = SIGNS[sign];
  return (
    <Light.Card style={styles.card}>
      <View style={[styles.plate, { backgroundColor: color }]}>
        <Ionicons name={icon} size={32} color="#FFFFFF" />
      </View>
      <Text style={[look.strong, styles.title]}>{title}</Text>
      <Text style={[look.muted, styles.text]}>{text}</Text>
    </Light.Card>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 4, paddingVertical: 22 },
  plate: { width: 56, height: 56, marginBottom: 8, alignItems: 'center', justifyContent: 'center', borderRadius: 28 },
  title: { fontSize: 20, lineHeight: 28, textAlign: 'center' },
  text: { textAlign: 'center' },
});
