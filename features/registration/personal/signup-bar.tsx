import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FittedText } from '@/ui/fitted-text';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { MainButton } from '../kit/main-button';
import { cardStyles } from '../kit/registration-page';
import { personalFeeCopy } from '../personal-texts';
import type { SignupViewProps } from './signup-page';
import { canPrepare } from './signup-state';

/** For a player who is not registered yet, or has a stored request to settle. */
export function SignupBar({ page, state }: SignupViewProps) {
  const { bottom } = useSafeAreaInsets();
  const { attempt, quote, busy } = state;
  const terms = attempt ?? quote;
  const copy = terms && personalFeeCopy(terms.amount_diamonds, terms);
  const price = copy?.amount ?? '待确认';
  const action = attempt ? '查询原报名请求' : (copy?.action ?? '报名暂不可用');

  return (
    <View style={[styles.edge, { paddingBottom: Math.max(bottom, 12) }]}>
      <View style={styles.bar}>
        <View style={styles.half}>
          <Text style={cardStyles.muted}>{attempt ? '原确认费用' : '报名费用'}</Text>
          <FittedText minimumFontScale={0.6} style={styles.price}>
            {price}
          </FittedText>
        </View>
        <View style={styles.half}>
          <MainButton
            label={busy ? '处理中' : action}
            disabled={!canPrepare(state)}
            onPress={page.prepareRegistration}
          />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  edge: {
    alignItems: 'center',
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderTopColor: TournamentColors.line,
    backgroundColor: TournamentColors.surface,
  },
  bar: { width: '100%', maxWidth: 448, flexDirection: 'row', alignItems: 'center', gap: 12 },
  half: { flex: 1, minWidth: 0 },
  price: { fontSize: 20, color: TournamentColors.danger, lineHeight: 26, fontWeight: '800' },
});
