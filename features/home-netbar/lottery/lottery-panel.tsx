/*
 * Puts together the whole panel for a venue's check-in and lottery, or just the list of draw
 * records. `useLottery` supplies one `lottery` object, and each part subscribes to the stores in
 * it that it needs: `loader` for loaded data, `state` for the draw, `checkins` for a running
 * check-in, and `frame` for the highlight. Presses go back through that object's methods. Opening
 * the records is left to the caller through `onOpenRecords`.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import { runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useStore } from '@/core/store';
import { Home } from '@/ui/kits';
import { FailureNotice } from '@/ui/list/failure-notice';
import { LoadMore } from '@/ui/list/load-more';
import { showAppToast } from '@/ui/overlay/toast';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { PanelHeading } from '../panel-pieces';
import type { NetbarRecordsMode } from '../records';
import { netbarLotteryStyles as look } from '../venue-look';
import { CheckinCard } from './checkin-card';
import { DrawActions } from './draw-actions';
import { type Lottery, PARTLY_LOADED, UNREADABLE } from './lottery';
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
  const { isBusy } = useStore(lottery.state);
  // Records take precedence: with `recordsOnly` set, "detail" has no effect and the heading with
  // its refresh button stays.
  const isDetail = presentation === 'detail' && !recordsOnly;
  const isWinnings = recordsMode === 'winnings';

  // The key changes with the account or the venue and mounts everything below anew, so an open
  // notice or a selected day is not carried over to another venue.
  return (
    <View key={`${accountKey} ${venueId}`} style={look.section}>
      {!isDetail && (
        <PanelHeading title={!recordsOnly ? '本网吧签到抽奖' : isWinnings ? '我的奖品' : '全部抽奖记录'}>
          <Home.Button look="word" label="刷新" disabled={isBusy} onPress={lottery.retry} />
        </PanelHeading>
      )}
      <Failure lottery={lottery} />
      {recordsOnly ? (
        <Records lottery={lottery} isWinnings={isWinnings} />
      ) : (
        <CheckinAndDraw lottery={lottery} venueId={venueId} isDetail={isDetail} onOpenRecords={onOpenRecords} />
      )}
    </View>
  );
}

/** Of the stored draw, or of the last load. Each stays until that has been read again. */
function Failure({ lottery }: { lottery: Lottery }) {
  const load = useStore(lottery.loader);
  const { unreadable, isBusy } = useStore(lottery.state);
  // Looks only at a load that is ready and at rest, so the message goes away as soon as a reload
  // starts. `data.failure` sits beside data that did arrive, which is why the rest of the panel
  // can stay on show.
  const failure = load.is === 'ready' && !load.running ? load.data.failure : undefined;
  // The stored draw's text wins when both have failed. One retry serves for either.
  const text = unreadable || (failure ? errorText(failure, PARTLY_LOADED) : '');
  return text ? <FailureNotice text={text} disabled={isBusy} onRetry={lottery.retry} /> : null;
}

function Records({ lottery, isWinnings }: { lottery: Lottery; isWinnings: boolean }) {
  const load = useStore(lottery.loader);
  if (load.is === 'loading') return <PageState is="loading" kit={Home} />;
  // Draws nothing if there are no records to show; `Failure`, above the list, is where a message
  // would stand.
  if (load.is !== 'ready' || !load.data.records) return null;
  const { items, total } = load.data.records;
  // Decided by the items alone, whatever `total` says. Further down, 20 items of 35 bring the
  // button for more, and 35 of 35 do not.
  if (items.length === 0) {
    return <PageState is="empty" kit={Home} icon="gift-outline" text={`暂无${isWinnings ? '中奖奖品' : '抽奖'}记录`} />;
  }
  const keys = keysOf(items, ({ draw_id }) => draw_id);
  return (
    <>
      {items.map((record, index) => (
        <RecordCard key={keys[index]} record={record} />
      ))}
      {items.length < total && (
        <LoadMore kit={Home} load={load} label="加载更多记录" failed={PARTLY_LOADED} onMore={lottery.loadMoreRecords} />
      )}
    </>
  );
}

type CheckinAndDrawProps = { lottery: Lottery; venueId: number | null; isDetail: boolean; onOpenRecords?: OpenRecords };

