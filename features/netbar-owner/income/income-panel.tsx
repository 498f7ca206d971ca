import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';

import { lastFailure } from '@/core/loading/loader';
import { pageCount } from '@/features/home-netbar/checked-page';
import { PanelHeading } from '@/features/home-netbar/panel-pieces';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { useAccountQuery } from '@/shell/access/use-account-query';
import { AppTextInput } from '@/ui/controls/text-input';
import { Home } from '@/ui/kits';
import { AppNotice } from '@/ui/overlay/notice';
import { useOpening } from '@/ui/overlay/use-opening';

import { getNetbarOwnerIncome, getNetbarWithdrawals } from '../api';
import type { OwnerPanelProps } from '../panel';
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

type IncomeProps = OwnerPanelProps & {
  /** Scrolls the page that the panel stands in. */
  showView: (view: ViewInstance | null) => void;
};

export function NetbarOwnerIncomeLive({ venueId, accountKey, showView }: IncomeProps) {
  const [incomePage, setIncomePage] = useState(1);
  const [withdrawalPage, setWithdrawalPage] = useState(1);
  const { opening: explained, open: explain } = useOpening<keyof typeof EXPLANATIONS>();

  // One key for both, so that the balance and the withdrawals that lowered it are read together.
  const key = [venueId, accountKey, incomePage, withdrawalPage].join(':');
  const income = useAccountQuery(
    async () => readIncomePage(await getNetbarOwnerIncome(incomePage), venueId, incomePage),
    { key, failed: '收益读取失败' },
  );
  const withdrawals = useAccountQuery(
    async () => readWithdrawalPage(await getNetbarWithdrawals(withdrawalPage), withdrawalPage),
    { key, failed: '提现记录读取失败' },
  );

  // A refund can empty the last page of orders.
  const lastPage = income.data && pageCount(income.data);
  const isPastEnd = !!lastPage && income.data?.items.length === 0 && income.data.page > lastPage;
  if (isPastEnd && incomePage !== lastPage) setIncomePage(lastPage);
  const shown = isPastEnd ? undefined : income.data;

  const records = useRef<ViewInstance>(null);
  const orders = useRef<ViewInstance>(null);
  /** Of the list whose page was turned: while both are read the page begins anew, far above it. */
  const turned = useRef<typeof orders>(null);
  const showTurned = useEffectEvent(() => {
    if (turned.current) showView(turned.current.current);
    turned.current = null;
  });
  const hasArrived = !!shown && !withdrawals.loading;
  useEffect(() => {
    if (hasArrived) showTurned();
  }, [hasArrived]);
  const turnRecords = useCallback((page: number) => {
    turned.current = records;
    setWithdrawalPage(page);
  }, []);
  const turnOrders = useCallback((page: number) => {
    turned.current = orders;
    setIncomePage(page);
  }, []);

  const withdrawal = useWithdrawal({
    onShow: {
      get: () => (lastFailure(income.onShow.get()) ? income : withdrawals).onShow.get(),
      readAgain: () => Promise.all([income.onShow.readAgain(), withdrawals.onShow.readAgain()]),
    },
    onSubmitted: () => setWithdrawalPage(1),
  });

  function refresh() {
    income.refresh();
    withdrawals.refresh();
  }

  return (
    <View style={look.section}>
      <Home.Card>
        <PanelHeading title="当前账面余额">
          <Home.Button look="word" label="刷新" onPress={refresh} />
        </PanelHeading>
        {(income.loading || isPastEnd) && <Status text="正在读取收益…" />}
        {!!income.error && <Status isFailure text={income.error} />}
        {shown && <Balance income={shown} />}
        <Home.Button look="word" label="统计说明" style={styles.lastLink} onPress={() => explain('income')} />
      </Home.Card>
      {shown && (
        <>
          <WithdrawalForm withdrawal={withdrawal} onExplain={() => explain('withdrawal')} />
          <View ref={records}>
            <WithdrawalList
              loading={withdrawals.loading}
              data={withdrawals.data}
              error={withdrawals.error}
              onTurn={turnRecords}
            />
          </View>
          <View ref={orders}>
            <OrderList income={shown} onTurn={turnOrders} />
          </View>
        </>
      )}
      {explained && (
        <AppNotice
          {...EXPLANATIONS[explained.subject]}
          visible={explained.visible}
          showCloseButton
          variant="light"
          onClose={explained.onClose}
        />
      )}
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
    <Home.Card>
      <PanelHeading title="申请提现">
        <Home.Button look="word" label="提现说明" onPress={onExplain} />
      </PanelHeading>
      <Note text="提现金额" />
      <View style={styles.field}>
        <AppTextInput
          accessibilityLabel="提现金额"
          keyboardType="decimal-pad"
          placeholder="输入提现金额"
          placeholderTextColor={Home.skin.muted}
          style={styles.input}
          value={amount}
          onChangeText={changeWithdrawAmount}
        />
        <Note text="Talvo币" />
      </View>
      <Home.Button label="提交提现" busy={isSubmitting && '提交中…'} disabled={!amount} onPress={submitWithdrawal} />
    </Home.Card>
  );
}

const styles = StyleSheet.create({
  lastLink: { alignSelf: 'flex-start' },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 12,
    backgroundColor: INCOME_COLORS.wash,
  },
  input: { flex: 1, minWidth: 0, minHeight: 52, color: Home.skin.text, fontSize: 18 },
});
