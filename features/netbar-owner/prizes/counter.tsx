/*
 * Lays out the cards for handing over a prize: a scanner, a field for a typed code with the prize
 * that was found, and the steps. The state and the calls live in `useCounter`; scans and typing
 * are passed to it, and what it returns is drawn. A code has to be looked up first, since the
 * button that redeems belongs to the lookup's result.
 */
import { Keyboard, StyleSheet, View } from 'react-native';

import { NetbarCredentialRow } from '@/features/home-netbar/credential-row';
import { netbarTime } from '@/features/home-netbar/lottery-rules';
import { Pill } from '@/features/home-netbar/pill';
import { LOTTERY_COLORS, netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';

import { IconPlate } from './pieces';
import { type NetbarRedemption, TYPED_CODE } from './redemption';
import { NetbarRedemptionScanner } from './scanner';
import { useCounter } from './use-counter';

const STEPS = ['扫描核销码', '核对奖品', '完成核销'];

/**
 * A status that is not in this map is shown as the service wrote it.
 */
const STATUS_TEXTS = new Map([
  ['valid', '可核销'],
  ['expired', '已过期'],
  ['redeemed', '已核销'],
]);

/** Where a prize is handed over. */
export function Counter({ onRedeemed }: { onRedeemed: () => void }) {
  // `isLocked` closes the scanner, the field and both buttons together, while the other two flags
  // only decide which button looks busy.
  const { code, lookup, isLocked, isChecking, isRedeeming, ...counter } = useCounter(onRedeemed);

  function check() {
    // The prize is shown under the field, where a phone's keyboard stands.
    Keyboard.dismiss();
    // Nothing waits for this promise; the result arrives through `lookup` on a later render.
    void counter.checkCode();
  }

  // After a scan the field's placeholder says so in another colour, and the check button takes the
  // main look until a lookup is there. That button isn't busy during a redemption, so that only
  // the redeeming one is.
  return (
    <>
      <Home.Card>
        <View style={look.row}>
          <IconPlate icon="scan-outline" />
          <Text style={look.title}>扫描用户核销码</Text>
        </View>
        <NetbarRedemptionScanner disabled={isLocked} onScanned={counter.receiveScannedCode} />
      </Home.Card>

      <Home.Card title="手动核销" note="支持输入兑奖码">
        <View style={look.row}>
          <View style={look.grow}>
            <Home.Field
              accessibilityLabel="兑奖码"
              autoCapitalize="none"
              autoCorrect={false}
              editable={!isLocked}
              keyboardType={TYPED_CODE.keyboard}
              placeholder={code.scanned ? '已识别二维码，请查验' : TYPED_CODE.placeholder}
              placeholderTextColor={code.scanned ? Home.skin.onSoft : Home.skin.muted}
              value={code.typed}
              onChangeText={counter.type}
            />
          </View>
          <Home.Button
            look={code.scanned && !lookup ? 'main' : 'soft'}
            label="查验"
            busy={isChecking && !isRedeeming}
            disabled={isLocked}
            onPress={check}
          />
        </View>
        {lookup && <Lookup found={lookup} isLocked={isLocked} isBusy={isRedeeming} onRedeem={counter.redeem} />}
      </Home.Card>

      <Home.Card title="核销状态">
        <View style={look.row}>
          {STEPS.map((step, index) => (
            <View key={step} style={styles.step}>
              <Pill tone="violet" text={String(index + 1)} />
              <Text style={look.note}>{step}</Text>
            </View>
          ))}
        </View>
      </Home.Card>
    </>
  );
}

type LookupProps = { found: NetbarRedemption; isLocked: boolean; isBusy: boolean; onRedeem: () => void };

function Lookup({ found, isLocked, isBusy, onRedeem }: LookupProps) {
  const { status, prize, draw_no, expires_at } = found;
  // An expired or redeemed prize is still shown with its record, but with a red pill and no button
  // to redeem it.
  const isValid = status === 'valid';
  // The polite live region lets a screen reader tell of the found prize without cutting off what
  // it is saying. A prize without a name gets a general title, and one without content gets no
  // line for it.
  return (
    <View accessibilityLiveRegion="polite" style={styles.lookup}>
      <View style={look.heading}>
        <Text style={[look.title, look.grow]}>{prize.name || '奖品记录'}</Text>
        <Pill tone={isValid ? 'green' : 'red'} text={STATUS_TEXTS.get(status) ?? status} />
      </View>
      <NetbarCredentialRow value={draw_no} />
      <Text style={look.note}>{`有效至 ${netbarTime(expires_at)}`}</Text>
      {!!prize.content && (
        <Text numberOfLines={1} style={look.label}>
          {prize.content}
        </Text>
      )}
      {isValid && <Home.Button label="确认核销" busy={isBusy} disabled={isLocked} onPress={onRedeem} />}
    </View>
  );
}

const styles = StyleSheet.create({
  step: { flex: 1, alignItems: 'center', gap: 6 },
  lookup: { gap: 8, paddingTop: 12, borderTopWidth: 1, borderTopColor: LOTTERY_COLORS.line },
});
