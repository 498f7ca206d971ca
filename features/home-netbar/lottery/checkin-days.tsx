/*
 * Draws a round of check-in days as a row of circles, and opens a notice with the reward of the
 * day that is pressed. The marks come from the props alone: `today` is worked out from
 * `checkedToday` and `rewardTier`, and every `Day` compares its own number with it. The one piece
 * of state is the selected day, which a `Day` sets and closing the notice resets. Without reward
 * rules a line of text replaces the row.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppNotice } from '@/ui/overlay/notice';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { CHECKIN_DAYS, type NetbarPoints } from '../records';
import { LOTTERY_COLORS, netbarLotteryStyles as look } from '../venue-look';

type NetbarCheckinDaysProps = {
  /**
   * `memo` compares this by identity, so a copy made at every render would undo its effect.
   */
  rules: NetbarPoints['rules'];
  /** At this venue: a check-in elsewhere marks no day. */
  checkedToday: boolean;
  /**
   * The day of the round, counted from 1. It marks nothing unless `checkedToday` is set.
   */
  rewardTier: number;
};

/** The panel is drawn anew at every step of a draw; this, its largest part, need not be. */
export const NetbarCheckinDays = memo(function NetbarCheckinDays({
  rules,
  checkedToday,
  rewardTier,
}: NetbarCheckinDaysProps) {
  // 0 means that no day is open. Otherwise it is the day's number, one more than its index in
  // `rewards`.
  const [selected, setSelected] = useState(0);
  const { checkin_rewards: rewards, points_validity_days: validDays } = rules;
  // A tier such as 0 or 2.5 is no day of the round and leaves the row unmarked.
  const isDay = Number.isInteger(rewardTier) && rewardTier >= 1 && rewardTier <= CHECKIN_DAYS;
  // Checked in with tier 3, days 1 and 2 read 已签到 and day 3 reads 今天. Before the check-in it is 0,
  // and even the earlier days of the round stay unmarked.
  const today = checkedToday && isDay ? rewardTier : 0;
  const close = () => setSelected(0);

  // The notice also needs `rewards`, so it closes if a reload brings rules without them while a
  // day is selected.
  return (
    <View style={styles.strip}>
      <View style={styles.heading}>
        <Text style={look.title}>每日签到</Text>
        <Text style={look.note}>七天一轮</Text>
      </View>
      {rewards ? (
        <View>
          <View style={styles.days}>
            <View style={styles.line} />
            {rewards.map((_, index) => (
              <Day key={index} day={index + 1} today={today} selected={selected} onSelect={setSelected} />
            ))}
          </View>
          <Text style={[look.note, look.centred]}>点击日期查看奖励</Text>
        </View>
      ) : (
        <Text style={look.note}>签到奖励规则暂不可用，请稍后刷新</Text>
      )}
      <AppNotice
        visible={selected > 0 && rewards !== null}
        variant="light"
        icon="gift-outline"
        title={`第${selected}天签到奖励`}
        showCloseButton
        dismissOnBackdropPress
        onClose={close}
      >
        <Text style={styles.reward}>{`+${rewards?.[selected - 1]} 积分`}</Text>
        {[
          '仅限本网吧抽奖使用',
          Number.isSafeInteger(validDays) && validDays > 0
            ? `到账后 ${validDays} 天有效`
            : '积分有效期暂不可用，请稍后刷新',
          '连续签到第8天开启新一轮，断签从第1天计算',
          '当前规则预览，实际到账以签到结果为准',
        ].map((term) => (
          <Text key={term} style={[look.note, styles.term]}>
            {term}
          </Text>
        ))}
      </AppNotice>
    </View>
  );
});

type DayProps = { day: number; today: number; selected: number; onSelect: (day: number) => void };

function Day({ day, today, selected, onSelect }: DayProps) {
  const status = day === today ? '今天' : day < today ? '已签到' : '';
  // An empty status adds nothing to the spoken label, not even the comma.
  return (
    <Press
      accessibilityLabel={`查看第${day}天签到奖励${status && `，${status}`}`}
      aria-selected={day === selected}
      style={styles.day}
      onPress={() => onSelect(day)}
    >
      <View style={[styles.node, day <= today && styles.done, day === today && styles.today]}>
        {day <= today ? (
          <MaterialCommunityIcons name="check" size={16} color="#FFFFFF" />
        ) : (
          <Text style={styles.number}>{day}</Text>
        )}
      </View>
      <Text style={look.note}>{`${day}天`}</Text>
      <Text style={styles.status}>{status}</Text>
    </Press>
  );
}

/**
 * The connecting line hangs on this: 32 / 2 - 1 puts its top at 15, so its two points of height
 * run through the middle of the circles. Its 7% at either end is about half of one of seven
 * columns.
 */
const NODE = 32;

const styles = StyleSheet.create({
  strip: { gap: 12 },
  heading: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  days: { flexDirection: 'row' },
  line: {
    position: 'absolute',
    top: NODE / 2 - 1,
    left: '7%',
    right: '7%',
    height: 2,
    backgroundColor: LOTTERY_COLORS.line,
  },
  day: { flex: 1, alignItems: 'center' },
  node: {
    width: NODE,
    height: NODE,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 4,
    borderRadius: NODE / 2,
    backgroundColor: LOTTERY_COLORS.wash,
  },
  done: { backgroundColor: HOME_COLORS.primary },
  today: { borderWidth: 3, borderColor: '#FFC94F' },
  number: { ...TEXT.small, color: HOME_COLORS.primary, fontWeight: '700' },
  status: { ...TEXT.tiny, minHeight: 16, color: HOME_COLORS.primary },
  reward: {
    marginVertical: 10,
    color: HOME_COLORS.primary,
    fontSize: 28,
    lineHeight: 36,
    fontWeight: '800',
    textAlign: 'center',
  },
  term: { marginTop: 2, textAlign: 'center' },
});
