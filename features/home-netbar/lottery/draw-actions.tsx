/*
 * Shows one of three cards for the next step of a draw, chosen from the lottery's store: a pending
 * request, a confirmation, or the offer to draw. The offer calls `askToDraw`, and both the
 * confirmation and the retry call `draw`, so nothing here sends a request itself. Above the card,
 * a status line follows the frames of the highlight. The only local state is whether the rules are
 * open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { runningStep } from '@/core/loading/loader';
import { useStore } from '@/core/store';
import { Home } from '@/ui/kits';
import { AppNotice } from '@/ui/overlay/notice';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { canOfferNetbarDraw, netbarDrawCost } from '../lottery-rules';
import type { NetbarLotteryPool, NetbarPoints } from '../records';
import { LOTTERY_COLORS, netbarLotteryStyles as look } from '../venue-look';
import type { Lottery } from './lottery';

type DrawActionsProps = {
  lottery: Lottery;
  pool: NetbarLotteryPool | null;
  points: NetbarPoints | null;
  isDetail: boolean;
};

/** Below the prizes: how the draw stands, and the next step of it. */
export function DrawActions(props: DrawActionsProps) {
  const { lottery } = props;
  // A pending request comes before a confirmation, so no new draw can be confirmed while an
  // earlier one is unresolved. When busy, a `drawnPool` tells a draw in progress from a question
  // about the last one; when not busy, the player may retry.
  const { isBusy, pending, confirming, drawnPool } = useStore(lottery.state);
  return (
    <View style={styles.area}>
      <MotionStatus frames={lottery.frame} />
      {pending ? (
        <PendingDraw is={!isBusy ? 'idle' : drawnPool ? 'drawing' : 'asking'} onRetry={lottery.draw} />
      ) : confirming ? (
        <Confirmation pool={confirming} isBusy={isBusy} onConfirm={lottery.draw} onCancel={lottery.cancelDraw} />
      ) : (
        <Offer {...props} />
      )}
    </View>
  );
}

/**
 * The first two phases share a text, so a screen reader has nothing new to announce when the
 * highlight slows down.
 */
const PHASES = { drawing: '抽奖中…', slowing: '抽奖中…', waiting: '正在确认抽奖结果…', settled: '抽奖结果已确认' };

/**
 * Reads the frames itself, so that a step of the highlight redraws this line and not the buttons
 * below.
 */
function MotionStatus({ frames }: { frames: Lottery['frame'] }) {
  const frame = useStore(frames);
  if (!frame) return null;
  return (
    <Text testID="netbar-draw-motion" aria-live="polite" style={styles.status}>
      {PHASES[frame.phase]}
    </Text>
  );
}

const PENDING = {
  drawing: { note: '本次抽奖正在处理，请稍候。', label: '抽奖处理中…' },
  asking: { note: '正在确认上次抽奖结果…', label: '正在确认结果…' },
  idle: { note: '上次抽奖结果待确认。重试使用原请求号，不重复扣积分。', label: '重试原抽奖请求' },
};

function PendingDraw({ is, onRetry }: { is: keyof typeof PENDING; onRetry: () => void }) {
  return (
    <Home.Card>
      <Text style={look.note}>{PENDING[is].note}</Text>
      <Home.Button label={PENDING[is].label} disabled={is !== 'idle'} onPress={onRetry} />
    </Home.Card>
  );
}

type ConfirmationProps = { pool: NetbarLotteryPool; isBusy: boolean; onConfirm: () => void; onCancel: () => void };

/**
 * The pool is the one held in `confirming`, not the page's `pool`, so the cost in the question
 * belongs to what is being confirmed. `thanks_bp` counts hundredths of a percent: 4550 reads
 * 45.5%.
 */
function Confirmation({ pool, isBusy, onConfirm, onCancel }: ConfirmationProps) {
  return (
    <Home.Card>
      <Text style={look.label}>{`确认消耗${netbarDrawCost(pool)}积分抽奖？`}</Text>
      <Text style={look.note}>
        {`谢谢参与${pool.thanks_bp / 100}%，也会正常扣积分；不保证中奖。奖池变化时本次请求会拒绝，请重新确认。`}
      </Text>
      <View style={look.row}>
        <Home.Button label="确认抽奖" disabled={isBusy} style={look.grow} onPress={onConfirm} />
        <Home.Button look="soft" label="取消" disabled={isBusy} style={styles.side} onPress={onCancel} />
      </View>
    </Home.Card>
  );
}

function Offer({ lottery, pool, points, isDetail }: DrawActionsProps) {
  const { isBusy, isRestored } = useStore(lottery.state);
  // Ends as null when the pool or the points are missing, which `!canDraw` treats like false.
  // Until `isRestored` is set the button stays shut, even if the balance would do.
  const canDraw = !isBusy && isRestored && pool && points && canOfferNetbarDraw(pool, points);
  const label = isBusy ? '处理中…' : isDetail ? '立即抽奖' : '查看并确认抽奖';
  return (
    <View style={look.row}>
      <Home.Button
        label={label}
        hint={isDetail && pool ? `每次消耗 ${netbarDrawCost(pool)} 积分` : undefined}
        disabled={!canDraw}
        style={look.grow}
        onPress={lottery.askToDraw}
      />
      {isDetail && <Rules lottery={lottery} pool={pool} />}
    </View>
  );
}

function Rules({ lottery, pool }: Pick<DrawActionsProps, 'lottery' | 'pool'>) {
  // Loading blocks the rules only while there is no pool to describe. During a reload the old
  // pool's rules can still be opened, and once loading has ended without a pool the notice says
  // that none are set.
  const isLoading = runningStep(useStore(lottery.loader)) !== undefined;
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <Home.Button
        look="soft"
        label="抽奖规则"
        disabled={!pool && isLoading}
        style={styles.side}
        onPress={() => setOpen(true)}
      />
      <AppNotice
        visible={isOpen}
        variant="light"
        title="抽奖规则"
        message={
          pool
            ? `每次抽奖消耗${netbarDrawCost(pool)}积分，中奖后${pool.prize_validity_days}天内有效。谢谢参与概率${pool.thanks_bp / 100}%`
            : '抽奖规则暂未配置'
        }
        onClose={close}
      />
    </>
  );
}

const styles = StyleSheet.create({
  // As high as the confirmation: at the end of a page its buttons would otherwise open out of sight.
  area: { minHeight: 154, gap: 10 },
  status: {
    ...TEXT.small,
    padding: 8,
    borderRadius: 12,
    backgroundColor: LOTTERY_COLORS.wash,
    color: Home.skin.onSoft,
    fontWeight: '700',
    textAlign: 'center',
  },
  side: { minWidth: 92 },
});
