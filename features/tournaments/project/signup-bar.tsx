import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import type { TournamentProjectDetail } from '../records';
import { getSignupOffer } from './project-facts';

type SignupPath = NonNullable<ReturnType<typeof getSignupOffer>['path']>;
type SignupBarProps = { record: TournamentProjectDetail; width: number; onSignup: (path: SignupPath) => void };

/** Says whether and how one can sign up, and leads there. */
export function SignupBar({ record, width, onSignup }: SignupBarProps) {
  const { bottom } = useSafeAreaInsets();
  const { label, hint, path } = getSignupOffer(record);

  return (
    <View style={[styles.bar, { paddingBottom: Math.max(bottom, 14) }]}>
      <View style={[styles.row, { width }]}>
        <View style={styles.hint}>
          <Ionicons name="information-circle-outline" size={18} color={TournamentColors.textMuted} />
          <Text numberOfLines={2} style={styles.hintText}>
            {hint}
          </Text>
        </View>
        <Pressable
          accessibilityRole="button"
          disabled={!path}
          style={({ pressed }) => [styles.action, pressed && styles.pressed]}
          onPress={() => path && onSignup(path)}
        >
          <LinearGradient
            colors={path ? ['#7B61FF', '#4D6BFF'] : [TournamentColors.textMuted, TournamentColors.textMuted]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={styles.button}
          >
            <Text style={styles.label}>{label}</Text>
            <Ionicons name={path ? 'arrow-forward' : 'lock-closed'} size={17} color="#FFFFFF" />
          </LinearGradient>
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: TournamentColors.line,
    backgroundColor: TournamentColors.surface,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  hint: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 6 },
  hintText: { ...TEXT.note, flex: 1, color: TournamentColors.textMuted },
  action: { flex: 1.45 },
  pressed: { opacity: 0.8 },
  button: {
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 23,
  },
  label: { ...TEXT.title, color: '#FFFFFF', fontWeight: '800' },
});
