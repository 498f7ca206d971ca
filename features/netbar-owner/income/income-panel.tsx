import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getNetbarOwnerIncome, getNetbarWithdrawals } from '@/features/home-netbar/api';
import { netbarLotteryStyles } from '@/features/home-netbar/lottery-styles';
import { PanelButton } from '@/features/home-netbar/panel-button';
import { panelStyles } from '@/features/home-netbar/panel-styles';
import { AppTextInput } from '@/ui/controls/text-input';
import { AppDialog } from '@/ui/overlay/dialog';
import { Text } from '@/ui/text';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { pageCountOf } from '../checked-page';
import { OwnerCard, type OwnerPanelProps } from '../panel';
import { useOwnerList } from '../use-owner-list';
import { OrderList, WithdrawalList } from './lists';
import { Amount, CoinUnit, INCOME_COLORS, Note, Shares, Status, amountText, incomeStyles } from './pieces';
import { type NetbarOwnerIncomePage, readIncomePage, readWithdrawalPage } from './records';
import { type Withdrawal, useWithdrawal } from './use-withdrawal';

const EXPLANATIONS = {
  income: {
    title: '统计说明',
    message: '仅统计已完成且未退款的本网吧订单。订单实付以钻石计，网吧分成和账面余额以Talvo币计。线下路费不参与分成。',
  },
  withdrawal: {
    title: '提现说明',
    message: '提现申请提交后，对应金额将从账面余额中冻结。审核驳回后原额退回，可在提现记录中查看处理状态。',
  },
};

export function NetbarOwnerIncomeLive({ venueId, accountKey }: OwnerPanelProps) {
  const [incomePage, setIncomePage] = useState(1);
  const [withdrawalPage, setWithdrawalPage] = useState(1);
  const [reloads, setReloads] = useState(0);
  const [explained, setExplained] = useState<keyof typeof EXPLANATIONS | null>(null);

  // One scope for both, so that the balance and the withdrawals that lowered it are read together.
  const scope = [venueId, accountKey, incomePage, withdrawalPage, reloads];
  const income = useOwnerList(
    scope,
    async () => readIncomePage(await getNetbarOwnerIncome(incomePage), venueId, incomePage),
    '收益读取失败',
  );
  const withdrawals = useOwnerList(
    scope,
    async () => readWithdrawalPage(await getNetbarWithdrawals(withdrawalPage), withdrawalPage),
    '提现记录读取失败',
  );

  // A refund can empty the last page of orders.
  const lastPage = income.data && pageCountOf(income.data);
  const isPastEnd = !!lastPage && income.data?.items.length === 0 && income.data.page > lastPage;
  if (isPastEnd && incomePage !== lastPage) setIncomePage(lastPage);
  const shown = isPastEnd ? null : income.data;

  const refresh = () => setReloads((count) => count + 1);
  const withdrawal = useWithdrawal(() => {
    setWithdrawalPage(1);
    refresh();
  });
  const closeExplanation = () => setExplained(null);

  return (
    <View style={netbarLotteryStyles.section}>
      <OwnerCard>
        <LinkedTitle title="当前账面余额" link="刷新" onPress={refresh} />
        {(income.isLoading || isPastEnd) && <Status text="正在读取收益…" />}
        {!!income.error && <Status isFailure text={income.error} />}
        {shown && <Balance income={shown} />}
        <PanelButton look="link" label="统计说明" style={styles.lastLink} onPress={() => setExplained('income')} />
      </OwnerCard>
      {shown && (
        <>
          <WithdrawalForm withdrawal={withdrawal} onExplain={() => setExplained('withdrawal')} />
          <WithdrawalList {...withdrawals} onTurn={setWithdrawalPage} />
          <OrderList income={shown} onTurn={setIncomePage} />
        </>
      )}
      <AppDialog
        {...(explained && EXPLANATIONS[explained])}
        visible={explained !== null}
        showCloseButton
        variant="light"
        actions={[{ label: '知道了', variant: 'primary', onPress: closeExplanation }]}
        onRequestClose={closeExplanation}
      />
    </View>
  );
}

function LinkedTitle({ title, link, onPress }: { title: string; link: string; onPress: () => void }) {
  return (
    <View style={netbarLotteryStyles.heading}>
      <Text accessibilityRole="header" style={panelStyles.title}>
        {title}
      </Text>
      <PanelButton look="link" label={link} style={styles.aside} onPress={onPress} />
    </View>
  );
}

function Balance({ income: { balance, paid_amount, share_amount } }: { income: NetbarOwnerIncomePage }) {
  return (
    <>
      <View accessible accessibilityLabel={`当前账面余额 ${amountText(balance)} Talvo币`} style={incomeStyles.withUnit}>
        <Amount isAccented value={balance} size={38} least={0.5} />
        <CoinUnit />
      </View>
      <View style={incomeStyles.divided}>
        <Shares paidLabel="订单实付 · 钻石" paid={paid_amount} share={share_amount} size={20} />
      </View>
    </>
  );
}

function WithdrawalForm({ withdrawal, onExplain }: { withdrawal: Withdrawal; onExplain: () => void }) {
  const { amount, isSubmitting, changeWithdrawAmount, submitWithdrawal } = withdrawal;
  return (
    <OwnerCard>
      <LinkedTitle title="申请提现" link="提现说明" onPress={onExplain} />
      <Note text="提现金额" />
      <View style={styles.field}>
        <AppTextInput
          accessibilityLabel="提现金额"
          keyboardType="decimal-pad"
          placeholder="输入提现金额"
          placeholderTextColor={TournamentColors.textSoft}
          style={styles.input}
          value={amount}
          onChangeText={changeWithdrawAmount}
        />
        <Note text="Talvo币" />
      </View>
      <PanelButton
        look="main"
        label={isSubmitting ? '提交中…' : '提交提现'}
        disabled={!amount || isSubmitting}
        onPress={submitWithdrawal}
      />
    </OwnerCard>
  );
}

const styles = StyleSheet.create({
  aside: { marginVertical: -11 },
  lastLink: { alignSelf: 'flex-start', marginVertical: -8 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 12,
    backgroundColor: INCOME_COLORS.wash,
  },
  input: { flex: 1, minWidth: 0, minHeight: 52, color: HOME_COLORS.text, fontSize: 18 },
});
