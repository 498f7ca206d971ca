/*
 * Draws one venue's check-in: the strip of days, the button, and the balance with the batches that
 * will expire. The card keeps no state; everything comes in through props, and a press goes out
 * through `onCheckIn`. One value, `obstacle`, decides both what the button says and whether it can
 * be pressed.
 */
import { StyleSheet, View } from 'react-native';

import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { netbarDrawCost, netbarTime } from '../lottery-rules';
import type { NetbarLotteryPool, NetbarPoints } from '../records';
import { netbarLotteryStyles as look } from '../venue-look';
import { NetbarCheckinDays } from './checkin-days';

/**
 * With five batches, the first three get a line, in the order in which they arrive.
 */
const MOST_BATCHES = 3;

type CheckinCardProps = {
  venueId: number | null;
  pool: NetbarLotteryPool;
  points: NetbarPoints;
  isDetail: boolean;
  /**
   * Blocks the button and leaves its label alone; `isCheckingIn` is what makes it look busy.
   */
  isBusy: boolean;
  isCheckingIn: boolean;
  onCheckIn: () => void;
};

export function CheckinCard(props: CheckinCardProps) {
  const { venueId, pool, points, isDetail, isBusy, isCheckingIn, onCheckIn } = props;
  const { balance, rules, today_venue_id: todayAt } = points;
  // 0 stands for no check-in today, so it must not match a venue.
  const checkedToday = todayAt !== 0 && todayAt === venueId;
  // The first text that applies wins. The last test also holds for a check-in made here, so it has
  // to follow `checkedToday`. At venue 12, a `todayAt` of 12 gives 今日已签到 and 15 gives the text for
  // another venue; 0 leaves false, and the button is free.
  const obstacle =
    (pool.venue_status !== 'active' && '网吧当前不可签到') ||
    (checkedToday && '今日已签到') ||
    (todayAt !== 0 && '今日已在其他网吧签到');

  return (
    <Home.Card>
      <NetbarCheckinDays rules={rules} checkedToday={checkedToday} rewardTier={points.reward_tier} />
      <Home.Button
        label={obstacle || '立即签到'}
        busy={isCheckingIn}
        disabled={isBusy || !!obstacle}
        onPress={onCheckIn}
      />
      <View style={[look.wash, styles.points]}>
        {isDetail ? (
          <View style={look.heading}>
            <View>
              <Text style={look.note}>本店可用积分</Text>
              <Text style={styles.balance}>{balance}</Text>
            </View>
            <View style={styles.terms}>
              {rules.points_validity_days !== 0 && (
                <Text style={look.note}>{`积分 ${rules.points_validity_days} 天有效`}</Text>
              )}
              <Text style={look.note}>{`仅限本网吧使用 · 每抽 ${netbarDrawCost(pool)} 分`}</Text>
            </View>
          </View>
        ) : (
          <View style={look.heading}>
            <Text style={styles.balance}>{`${balance} 积分`}</Text>
            <Text style={look.note}>积分仅限本网吧使用</Text>
          </View>
        )}
        {points.batches.slice(0, MOST_BATCHES).map(({ remaining, expires_at }, index) => (
          <Text key={index} style={look.note}>{`${remaining}积分将于${netbarTime(expires_at)}到期`}</Text>
        ))}
      </View>
    </Home.Card>
  );
}

const styles = StyleSheet.create({
  points: { gap: 2 },
  balance: { color: HOME_COLORS.primary, fontSize: 28, lineHeight: 36, fontWeight: '800' },
  terms: { flexShrink: 1, alignItems: 'flex-end' },
});
