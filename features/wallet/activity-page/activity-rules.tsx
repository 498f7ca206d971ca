import { ScrollView, StyleSheet } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { PLATFORM_ACTIVITY_COLORS as COLORS, PLATFORM_ACTIVITY_LAYOUT } from '../activity/constants';
import { platformActivityTime } from '../activity/coupons';
import { type PlatformActivityData, type PlatformActivityInfo, platformCheckinRule } from '../activity/records';
import { Activity, ActivityButton, ActivityOverlay, CloseButton, look } from './kit';

const RULES = [
  '1. 北京时间每天最多签到一次，次日 00:00 可再次签到。',
  '2. 连续签到七天为一轮，第七天后进入新一轮；中断后从第一天重新开始，累计签到天数保留。',
  '3. 奖励自动到账，无需再次领取。每天的经验、积分和抽奖机会以页面显示及实际到账为准。',
  '4. 每次抽奖消耗 1 次机会。抽奖次数仅限产生它的北京时间当天使用，次日不结转。',
  '5. 奖励由服务端确定并自动发放；谢谢参与也会消耗一次机会。轮盘扇区面积不代表中奖概率。',
  '6. 网络异常时请确认上次抽奖结果，同一请求不会重复消耗机会。',
];

const MILESTONE_RULE =
  '7. 连续签到抵用券按页面显示天数重复达标自动到账，与七天奖励独立计算；中断后连续天数重新累计，连续期间沿用开始时的抵用券规则。';

const COUPON_RULES = [
  '赛事报名抵用券可通过连续签到达标或抽奖获得，到账后 15 天有效。券仅本人持有、不可转赠；个人报名或团体参赛成员各自最多使用一张本人有效券，仅抵本人报名费，不折现、不找零。',
  '使用门槛以每张券标注为准：有门槛的券须本人报名费达到指定钻石数才可使用；标注“无门槛”的券不设最低报名费。团队报名时按各成员本人的报名费判断门槛。',
];

function timeSpan({ start_at, end_at }: PlatformActivityInfo): string {
  const start = start_at ? platformActivityTime(start_at) : '不限开始时间';
  const end = end_at ? ` 至 ${platformActivityTime(end_at)}` : '，未设置结束时间';
  return `活动时间：${start}${end}（北京时间）`;
}

type ActivityRulesProps = { visible: boolean; data: PlatformActivityData | null; bottom: number; onClose: () => void };

export function ActivityRules({ visible, data, bottom, onClose }: ActivityRulesProps) {
  const checkin = data?.checkin;
  const ruleText = checkin && platformCheckinRule(checkin)?.rule_text;
  const paragraphs = [...RULES, ...(checkin?.coupon_milestones.length ? [MILESTONE_RULE] : []), ...COUPON_RULES];
  return (
    <ActivityOverlay
      label="活动规则"
      visible={visible}
      veilLabel="关闭规则"
      panelStyle={[styles.panel, { paddingBottom: Math.max(bottom, 20) }]}
      onClose={onClose}
    >
      <Text accessibilityRole="header" style={look.title}>
        活动规则
      </Text>
      <CloseButton label="关闭规则面板" onPress={onClose} />
      <ScrollView contentContainerStyle={styles.column}>
        {checkin && <Text style={[styles.paragraph, styles.time]}>{timeSpan(checkin.activity)}</Text>}
        {paragraphs.map((paragraph) => (
          <Text key={paragraph} style={styles.paragraph}>
            {paragraph}
          </Text>
        ))}
        {!!ruleText && (
          <>
            <Activity.Heading text="活动说明" />
            <Text selectable style={styles.paragraph}>
              {ruleText}
            </Text>
          </>
        )}
        {!data && <Text style={look.note}>活动配置暂未加载，请返回页面重试。</Text>}
      </ScrollView>
      <ActivityButton label="知道了" onPress={onClose} />
    </ActivityOverlay>
  );
}

const styles = StyleSheet.create({
  panel: { maxWidth: PLATFORM_ACTIVITY_LAYOUT.maxWidth, borderTopLeftRadius: 26, borderTopRightRadius: 26 },
  column: { gap: 10 },
  paragraph: { ...TEXT.body, color: COLORS.text },
  time: { padding: 12, borderRadius: 14, color: COLORS.purple, fontSize: 13, backgroundColor: COLORS.lavender },
});
