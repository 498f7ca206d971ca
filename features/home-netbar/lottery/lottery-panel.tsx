import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useStore } from '@/core/store';
import { SoftButton } from '@/ui/controls/soft-button';
import { FailureNotice } from '@/ui/list/failure-notice';
import { showAppToast } from '@/ui/overlay/toast';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { netbarLotteryStyles as look } from '../lottery-styles';
import { PanelButton } from '../panel-button';
import type { NetbarRecordsMode } from '../records';
import { CheckinCard } from './checkin-card';
import { DrawActions } from './draw-actions';
import { type Lottery, UNREADABLE } from './lottery';
import { PrizeGrid } from './prize-grid';
import { RecordCard } from './record-card';
import { ResultDialog } from './result-dialog';
import { useLottery } from './use-lottery';

const LOADING = '正在读取签到和抽奖信息…';

type OpenRecords = (mode: NetbarRecordsMode) => void;

type NetbarLotteryLiveProps = {
  /** Null for the records of all venues. */
  venueId: number | null;
  accountKey: string;
  recordsOnly?: boolean;
  /** Goes to the service as it is; anything but "winnings" is headed like "all". */
  recordsMode?: string;
  /** "detail" is that of the venue page. */
  presentation?: 'default' | 'detail';
  onOpenRecords?: OpenRecords;
};

/** A venue's check-in and lottery, or the player's records of it. It brings no padding and no scrolling. */
export function NetbarLotteryLive(props: NetbarLotteryLiveProps) {
  const { venueId, accountKey, recordsOnly = false, recordsMode = 'all', presentation, onOpenRecords } = props;
  const lottery = useLottery({ venueId, accountKey, recordsOnly, recordsMode });
  const { error, isBusy } = useStore(lottery.state);
  const isDetail = presentation === 'detail' && !recordsOnly;
  const isWinnings = recordsMode === 'winnings';

  return (
    <View key={`${accountKey} ${venueId}`} style={look.section}>
      {!isDetail && (
        <View style={look.heading}>
          <Text accessibilityRole="header" style={look.title}>
            {!recordsOnly ? '本网吧签到抽奖' : isWinnings ? '我的奖品' : '全部抽奖记录'}
          </Text>
          <PanelButton look="link" label="刷新" disabled={isBusy} onPress={lottery.retry} />
        </View>
      )}
      {!!error && <FailureNotice text={error} disabled={isBusy} onRetry={lottery.retry} />}
      {recordsOnly ? (
        <Records lottery={lottery} isWinnings={isWinnings} />
      ) : (
        <CheckinAndDraw lottery={lottery} venueId={venueId} isDetail={isDetail} onOpenRecords={onOpenRecords} />
      )}
    </View>
  );
}

function Records({ lottery, isWinnings }: { lottery: Lottery; isWinnings: boolean }) {
  const load = useStore(lottery.loader);
  if (load.is !== 'ready' || !load.data.records) return null;
  const { items, total } = load.data.records;
  if (items.length === 0) {
    return <PageState is="empty" icon="gift-outline" text={`暂无${isWinnings ? '中奖奖品' : '抽奖'}记录`} />;
  }
  const keys = keysOf(items, ({ draw_id }) => draw_id);
  return (
    <>
      {items.map((record, index) => (
        <RecordCard key={keys[index]} record={record} />
      ))}
      {items.length < total && (
        <SoftButton
          label="加载更多记录"
          isLoading={load.running === 'more'}
          disabled={load.running !== undefined}
          onPress={lottery.loadMoreRecords}
        />
      )}
    </>
  );
}

type CheckinAndDrawProps = { lottery: Lottery; venueId: number | null; isDetail: boolean; onOpenRecords?: OpenRecords };

function CheckinAndDraw({ lottery, venueId, isDetail, onOpenRecords }: CheckinAndDrawProps) {
  const load = useStore(lottery.loader);
  const { isBusy, drawnPool, result } = useStore(lottery.state);
  const { pool, points } = load.is === 'ready' ? load.data : { pool: null, points: null };
  const isLoading = runningStep(load) !== undefined;
  const shownPool = drawnPool ?? pool;

  return (
    <>
      {pool && points ? (
        <View>
          <CheckinCard {...{ venueId, pool, points, isDetail, isBusy }} onCheckIn={lottery.checkIn} />
          {isLoading && <Text style={[look.note, styles.reloading]}>{LOADING}</Text>}
        </View>
      ) : isLoading ? (
        <PageState is="loading" text={LOADING} />
      ) : (
        <PageState is="failed" text={UNREADABLE} actionLabel="重新读取" onActionPress={lottery.retry} />
      )}
      {isDetail && <LotteryHeading isBusy={isBusy} onOpenRecords={onOpenRecords} />}
      {shownPool && <PrizeGrid pool={shownPool} columns={isDetail ? 3 : 2} frames={lottery.frame} />}
      <DrawActions lottery={lottery} pool={pool} points={points} isDetail={isDetail} />
      <ResultDialog result={result} isBusy={isBusy} onClose={lottery.closeResult} onOpenRecords={onOpenRecords} />
    </>
  );
}

function LotteryHeading({ isBusy, onOpenRecords }: { isBusy: boolean; onOpenRecords?: OpenRecords }) {
  function open(mode: NetbarRecordsMode, name: string) {
    if (onOpenRecords) onOpenRecords(mode);
    else showAppToast({ message: `暂时无法打开${name}，请稍后重试`, type: 'error' });
  }
  return (
    <>
      <View style={look.heading}>
        <View style={styles.texts}>
          <Text style={look.title}>幸运抽奖</Text>
          <Text style={look.note}>本店积分抽奖 · 谢谢参与也扣积分</Text>
        </View>
        <PanelButton look="link" label="我的奖品" disabled={isBusy} onPress={() => open('winnings', '中奖记录')} />
        <PanelButton look="link" label="抽奖记录" disabled={isBusy} onPress={() => open('all', '抽奖记录')} />
      </View>
      <LinearGradient
        colors={[HOME_COLORS.primary, HOME_COLORS.primaryEnd]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[look.heading, styles.band]}
      >
        <View style={styles.texts}>
          <Text style={look.white}>每次抽奖都有机会赢取</Text>
          <Text style={[look.note, styles.onBand]}>电竞周边 · 网吧时长 · 精美礼品</Text>
        </View>
        <MaterialCommunityIcons name="gift" size={36} color="#FFD873" />
      </LinearGradient>
    </>
  );
}

const styles = StyleSheet.create({
  // In the card's free corner: a line of its own would push the page down after every check-in and draw.
  reloading: { position: 'absolute', top: 20, right: 14, fontSize: 10 },
  texts: { flex: 1 },
  band: { paddingHorizontal: 16, paddingVertical: 12, borderRadius: 16 },
  onBand: { color: '#F3EAFF' },
});
