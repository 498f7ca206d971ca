import { Pressable, StyleSheet, View } from 'react-native';

import { copyText } from '@/core/platform/clipboard';
import { FittedText } from '@/ui/fitted-text';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { formatNetbarManualCode, netbarDrawNo } from './lottery-rules';
import { LOTTERY_COLORS, netbarLotteryStyles } from './lottery-styles';

const DRAW_NUMBER = '业务单号';

type NetbarCredentialRowProps = {
  /** What is copied: a draw number under the default label, a manual code under any other. */
  value: string;
  label?: string;
  displayValue?: string;
};

/** Nothing for a value that is not in its exact form: half a code would only be refused at the counter. */
export function NetbarCredentialRow({ value, label = DRAW_NUMBER, displayValue = value }: NetbarCredentialRowProps) {
  if (!(label === DRAW_NUMBER ? netbarDrawNo(value) : formatNetbarManualCode(value))) return null;

  async function copy() {
    const isCopied = await copyText(value);
    showAppToast(isCopied ? { message: `${label}已复制` } : { message: '复制失败，请重试', type: 'error' });
  }

  return (
    <View style={styles.row}>
      <View style={netbarLotteryStyles.heading}>
        <Text style={netbarLotteryStyles.note}>{label}</Text>
        <Pressable accessibilityRole="button" accessibilityLabel={`复制${label}`} style={styles.copy} onPress={copy}>
          <Text style={netbarLotteryStyles.link}>复制</Text>
        </Pressable>
      </View>
      <FittedText selectable minimumFontScale={0.75} style={styles.value}>
        {displayValue}
      </FittedText>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignSelf: 'stretch',
    paddingHorizontal: 12,
    paddingBottom: 10,
    borderRadius: 12,
    backgroundColor: LOTTERY_COLORS.wash,
  },
  copy: { minWidth: 40, minHeight: 32, alignItems: 'flex-end', justifyContent: 'center' },
  value: { color: HOME_COLORS.text, fontSize: 15, lineHeight: 20, fontWeight: '600', fontVariant: ['tabular-nums'] },
});
