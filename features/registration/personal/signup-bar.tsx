import { StyleSheet, View } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';

import { look } from '../kit/look';
import { personalFeeCopy } from '../kit/personal-texts';
import type { SignupViewProps } from './signup-page';
import { canPrepare } from './signup-state';

/** For a player who is not registered yet, or has a stored request to settle. */
export function SignupBar({ page, state }: SignupViewProps) {
  const { attempt, quote, busy, isLoading } = state;
  const terms = attempt ?? quote;
  const copy = terms && personalFeeCopy(terms.amount_diamonds, terms);
  const price = copy?.amount ?? '待确认';
  const action = attempt ? '查询原报名请求' : (copy?.action ?? '报名暂不可用');

  return (
    <View style={look.row}>
      <View style={styles.half}>
        <Text style={look.muted}>{attempt ? '原确认费用' : '报名费用'}</Text>
        <FittedText minimumFontScale={0.6} style={styles.price}>
          {price}
        </FittedText>
      </View>
      <Light.Button
        label={busy || (isLoading && !terms) ? '处理中' : action}
        disabled={!canPrepare(state)}
        style={styles.half}
        onPress={page.prepareRegistration}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  half: { flex: 1, minWidth: 0 },
  price: { fontSize: 20, color: Light.skin.danger, lineHeight: 26, fontWeight: '800' },
});