function CheckinAndDraw({ lottery, venueId, isDetail, onOpenRecords }: CheckinAndDrawProps) {
  const load = useStore(lottery.loader);
  const { isBusy, drawnPool, result } = useStore(lottery.state);
  // Kept apart from `isBusy`: this makes the check-in button look busy, while `isBusy` blocks
  // buttons all over the panel.
  const isCheckingIn = useStore(lottery.checkins).running !== null;
  // Both are null until the load is ready, and either may still be null after that. The check-in
  // card needs the two together, while the prizes need only a pool.
  const { pool, points } = load.is === 'ready' ? load.data : { pool: null, points: null };
  const isLoading = runningStep(load) !== undefined;
  // While a draw has a pool of its own, the grid shows that one, so a reload can't change the
  // prizes under the highlight. The check-in card and the draw buttons keep to the loaded pool.
  const shownPool = drawnPool ?? pool;

  // Data already loaded stays up during a reload, with a small note over it. The loading page is
  // for when the pool or the points are missing, and the failure page for when nothing is running
  // either. `lottery.frame` is handed on unread, so a step of the highlight does not redraw this
  // whole part.
  return (
    <>
      {pool && points ? (
        <View>
          <CheckinCard {...{ venueId, pool, points, isDetail, isBusy, isCheckingIn }} onCheckIn={lottery.checkIn} />
          {isLoading && <Text style={[look.note, styles.reloading]}>{LOADING}</Text>}
        </View>
      ) : isLoading ? (
        <View style={styles.loading}>
          <PageState is="loading" kit={Home} text={LOADING} />
        </View>
      ) : (
        <PageState is="failed" kit={Home} text={UNREADABLE} actionLabel="重新读取" onActionPress={lottery.retry} />
      )}
      {isDetail && <LotteryHeading isBusy={isBusy} onOpenRecords={onOpenRecords} />}
      {shownPool && <PrizeGrid pool={shownPool} columns={isDetail ? 3 : 2} frames={lottery.frame} />}
      <DrawActions lottery={lottery} pool={pool} points={points} isDetail={isDetail} />
      <ResultDialog result={result} isBusy={isBusy} onClose={lottery.closeResult} onOpenRecords={onOpenRecords} />
    </>
  );
}

function LotteryHeading({ isBusy, onOpenRecords }: { isBusy: boolean; onOpenRecords?: OpenRecords }) {
  // The buttons are there even without a handler, and a press then brings an error toast instead
  // of doing nothing. `name` is used only in that message.
  function open(mode: NetbarRecordsMode, name: string) {
    if (onOpenRecords) onOpenRecords(mode);
    else showAppToast({ message: `暂时无法打开${name}，请稍后重试`, type: 'error' });
  }
  return (
    <>
      <PanelHeading title="幸运抽奖" note="本店积分抽奖 · 谢谢参与也扣积分">
        <Home.Button look="word" label="我的奖品" disabled={isBusy} onPress={() => open('winnings', '中奖记录')} />
        <Home.Button look="word" label="抽奖记录" disabled={isBusy} onPress={() => open('all', '抽奖记录')} />
      </PanelHeading>
      <LinearGradient
        colors={[HOME_COLORS.primary, HOME_COLORS.primaryEnd]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[look.heading, styles.band]}
      >
        <View style={look.grow}>
          <Text style={[look.label, styles.onBand]}>每次抽奖都有机会赢取</Text>
          <Text style={[look.note, styles.noteOnBand]}>电竞周边 · 网吧时长 · 精美礼品</Text>
        </View>
        <MaterialCommunityIcons name="gift" size={36} color="#FFD873" />
      </LinearGradient>
    </>
  );
}

/**
 * `band` is laid over `look.heading`, which brings the row and the spacing, and the two text
 * styles change nothing but the colour of the shared ones, to be readable on the gradient.
 */
const styles = StyleSheet.create({
  // In the card's free corner: a line of its own would push the page down after every check-in and draw.
  reloading: { position: 'absolute', top: 20, right: 14, fontSize: 10 },
  // As high as the check-in that comes, so that the prizes' heading stays in place.
  loading: { minHeight: 372, justifyContent: 'center' },
  band: { paddingHorizontal: 16, paddingVertical: 12, borderRadius: 16 },
  onBand: { color: '#FFFFFF' },
  noteOnBand: { color: '#F3EAFF' },
});
