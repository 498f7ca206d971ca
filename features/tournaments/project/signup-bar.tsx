/*
 * Shows a signup hint and button in one bar. getSignupOffer decides what they say: a path enables
 * the button and is handed to onSignup, while null disables it and swaps the arrow for a lock,
 * with the label giving the reason. Going to the path is left to the caller.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Light } from '@/ui/kits';
import { createButton } from '@/ui/skinned/button';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import type { TournamentProjectDetail } from '../records';
import { getSignupOffer } from './project-facts';

/**
 * Made once, outside the component: created during render, it would be a new component type each
 * time and React would remount the button.
 */
const SignupButton = createButton({
  ...Light.skin,
  main: ['#7B61FF', '#4D6BFF'],
  states: {
    pressed: { opacity: 0.8 },
    disabled: { backgroundColor: Light.skin.muted },
    disabledLabel: Light.skin.onMain,
  },
});

/**
 * Derived from the offer with null taken out, so a path added there reaches onSignup's type too.
 */
type SignupPath = NonNullable<ReturnType<typeof getSignupOffer>['path']>;
type SignupBarProps = { record: TournamentProjectDetail; width: number; onSignup: (path: SignupPath) => void };

/** Says whether and how one can sign up, and leads there. */
export function SignupBar({ record, width, onSignup }: SignupBarProps) {
  const { bottom } = useSafeAreaInsets();
  const { label, hint, path } = getSignupOffer(record);

  // The larger of the inset and 14 pads the bottom: an inset of 34 gives 34, and 0 gives 14.
  return (
    <View style={[styles.bar, { paddingBottom: Math.max(bottom, 14) }]}>
      <View style={[styles.row, { width }]}>
        <View style={styles.hint}>
          <Ionicons name="information-circle-outline" size={18} color={TournamentColors.textMuted} />
          <Text numberOfLines={2} style={styles.hintText}>
            {hint}
          </Text>
        </View>
        <SignupButton
          label={label}
          icon={path ? 'arrow-right' : 'lock'}
          disabled={!path}
          style={styles.action}
          onPress={() => path && onSignup(path)}
        />
      </View>
    </View>
  );
}

/**
 * Hint and button share the row as 1 to 1.45: at a width of 257 the gap of 12 leaves 245, so 100
 * and 145.
 */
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
  // The arrow points on from the word. Padding would add to its share of the row.
  action: { flex: 1.45, flexDirection: 'row-reverse', paddingHorizontal: 0 },
});
