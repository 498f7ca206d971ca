import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { resolveOptionalMedia } from '@/features/tournaments/media';
import { Light } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { AgreementRow } from '../kit/agreement-row';
import { look } from '../kit/look';
import type { SquadMember } from '../squad-records';
import { feeTextOf } from './signup-texts';
import type { SignupProps } from './use-squad-signup';

/** What the active squad will cost and who pays: one card once its roster is ready, two until then. */
export function FeeBlock({ view, signup }: SignupProps) {
  const { free } = view.signupCopy;
  const balance = `${view.captainBalance ?? '--'} 钻石`;
  const fee = <Line label="报名费用" value={feeTextOf(view)} isStrong />;
  const note = (
    <Line label={free ? '费用说明' : '优惠与实付'} value={free ? '无需扣款' : '确认报名时按名单和抵用券计算'} />
  );

  return (
    <>
      {view.rosterReady ? (
        <Light.Card>
          {fee}
          <View style={look.line} />
          <Account payer={view.payerMember} />
          <View style={look.line} />
          <Line label="当前余额" value={balance} />
          <View style={look.line} />
          {note}
        </Light.Card>
      ) : (
        <>
          <Light.Card>{fee}</Light.Card>
          <Light.Card title={free ? '报名账户' : '扣款账户'}>
            <Account payer={view.payerMember} beneath={`当前余额 ${balance}`} />
            <View style={look.line} />
            {note}
          </Light.Card>
        </>
      )}
      <AgreementRow
        checked={view.entry.agreementChecked}
        disabled={view.busy}
        onToggle={signup.toggleAgreement}
        onOpen={signup.openSignupAgreement}
      />
    </>
  );
}

function Line({ label, value, isStrong }: { label: string; value: string; isStrong?: boolean }) {
  return (
    <View style={look.row}>
      <Text style={isStrong ? look.strong : look.muted}>{label}</Text>
      <Text style={[styles.value, isStrong && styles.strong]}>{value}</Text>
    </View>
  );
}

function Account({ payer, beneath }: { payer?: SquadMember; beneath?: string }) {
  return (
    <View style={look.row}>
      <Picture
        source={resolveOptionalMedia(payer?.avatar)}
        standIn={<Ionicons name="person" size={20} color={Light.skin.onSoft} />}
        style={[look.picture, styles.avatar]}
      />
      <View style={look.grow}>
        <View style={styles.nameRow}>
          <Text numberOfLines={1} style={[look.strong, styles.name]}>
            {payer?.nickname || '当前用户'}
          </Text>
          <Light.Tag text="队长" />
        </View>
        {!!beneath && <Text style={look.muted}>{beneath}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  value: { ...TEXT.small, flex: 1, color: Light.skin.text, textAlign: 'right' },
  strong: { ...TEXT.heading, color: Light.skin.onSoft, fontWeight: '800' },
  avatar: { width: 40, height: 40, borderRadius: 20 },
  nameRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
});
