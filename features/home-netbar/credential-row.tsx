import { StyleSheet, View } from 'react-native';

import { copyText } from '@/core/platform/clipboard';
import { FittedText } from '@/ui/fitted-text';
import { Home } from '@/ui/kits';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { formatNetbarManualCode, netbarDrawNo } from './lottery-rules';
import { netbarLotteryStyles } from './venue-look';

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
    <View style={[netbarLotteryStyles.wash, styles.row]}>
      <View style={netbarLotteryStyles.heading}>
        <Text style={netbarLotteryStyles.note}>{label}</Text>
        <Home.Button look="word" label="复制" accessibilityLabel={`复制${label}`} onPress={copy} />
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
    gap: 4,
  },
  value: { ...TEXT.label, color: HOME_COLORS.text, fontWeight: '600', fontVariant: ['tabular-nums'] },
});
