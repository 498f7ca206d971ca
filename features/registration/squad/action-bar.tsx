import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { MainButton } from '../kit/main-button';
import { look } from './pieces';
import type { MainAction } from './signup-texts';
import type { SignupProps } from './use-squad-signup';

export function ActionBar({ view, signup, action }: SignupProps & { action: MainAction }) {
  const { bottom } = useSafeAreaInsets();
  const { activeSquad, nextSquadNo } = view;
  return (
    <View style={[styles.bar, { paddingBottom: bottom + 10 }]}>
      <View style={styles.content}>
        <MainButton
          label={action.label}
          disabled={!action.enabled}
          onPress={() => (activeSquad ? signup.submitSquad(activeSquad) : signup.createSquad(nextSquadNo))}
        />
        <View style={styles.hint}>
          <Ionicons name="information-circle-outline" size={14} color={TournamentColors.textMuted} />
          <Text style={look.hint}>{action.hint}</Text>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderTopColor: TournamentColors.line,
    backgroundColor: TournamentColors.surface,
  },
  content: { width: '100%', maxWidth: 448, gap: 6 },
  hint: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
});
