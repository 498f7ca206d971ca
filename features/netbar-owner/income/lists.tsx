import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { pageCount } from '@/features/home-netbar/checked-page';
import { PageTurner } from '@/features/home-netbar/page-turner';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { Amount, CoinUnit, INCOME_COLORS, Note, Shares, Status, incomeStyles } from './pieces';
import type { IncomeOrder, NetbarOwnerIncomePage, NetbarWithdrawal, WithdrawalPage } from './records';

const TONES = {
  accent: { color: INCOME_COLORS.accent, backgroundColor: '#EEE9FF' },
  good: { color: '#367B63', backgroundColor: '#EDF8F2' },
  bad: { color: INCOME_COLORS.danger, backgroundColor: '#FFF0F3' },
  plain: { color: '#7B789A', backgroundColor: INCOME_COLORS.wash },
};

type ChipProps = { text: string; tone: keyof typeof TONES };

const Chip = ({ text, tone }: ChipProps) => <Text style={[styles.chip, TONES[tone]]}>{text}</Text>;

const STATUSES = new Map<string, ChipProps>([
  ['pending', { text: '待审核', tone: 'accent' }],
  ['approved', { text: '已通过', tone: 'good' }],
  ['rejected', { text: '已驳回', tone: 'bad' }],
]);

type Turnable = { onTurn: (page: number) => void };

type WithdrawalListProps = Turnable & { loading: boolean; data?: WithdrawalPage; error: string };

export const WithdrawalList = memo(function WithdrawalList({ loading, data, error, onTurn }: WithdrawalListProps) {
  return (
    <Home.Card title="提现记录" note={data ? `共 ${data.total} 条` : ''}>
      {loading && <Status text="正在读取提现记录…" />}
      {!!error && <Status isFailure text={error} />}
      {data?.items.length === 0 && <Status text="暂无提现记录" />}
      {data?.items.map((withdrawal) => (
        <WithdrawalRow key={withdrawal.id} {...withdrawal} />
      ))}
      {data && pageCount(data) > 1 && <PageTurner shown={data} subject="提现" onTurn={onTurn} />}
    </Home.Card>
  );
});

function WithdrawalRow({ id, amount, status, failure_reason }: NetbarWithdrawal) {
  return (
    <View style={incomeStyles.divided}>
      <View style={look.heading}>
        <View style={incomeStyles.withUnit}>
          <Amount value={amount} size={18} />
          <CoinUnit />
        </View>
        <Chip {...(STATUSES.get(status) ?? { text: '未知状态', tone: 'plain' })} />
      </View>
      <Note text={`提现申请 #${id}`} />
      {status === 'rejected' && !!failure_reason && (
        <Text style={[styles.reason, TONES.bad]}>{`驳回原因：${failure_reason}`}</Text>
      )}
    </View>
  );
}

export const OrderList = memo(function OrderList({ income, onTurn }: { income: NetbarOwnerIncomePage } & Turnable) {
  return (
    <Home.Card title="订单明细" note={`共 ${income.total} 单`}>
      {income.items.length === 0 && <Status text="暂无已完成的网吧陪玩订单" />}
      {income.items.map((order) => (
        <OrderRow key={order.order_id} {...order} />
      ))}
      {pageCount(income) > 1 && <PageTurner shown={income} onTurn={onTurn} />}
    </Home.Card>
  );
});

function OrderRow({ order_id, service_scene, paid_amount, share_amount, talvo_id }: IncomeOrder) {
  return (
    <View style={incomeStyles.divided}>
      <View style={look.heading}>
        <Text numberOfLines={1} style={[look.label, styles.order]}>{`订单 #${order_id}`}</Text>
        {service_scene === 'offline' ? <Chip text="线下" tone="accent" /> : <Chip text="线上" tone="plain" />}
      </View>
      <Shares paidLabel="实付 · 钻石" paid={paid_amount} share={share_amount} size={17} />
      <Note text={`Talvo号 ${talvo_id || '—'}`} />
    </View>
  );
}

const styles = StyleSheet.create({
  chip: { ...TEXT.note, paddingHorizontal: 9, paddingVertical: 4, borderRadius: 12, fontWeight: '600' },
  reason: { ...TEXT.note, padding: 10, borderRadius: 10 },
  order: { flexShrink: 1, fontSize: 14 },
});
