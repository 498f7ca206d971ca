import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';

import { look } from '../kit/look';
import type { MainAction } from './signup-texts';
import type { SignupProps } from './use-squad-signup';

export function ActionBar({ view, signup, action }: SignupProps & { action: MainAction }) {
  const { activeSquad, nextSquadNo } = view;
  return (
    <View style={styles.bar}>
      <Light.Button
        label={action.label}
        disabled={!action.enabled}
        onPress={() => (activeSquad ? signup.submitSquad(activeSquad) : signup.createSquad(nextSquadNo))}
      />
      <View style={styles.hint}>
        <Ionicons name="information-circle-outline" size={14} color={Light.skin.muted} />
        <Text style={look.muted}>{action.hint}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: 6 },
  hint: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
});
