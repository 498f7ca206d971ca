import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { LightCard } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { personalStyles } from '../personal-page';
import { modeText } from '../personal-texts';
import type { SignupViewProps } from './signup-page';
import { isLocked } from './signup-state';

export function ModeCard({ page, state }: SignupViewProps) {
  // A stored request is paid in the mode that it was confirmed for.
  const disabled = isLocked(state) || state.attempt !== null;
  return (
    <LightCard title="参赛方式">
      <View accessibilityRole="radiogroup" style={styles.modes}>
        {(['online', 'offline'] as const).map((mode) => {
          const isChosen = mode === state.mode;
          const color = isChosen ? TournamentColors.accentStrong : TournamentColors.textMuted;
          return (
            <Pressable
              key={mode}
              accessibilityRole="radio"
              accessibilityLabel={modeText(mode)}
              aria-checked={isChosen}
              disabled={disabled}
              style={[styles.mode, isChosen && styles.chosen, disabled && styles.dimmed]}
              onPress={() => page.chooseMode(mode)}
            >
              <Ionicons name={isChosen ? 'radio-button-on' : 'radio-button-off'} size={18} color={color} />
              <Text style={[styles.modeLabel, { color }]}>{modeText(mode)}</Text>
            </Pressable>
          );
        })}
      </View>
    </LightCard>
  );
}

export function AgreementRow({ page, state }: SignupViewProps) {
  const { hasAgreed } = state;
  return (
    <View style={styles.agreement}>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel="我已阅读并同意赛事报名规则与用户协议"
        aria-checked={hasAgreed}
        disabled={isLocked(state)}
        style={styles.box}
        onPress={page.toggleAgreement}
      >
        <Ionicons
          name={hasAgreed ? 'checkbox' : 'square-outline'}
          size={22}
          color={hasAgreed ? TournamentColors.accent : TournamentColors.textMuted}
        />
      </Pressable>
      <Text style={[personalStyles.muted, styles.sentence]}>
        我已阅读并同意
        <Link title="赛事报名规则" onPress={() => page.openAgreement('rules')} />与
        <Link title="用户协议" onPress={() => page.openAgreement('policy')} />
      </Text>
    </View>
  );
}

function Link({ title, onPress }: { title: string; onPress: () => void }) {
  return (
    <Text accessibilityRole="link" accessibilityLabel={`阅读${title}`} style={styles.link} onPress={onPress}>
      {`《${title}》`}
    </Text>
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
    borderColor: TournamentColors.line,
    borderRadius: 12,
    backgroundColor: TournamentColors.surfaceMuted,
  },
  chosen: { borderColor: TournamentColors.accent, backgroundColor: TournamentColors.accentWash },
  dimmed: { opacity: 0.6 },
  modeLabel: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  agreement: { flexDirection: 'row', alignItems: 'center' },
  box: { width: 40, height: 44, alignItems: 'center', justifyContent: 'center' },
  sentence: { flex: 1 },
  link: { color: TournamentColors.accent },
});
