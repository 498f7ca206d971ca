import { useLocalSearchParams } from 'expo-router';
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import { asText } from '@/core/api/readers';
import { getParamText } from '@/core/route-param';
import { MineHeader } from '@/features/me/mine-header';
import { FittedText } from '@/ui/fitted-text';
import { Dark } from '@/ui/kits';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { COIN_LOG_FAILED, getInviteRechargeRewardLogs } from '../api';
import type { CoinLogEntry, GiftIncomeDetail } from '../records';
import { CardList, Disc, LoadFailed, LogFooter, NoRows, StateCard, look } from './pieces';
import { type LogPage, type LogSource, useLog } from './use-log';

const coinLog = (type: number): LogSource<LogPage<CoinLogEntry>> => ({
  ask: async (page, token) => {
    const { data, current_page, last_page } = await getInviteRechargeRewardLogs({ type, page, token });
    const current = current_page || page;
    return { rows: data, page: current, hasMore: current < last_page };
  },
  empty: { rows: [], page: 1, hasMore: false },
  failed: COIN_LOG_FAILED,
});

export function InviteRechargeRewardsScreen() {
  const params = useLocalSearchParams();
  const type = Number(getParamText(params.type));
  const log = useLog(useMemo(() => coinLog(type), [type]));
  const coinName = asText(useAppConfig().gift_tixian_name);

  return (
    <DarkPage>
      {/* A link could put any words of its own there. */}
      <MineHeader title={getParamText(params.title) === '收益明细' ? '收益明细' : 'Talvo币明细'} />
      {log.running === 'first' ? (
        <StateCard>
          <PageState kit={Dark} is="loading" text="正在加载" />
        </StateCard>
      ) : (
        <CardList
          tabIndex={0}
          {...log.listProps}
          data={log.held.rows}
          getItemType={(entry) => (entry.income_detail ? 'gift' : 'plain')}
          renderItem={({ item }) => <RechargeRewardLogRow entry={item} coinName={coinName} />}
          ListEmptyComponent={
            log.pageError ? (
              <LoadFailed text={log.pageError} onRetry={log.reload} />
            ) : (
              <NoRows icon="cash-multiple" text="暂无数据" />
            )
          }
          footer={<LogFooter log={log} loading="正在加载更多" more="上拉加载更多" end="没有更多了" />}
        />
      )}
    </DarkPage>
  );
}

export const giftLines = (gift: GiftIncomeDetail) => [
  `${gift.scene === 'voice_room' ? '语聊房礼物' : '私聊礼物'} · ${gift.gift_title} × ${gift.quantity}`,
  `礼物总额 ${gift.diamond_total} 钻石`,
  `平台分成 ${gift.platform_income} Talvo币${gift.platformRate && `（${gift.platformRate}%）`}`,
  `实际到账 ${gift.receiver_income} Talvo币（${gift.share_rate}%）`,
];

type RowProps = { entry: CoinLogEntry; coinName: string };

const RechargeRewardLogRow = memo(function RechargeRewardLogRow({ entry, coinName }: RowProps) {
  const { money, income_detail } = entry;
  const isDeduction = money.trimStart().startsWith('-');
  return (
    <Dark.Card style={[look.row, styles.entry]}>
      <Disc source={entry.userAvatar} icon="cash-fast" />
      <View style={look.texts}>
        <Text numberOfLines={2} style={look.title}>
          {entry.description}
        </Text>
        {income_detail && <Text style={[look.note, styles.gift]}>{giftLines(income_detail).join('\n')}</Text>}
        {!!entry.nickname && (
          <Text numberOfLines={1} style={look.note}>
            {entry.nickname}
          </Text>
        )}
        {!!entry.create_time && <FittedText style={look.note}>{entry.create_time}</FittedText>}
      </View>
      <FittedText style={[styles.amount, isDeduction ? styles.deduction : look.gain]}>
        {isDeduction || !money ? money : `+${money}`}
        <Text style={styles.coin}>{coinName}</Text>
      </FittedText>
    </Dark.Card>
  );
});

const styles = StyleSheet.create({
  entry: { alignItems: 'flex-start', gap: 10 },
  gift: { color: '#CFC9F0' },
  amount: { maxWidth: '40%', fontSize: 17, lineHeight: 21, fontWeight: '800', textAlign: 'right' },
  deduction: { color: '#7DDCFF' },
  coin: { fontSize: 11, fontWeight: '600' },
});
