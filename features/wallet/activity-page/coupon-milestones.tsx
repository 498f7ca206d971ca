import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { Href } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { CouponIcon } from '@/ui/controls/coupon-icon';
import { FittedText } from '@/ui/fitted-text';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { type CouponMilestoneProgress, buildCouponMilestoneSections } from '../activity/builders';
import { PLATFORM_ACTIVITY_COLORS as COLORS, PLATFORM_ACTIVITY_ROUTES } from '../activity/constants';
import { platformCouponThreshold } from '../activity/coupons';
import type { CouponMilestone, PlatformCheckinStatus } from '../activity/records';
import { Activity, look } from './kit';

type CouponMilestonesProps = { status: PlatformCheckinStatus; showDailyCheckinLink: boolean };

export function CouponMilestones({ status, showDailyCheckinLink }: CouponMilestonesProps) {
  const { current, upcoming } = buildCouponMilestoneSections(status);
  const pending = status.coupon_reward_pending;
  return (
    <View style={styles.section}>
      <View style={look.row}>
        <View style={look.fill}>
          <Activity.Heading text="连续签到必得券" />
        </View>
        <Link label="我的优惠券" href="/me/coupons" />
      </View>
      {pending && (
        <Text accessibilityRole="alert" style={[look.note, styles.due]}>
          已达标，前往每日签到领取抵用券
        </Text>
      )}
      {current.length === 0 && (
        <Text style={look.note}>{upcoming.length > 0 ? '本段暂无券奖励' : '暂未配置抵用券奖励'}</Text>
      )}
      {current.map((item) => (
        <CouponMilestoneCard key={item.id} item={item} pending={pending} />
      ))}
      {upcoming.map((item) => (
        <CouponMilestoneCard key={item.id} item={item} upcoming />
      ))}
      {showDailyCheckinLink && <Link label="查看每日签到" href={PLATFORM_ACTIVITY_ROUTES.checkin} />}
    </View>
  );
}

function Link({ label, href }: { label: string; href: Href }) {
  return (
    <Press accessibilityLabel={label} style={styles.link} onPress={() => openRoute(href)}>
      <Text style={styles.linkText}>{label}</Text>
      <MaterialCommunityIcons name="chevron-right" size={18} color={COLORS.purple} />
    </Press>
  );
}

type CardProps =
  | { item: CouponMilestoneProgress; upcoming?: false; pending: boolean }
  | { item: CouponMilestone; upcoming: true };

function CouponMilestoneCard(props: CardProps) {
  const [isExpanded, setExpanded] = useState(false);
  const { item, upcoming } = props;
  const threshold = platformCouponThreshold(item.meet_price);
  const notes = [
    ...(upcoming ? ['下一段连续签到开始时采用，本段仍按原规则发放；继续签到不会丢失本段进度。'] : []),
    '连续签到达标必得，无需抽奖；断签后重新计算。',
    `每连续签到 ${item.required_streak_days} 天得 1 张，可重复获得。`,
    `${threshold} · 到账后 15 天有效。`,
    '仅限本人赛事报名，每次最多使用 1 张；团体赛仅抵本人报名费。',
  ];

  return (
    <Activity.Card style={styles.card}>
      <View style={styles.ticket}>
        <View style={styles.value}>
          <FittedText maxFontSizeMultiplier={1} style={styles.amount}>
            {item.discount_diamonds}
          </FittedText>
          <Text style={styles.unit}>钻石</Text>
          <Text style={styles.threshold}>{threshold}</Text>
        </View>
        <View style={[look.fill, styles.body]}>
          <View style={look.row}>
            <CouponIcon scene="tournament_registration" size={24} />
            <Text style={styles.phase}>{upcoming ? '下段生效' : '本段适用'}</Text>
          </View>
          <Text numberOfLines={2} style={look.strong}>
            {item.coupon_title}
          </Text>
          <Text style={look.muted}>{`每连续 ${item.required_streak_days} 天得 1 张`}</Text>
          {!props.upcoming && <Progress item={props.item} pending={props.pending} />}
        </View>
      </View>
      <Press
        accessibilityLabel={`${isExpanded ? '收起' : '展开'}${item.coupon_title}使用说明`}
        aria-expanded={isExpanded}
        style={styles.toggle}
        onPress={() => setExpanded(!isExpanded)}
      >
        <Text style={[look.fill, look.muted]}>{upcoming ? '已发布奖励预告' : '赛事报名专用'}</Text>
        <Text style={look.muted}>使用说明</Text>
        <MaterialCommunityIcons name={isExpanded ? 'chevron-up' : 'chevron-down'} size={18} color={COLORS.muted} />
      </Press>
      {isExpanded && (
        <View style={styles.notes}>
          {notes.map((note) => (
            <Text key={note} style={look.muted}>
              {note}
            </Text>
          ))}
        </View>
      )}
    </Activity.Card>
  );
}

function Progress({ item, pending }: { item: CouponMilestoneProgress; pending: boolean }) {
  const { progress, remaining, reachedToday, required_streak_days: needed } = item;
  const reached = pending ? '已达标，待领取' : '本次已达标';
  return (
    <>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={`连续签到进度${progress}/${needed}天`}
        style={styles.track}
      >
        <View style={[styles.bar, { width: `${(progress / needed) * 100}%` }]} />
      </View>
      <Text style={styles.phase}>{reachedToday ? reached : `${progress}/${needed} 天 · 还差 ${remaining} 天`}</Text>
    </>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
  link: { minHeight: 40, flexDirection: 'row', alignItems: 'center', alignSelf: 'center' },
  linkText: { ...TEXT.small, color: COLORS.purple, fontWeight: '600' },
  due: { padding: 10, borderRadius: 12, color: COLORS.goldText, backgroundColor: COLORS.goldLight },
  card: { gap: 0, overflow: 'hidden', padding: 0 },
  ticket: { flexDirection: 'row' },
  value: { width: 104, alignItems: 'center', justifyContent: 'center', padding: 8, backgroundColor: COLORS.goldLight },
  amount: { color: COLORS.goldText, fontSize: 34, lineHeight: 40, fontWeight: '800' },
  unit: { ...TEXT.small, color: COLORS.goldText, fontWeight: '600' },
  threshold: { ...TEXT.caption, maxWidth: 70, marginTop: 6, color: COLORS.goldText, textAlign: 'center' },
  body: { gap: 3, padding: 14 },
  phase: { ...TEXT.note, color: COLORS.purple, fontWeight: '600' },
  track: { height: 6, marginTop: 5, marginBottom: 2, borderRadius: 3, backgroundColor: COLORS.lavender },
  bar: { height: 6, borderRadius: 3, backgroundColor: COLORS.purpleLight },
  toggle: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 14,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: COLORS.border,
  },
  notes: { gap: 4, paddingHorizontal: 14, paddingBottom: 14 },
});
