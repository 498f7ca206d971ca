import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { Dark } from '@/ui/kits';
import { ListStatus } from '@/ui/list/list-status';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { showAppToast } from '@/ui/overlay/toast';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { CardList, LoadFailed, NoRows, look } from './pieces';
import { useGiftWithdraw } from './use-gift-withdraw';
import { WithdrawListHeader } from './withdraw-header';
import { Fact, WithdrawRecordCard } from './withdraw-record';
import {
  WITHDRAW_SOURCE,
  type WithdrawActionResult,
  readGiftIncomeSummary,
  validateWithdrawInput,
} from './withdraw-rules';

/** Until the service has told them, no amount is 0. */
const UNKNOWN = '—';
const NOTHING = {
  summary: readGiftIncomeSummary({
    zong_money: UNKNOWN,
    freezeMoney: UNKNOWN,
    yitixian: UNKNOWN,
    gift_tixian_bili: UNKNOWN,
  }),
  displayGiftMoney: UNKNOWN,
  rows: [],
};

const tell = ({ ok, message }: WithdrawActionResult) => showAppToast({ message, type: ok ? 'success' : 'error' });

export function WithdrawScreen() {
  const { load, submitting, confirmingTid, loadInitial, refresh, loadMore, submit, confirmReceipt } = useGiftWithdraw();
  const { summary, displayGiftMoney, rows } = load.is === 'ready' ? load.data : NOTHING;
  const running = runningStep(load);
  // That of a further page is not told: the next scroll to the end asks again.
  const failure = lastFailure(load);
  const [tiMoney, setTiMoney] = useState('');
  const [isAsking, setIsAsking] = useState(false);
  useEffect(() => void loadInitial(), [loadInitial]);

  function ask() {
    const invalid = validateWithdrawInput({ tiMoney, canWithdrawMoney: summary.canWithdrawMoney });
    if (invalid) tell({ ok: false, message: invalid });
    else setIsAsking(true);
  }

  async function send() {
    const result = await submit({ tiMoney });
    setIsAsking(false);
    tell(result);
    if (result.ok) setTiMoney('');
  }

  return (
    <DarkPage>
      <CardList
        data={rows}
        renderItem={({ item }) => (
          <WithdrawRecordCard
            record={item}
            coinName={summary.gift_tixian_name}
            isConfirming={confirmingTid === item.id}
            onConfirm={() => confirmReceipt(item).then(tell)}
          />
        )}
        header={
          <WithdrawListHeader
            summary={summary}
            displayGiftMoney={displayGiftMoney}
            source={WITHDRAW_SOURCE.APP}
            canWithdraw={false}
            tiMoney={tiMoney}
            submitting={submitting}
            onChangeTiMoney={setTiMoney}
            onSubmit={ask}
          />
        }
        ListEmptyComponent={
          failure ? (
            <LoadFailed text={errorText(failure.error, '收入信息加载失败')} onRetry={loadInitial} />
          ) : load.is === 'loading' || running === 'first' ? (
            <PageState kit={Dark} is="loading" text="正在加载收入信息" />
          ) : (
            <NoRows icon="receipt-text-outline" text="暂无提现记录" />
          )
        }
        footer={running === 'more' ? <ListStatus is="loading" text="" /> : null}
        keyboardShouldPersistTaps="handled"
        refreshing={running === 'refresh'}
        onRefresh={refresh}
        onEndReached={rows.length > 0 ? loadMore : undefined}
      />
      <AppConfirmDialog
        visible={isAsking}
        title="确认提现申请"
        message="请确认以下提现信息"
        icon="cash-check"
        iconBackgroundColor="#7C50FF"
        // Back closes it even while it sends: the result still comes, as a toast.
        onRequestClose={() => setIsAsking(false)}
        confirmLabel="确认提交"
        isRunning={submitting}
        mayCancel={!submitting}
        onCancel={() => setIsAsking(false)}
        onConfirm={send}
      >
        <Dark.Card style={styles.facts}>
          <Fact label="提现金额" value={`${tiMoney} ${summary.gift_tixian_name}`} />
          <Fact label="提现方式" value="微信零钱" />
          <Fact label="兑换比例" value={`${summary.gift_tixian_bili}:1元`} />
          <Text style={look.note}>提交后等待后台审核</Text>
        </Dark.Card>
      </AppConfirmDialog>
    </DarkPage>
  );
}

const styles = StyleSheet.create({
  facts: { alignSelf: 'stretch', gap: 8, marginTop: 16 },
});
