import { Keyboard, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { NetbarCredentialRow } from '@/features/home-netbar/credential-row';
import { netbarTime } from '@/features/home-netbar/lottery-rules';
import { LOTTERY_COLORS, netbarLotteryStyles } from '@/features/home-netbar/lottery-styles';
import { PanelButton } from '@/features/home-netbar/panel-button';
import { Pill } from '@/features/home-netbar/pill';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { FormInput } from '../form-pieces';
import { OwnerCard } from '../panel';
import type { Desk } from './desk';
import { IconPlate, prizeStyles } from './pieces';
import { type NetbarRedemption, TYPED_CODE } from './redemption';
import { NetbarRedemptionScanner } from './scanner';

const STEPS = ['扫描核销码', '核对奖品', '完成核销'];

const STATUS_TEXTS = new Map([
  ['valid', '可核销'],
  ['expired', '已过期'],
  ['redeemed', '已核销'],
]);

/** Where a prize is handed over. */
export function Counter({ desk: { counter, operations } }: { desk: Desk }) {
  const { scannedCode, typedCode, lookup } = useStore(counter.state);
  const isLocked = useStore(operations.isLocked);

  function check() {
    // The prize is shown under the field, where a phone's keyboard stands.
    Keyboard.dismiss();
    void counter.checkCode();
  }

  return (
    <>
      <OwnerCard>
        <View style={prizeStyles.row}>
          <IconPlate icon="scan-outline" />
          <Text style={netbarLotteryStyles.title}>扫描用户核销码</Text>
        </View>
        <NetbarRedemptionScanner disabled={isLocked} onScanned={counter.receiveScannedCode} />
      </OwnerCard>

      <OwnerCard>
        <View style={netbarLotteryStyles.heading}>
          <Text style={netbarLotteryStyles.label}>手动核销</Text>
          <Text style={netbarLotteryStyles.note}>支持输入兑奖码</Text>
        </View>
        <View style={prizeStyles.row}>
          <FormInput
            accessibilityLabel="兑奖码"
            autoCapitalize="none"
            autoCorrect={false}
            editable={!isLocked}
            keyboardType={TYPED_CODE.keyboard}
            maxLength={32}
            placeholder={scannedCode ? '已识别二维码，请查验' : TYPED_CODE.placeholder}
            placeholderTextColor={scannedCode ? HOME_COLORS.primary : HOME_COLORS.secondary}
            style={prizeStyles.grow}
            value={typedCode}
            onChangeText={counter.type}
          />
          <PanelButton
            look={scannedCode && !lookup ? 'main' : 'soft'}
            label="查验"
            disabled={isLocked}
            onPress={check}
          />
        </View>
        {lookup && <Lookup found={lookup} isLocked={isLocked} onRedeem={counter.redeem} />}
      </OwnerCard>

      <OwnerCard>
        <Text style={netbarLotteryStyles.label}>核销状态</Text>
        <View style={prizeStyles.row}>
          {STEPS.map((step, index) => (
            <View key={step} style={styles.step}>
              <Pill tone="violet" text={String(index + 1)} />
              <Text style={netbarLotteryStyles.note}>{step}</Text>
            </View>
          ))}
        </View>
      </OwnerCard>
    </>
  );
}

function Lookup({ found, isLocked, onRedeem }: { found: NetbarRedemption; isLocked: boolean; onRedeem: () => void }) {
  const { status, prize, draw_no, expires_at } = found;
  const isValid = status === 'valid';
  return (
    <View accessibilityLiveRegion="polite" style={styles.lookup}>
      <View style={netbarLotteryStyles.heading}>
        <Text style={[netbarLotteryStyles.title, prizeStyles.grow]}>{prize.name || '奖品记录'}</Text>
        <Pill tone={isValid ? 'green' : 'red'} text={STATUS_TEXTS.get(status) ?? status} />
      </View>
      <NetbarCredentialRow value={draw_no} />
      <Text style={netbarLotteryStyles.note}>{`有效至 ${netbarTime(expires_at)}`}</Text>
      {!!prize.content && (
        <Text numberOfLines={1} style={netbarLotteryStyles.label}>
          {prize.content}
        </Text>
      )}
      {isValid && <PanelButton look="main" label="确认核销" disabled={isLocked} onPress={onRedeem} />}
    </View>
  );
}

const styles = StyleSheet.create({
  step: { flex: 1, alignItems: 'center', gap: 6 },
  lookup: { gap: 8, paddingTop: 12, borderTopWidth: 1, borderTopColor: LOTTERY_COLORS.line },
});
