import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { type CheckinDay, buildCheckinDays, platformRewardLines } from '../activity/builders';
import { CHECKIN_CYCLE_DAYS, PLATFORM_ACTIVITY_COLORS as COLORS } from '../activity/constants';
import type { PlatformCheckinStatus } from '../activity/records';
import { Activity, ActivityButton, ActivityOverlay, CloseButton, look } from './kit';

const TEXTS = {
  done: { state: '已签到', panel: '已完成签到' },
  today: { state: '今天', panel: '今日签到奖励' },
  upcoming: { state: '待签到', panel: '连续签到奖励预览' },
};

const REWARD_GLYPHS = ['star-circle', 'trophy-outline', 'ticket-confirmation-outline'] as const;
const MARKER = 34;

/** The seven days of the current round. A day opens a panel with what it gives. */
export function CheckinDays({ status }: { status: PlatformCheckinStatus }) {
  const [openDay, setOpenDay] = useState<number>();
  const { progress, days } = buildCheckinDays(status);
  const chosen = days.find(({ day }) => day === openDay);
  const close = () => setOpenDay(undefined);
  const marginBottom = useSafeAreaInsets().bottom + 20;

  return (
    <Activity.Card title={`本轮已签到 ${progress}/${CHECKIN_CYCLE_DAYS} 天`} note="七天一轮" style={styles.card}>
      <View style={styles.timeline}>
        <View style={styles.line} />
        {days.map((item) => (
          <Day key={item.day} item={item} onPress={() => setOpenDay(item.day)} />
        ))}
      </View>
      <Press
        accessibilityLabel="查看今日签到奖励"
        style={[look.row, styles.strip]}
        onPress={() => setOpenDay(days.find(({ isToday }) => isToday)?.day ?? 1)}
      >
        <MaterialCommunityIcons name="gift-outline" size={20} color={COLORS.purple} />
        <Text style={[look.fill, styles.link]}>查看每日奖励</Text>
        <MaterialCommunityIcons name="chevron-right" size={20} color={COLORS.purple} />
      </Press>
      <ActivityOverlay
        label="每日奖励"
        visible={!!chosen}
        veilLabel="关闭每日奖励"
        panelStyle={[styles.panel, { marginBottom }]}
        onClose={close}
      >
        {chosen && <DayRewards item={chosen} onClose={close} />}
      </ActivityOverlay>
    </Activity.Card>
  );
}

function Day({ item: { day, state, isToday }, onPress }: { item: CheckinDay; onPress: () => void }) {
  const isDue = state === 'today';
  return (
    <Press
      accessibilityLabel={`查看第${day}天奖励，${TEXTS[state].state}`}
      aria-selected={isToday}
      style={styles.day}
      onPress={onPress}
    >
      <View style={[styles.marker, styles[state]]}>
        {state === 'done' ? (
          <MaterialCommunityIcons name="check" size={20} color={COLORS.surface} />
        ) : (
          <Text style={[styles.number, isDue && styles.gold]}>{day}</Text>
        )}
      </View>
      <Text style={[styles.name, isToday && styles.gold]}>{`${day}日`}</Text>
      <Text style={[styles.state, isDue && styles.gold]}>{TEXTS[state].state}</Text>
    </Press>
  );
}

function DayRewards({ item: { day, state, exp, score, quota }, onClose }: { item: CheckinDay; onClose: () => void }) {
  return (
    <>
      <View>
        <Text accessibilityRole="header" style={look.title}>{`第${day}天奖励`}</Text>
        <Text style={look.muted}>{TEXTS[state].panel}</Text>
      </View>
      <CloseButton label="关闭" onPress={onClose} />
      <View style={styles.rewards}>
        {platformRewardLines(exp, score, quota).map((line, index) => (
          <View key={line} style={[look.row, styles.strip]}>
            <MaterialCommunityIcons name={REWARD_GLYPHS[index]} size={24} color={COLORS.purple} />
            <Text style={[look.fill, look.strong]}>{line}</Text>
          </View>
        ))}
      </View>
      <Text style={look.note}>{state === 'done' ? '奖励已自动到账' : '签到后自动发放，以实际到账为准'}</Text>
      <ActivityButton label="知道了" onPress={onClose} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: 16 },
  timeline: { flexDirection: 'row', marginHorizontal: -6 },
  line: {
    position: 'absolute',
    top: MARKER / 2 - 1,
    left: '7%',
    right: '7%',
    height: 2,
    backgroundColor: COLORS.border,
  },
  day: { flex: 1, alignItems: 'center' },
  marker: {
    width: MARKER,
    height: MARKER,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: MARKER / 2,
  },
  done: { borderColor: COLORS.purple, backgroundColor: COLORS.purple },
  today: { borderColor: COLORS.gold, backgroundColor: COLORS.goldLight, boxShadow: '0 0 10px rgba(255, 191, 53, 0.6)' },
  upcoming: { borderColor: COLORS.border, backgroundColor: COLORS.surface },
  number: { ...TEXT.body, color: COLORS.muted, fontWeight: '700' },
  name: { ...TEXT.note, marginTop: 6, color: COLORS.text, fontWeight: '600' },
  state: { ...TEXT.tiny, color: COLORS.muted },
  gold: { color: COLORS.goldText },
  strip: { minHeight: 46, paddingHorizontal: 14, borderRadius: 14, backgroundColor: COLORS.lavender },
  link: { ...TEXT.body, color: COLORS.purple, fontWeight: '600' },
  panel: { width: '92%', maxWidth: 380, borderRadius: 26 },
  rewards: { gap: 8 },
});
