import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { platformCheckinAction } from '../activity/builders';
import { PLATFORM_ACTIVITY_COLORS as COLORS } from '../activity/constants';
import { type PlatformActivityData, platformCheckinRule } from '../activity/records';
import type { PlatformActivity } from '../activity/use-platform-activity';
import { CheckinDays } from './checkin-days';
import { HeroCard } from './hero-card';
import { Activity, ActivityButton, Footnote, Notice, look } from './kit';

type CheckinSectionsProps = {
  state: PlatformActivity;
  data: PlatformActivityData;
  closure: string;
  onLottery: () => void;
};

export function CheckinSections({ state, data: { checkin, lottery }, closure, onLottery }: CheckinSectionsProps) {
  const { busy, refreshing, submitCheckin } = state;
  const { label, disabled } = platformCheckinAction(checkin, closure, busy);
  return (
    <>
      <HeroCard
        title="每日签到"
        text="签到可获得经验、积分和抽奖机会"
        emblem={
          <View aria-hidden style={styles.emblem}>
            <MaterialCommunityIcons name="calendar-check" size={52} color="#FFE58D" />
          </View>
        }
      />
      {platformCheckinRule(checkin) || checkin.checked_in ? (
        <CheckinDays status={checkin} />
      ) : (
        <Notice>
          <Text style={look.note}>签到奖励尚未配置，活动暂未开放</Text>
        </Notice>
      )}
      <ActivityButton label={label} disabled={disabled || refreshing} busy={busy} onPress={submitCheckin} />
      <View style={styles.pair}>
        <Activity.Card style={[styles.tile, styles.total]}>
          <MaterialCommunityIcons name="fire" size={28} color="#FF9A3D" />
          <View style={look.fill}>
            <Text style={look.muted}>累计签到</Text>
            <Text style={look.strong}>{`${checkin.cumulative_days} 天`}</Text>
          </View>
        </Activity.Card>
        <Press
          accessibilityLabel={`签到抽奖，今日剩余${lottery.quota}次`}
          disabled={busy}
          style={styles.entry}
          onPress={onLottery}
        >
          <Activity.Card style={[styles.tile, styles.filling]}>
            <MaterialCommunityIcons name="gift" size={26} color={COLORS.purple} />
            <View style={look.fill}>
              <Text style={look.strong}>签到抽奖</Text>
              <Text style={[look.muted, lottery.quota > 0 && styles.inviting]}>{`今日剩余 ${lottery.quota} 次`}</Text>
            </View>
            <MaterialCommunityIcons name="chevron-right" size={20} color={COLORS.muted} style={styles.arrow} />
          </Activity.Card>
        </Press>
      </View>
      <Footnote
        text="北京时间每日签到一次，奖励自动到账"
        smallPrint={
          'applicable_rule' in checkin
            ? '七日奖励按本轮签到规则展示，今日以实际到账为准'
            : '七日奖励为当前配置预览，奖励以实际签到到账为准'
        }
      />
    </>
  );
}

const styles = StyleSheet.create({
  emblem: {
    padding: 12,
    borderRadius: 24,
    backgroundColor: 'rgba(255,255,255,0.18)',
    transform: [{ rotate: '8deg' }],
  },
  pair: { flexDirection: 'row', gap: 10 },
  tile: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12 },
  total: { flex: 2 },
  filling: { flexGrow: 1 },
  entry: { flex: 3 },
  arrow: { marginHorizontal: -7 },
  inviting: { color: COLORS.purple, fontWeight: '600' },
});
