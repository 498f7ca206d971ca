import { StyleSheet } from 'react-native';

import { Light } from '@/ui/kits';

import { isFreeRegistration, registrationAmountText } from '../fees';
import { RegistrationFeeBreakdown } from '../kit/fee-breakdown';
import { personalRegistrationFeeDisplay } from '../kit/personal-texts';
import { InfoRow } from '../kit/registration-page';
import type { PersonalRegistrationQuote } from '../personal-records';
import type { SignupData } from './signup-data';

function afterPaymentText(quote: PersonalRegistrationQuote | null): string {
  if (!quote) return '待确认';
  const { amount_diamonds: amount, balance_diamonds: balance } = quote;
  if (amount === 0) return isFreeRegistration(amount, quote) ? '免费，无需扣款' : '券已全额抵扣，无需扣钻石';
  return balance < amount ? '余额不足' : `${Number((balance - amount).toFixed(2))} 钻石`;
}

type FeeCardProps = { quote: PersonalRegistrationQuote | null; player: SignupData['player'] };

export function FeeCard({ quote, player }: FeeCardProps) {
  const { registered, snapshot, amount } = personalRegistrationFeeDisplay(quote);
  return (
    <Light.Card title={registered ? '报名账单' : '费用明细'} style={styles.card}>
      <RegistrationFeeBreakdown snapshot={snapshot} members={[player]} />
      <InfoRow isAmount label="实际支付" value={registrationAmountText(amount, snapshot)} />
      <InfoRow label={amount === 0 ? '报名账户' : '扣款账户'} value={player.nickname || '当前账号'} />
      {!registered && (
        <>
          <InfoRow label="当前余额" value={quote ? `${quote.balance_diamonds} 钻石` : '余额暂不可用'} />
          <InfoRow label={amount === 0 ? '费用说明' : '预计扣后余额'} value={afterPaymentText(quote)} />
          {quote && !quote.can_submit && <Light.ErrorLine text={quote.reason || '当前不可报名'} />}
        </>
      )}
    </Light.Card>
  );
}

const styles = StyleSheet.create({
  card: { flexGrow: 1 },
});
