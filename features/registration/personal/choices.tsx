import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { AgreementRow } from '../kit/agreement-row';
import { modeText } from '../kit/personal-texts';
import type { SignupViewProps } from './signup-page';
import { isLocked, modeOf } from './signup-state';

const { skin } = Light;

export function ModeCard({ page, state }: SignupViewProps) {
  const disabled = isLocked(state) || state.attempt !== null;
  return (
    <Light.Card title="参赛方式">
      <View accessibilityRole="radiogroup" style={styles.modes}>
        {(['online', 'offline'] as const).map((mode) => {
          const isChosen = mode === modeOf(state);
          const color = isChosen ? skin.onSoft : skin.muted;
          return (
            <Press
              key={mode}
              accessibilityRole="radio"
              accessibilityLabel={modeText(mode)}
              aria-checked={isChosen}
              disabled={disabled}
              style={[styles.mode, isChosen && styles.chosen]}
              onPress={() => page.chooseMode(mode)}
            >
              <Ionicons name={isChosen ? 'radio-button-on' : 'radio-button-off'} size={18} color={color} />
              <Text style={[styles.modeLabel, { color }]}>{modeText(mode)}</Text>
            </Press>
          );
        })}
      </View>
    </Light.Card>
  );
}

export function Agreement({ page, state }: SignupViewProps) {
  return (
    <AgreementRow
      checked={state.entry.hasAgreed}
      disabled={isLocked(state)}
      onToggle={page.toggleAgreement}
      onOpen={page.openAgreement}
    />
  );
}

const styles = StyleSheet.create({
  modes: { flexDirection: 'row', gap: 10 },
  mode: {
    flex: 1,
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderWidth: 1,
    borderColor: skin.line,
    borderRadius: 12,
    backgroundColor: skin.inset,
  },
  chosen: { borderColor: skin.onSoft, backgroundColor: TournamentColors.accentWash },
  modeLabel: { ...TEXT.body, fontWeight: '700' },
});
