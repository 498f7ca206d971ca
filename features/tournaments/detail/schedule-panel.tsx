import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Load } from '@/core/loading/loader';
import { hasMore } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { FittedText } from '@/ui/fitted-text';
import { Light } from '@/ui/kits';
import { LoadMore } from '@/ui/list/load-more';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { readDictLabel } from '../dictionary';
import { MatchScore } from '../pieces/match-score';
import type { TournamentDictEntry, TournamentSchedule } from '../records';
import { formatScheduleDateTime, getScheduleScoreText } from '../schedule';
import { formatScheduleDateParts } from './dates';
import { SectionTitle, StateBox } from './panel';
import type { Tournament } from './tournament';

type Shared = { scheduleStatusDicts: TournamentDictEntry[]; onPress: (match: TournamentSchedule) => void };

type SchedulePanelProps = Shared & {
  load: Extract<Load<Tournament>, { is: 'ready' }>;
  onMore: () => void;
};

export function SchedulePanel({ load, onMore, ...shared }: SchedulePanelProps) {
  const { matches } = load.data;
  const keys = keysOf(matches.rows, (match) => match.s_id);
  return (
    <Light.Card>
      <SectionTitle icon="calendar-outline" title="赛程安排" subtitle="具体赛程以官方公告为准" />
      {matches.rows.map((match, index) => (
        <ScheduleRow key={keys[index]} item={match} {...shared} />
      ))}
      {matches.rows.length === 0 ? (
        <StateBox message="暂无赛程安排" />
      ) : hasMore(matches) ? (
        <LoadMore load={load} label="查看更多赛程" busyLabel="加载中" onMore={onMore} />
      ) : (
        <Text style={styles.end}>暂无更多数据</Text>
      )}
    </Light.Card>
  );
}

const ScheduleRow = memo(function ScheduleRow({
  item,
  scheduleStatusDicts,
  onPress,
}: Shared & { item: TournamentSchedule }) {
  const a = item.participants.a.name;
  const b = item.participants.b.name;
  const [title, ...rest] = [item.round_name, item.context.category.category_name].filter(Boolean);
  const status = readDictLabel(scheduleStatusDicts, item.schedule_status);
  const score = getScheduleScoreText(item);

  return (
    <Press
      accessibilityLabel={`查看对战：${a} 对 ${b}`}
      description={[formatScheduleDateTime(item.start_time), status, score].filter(Boolean).join('，')}
      style={styles.row}
      onPress={() => onPress(item)}
    >
      <TimeBox time={item.start_time} />
      <View style={styles.match}>
        <View style={styles.header}>
          <Text numberOfLines={1} style={styles.title}>
            {title}
            <Text style={styles.titleRest}>{rest.map((part) => ` · ${part}`)}</Text>
          </Text>
          {!!status && <Text style={styles.status}>{status}</Text>}
        </View>
        <View style={styles.sides}>
          <FittedText minimumFontScale={0.75} style={styles.side}>
            {a}
          </FittedText>
          <MatchScore text={score} size={14} style={styles.score} />
          <FittedText minimumFontScale={0.75} style={[styles.side, styles.sideB]}>
            {b}
          </FittedText>
        </View>
      </View>
    </Press>
  );
});

function TimeBox({ time }: { time: TournamentSchedule['start_time'] }) {
  const parts = formatScheduleDateParts(time);
  return (
    <View style={styles.time}>
      <Text style={styles.date}>{parts?.dateText ?? '时间待定'}</Text>
      {parts && (
        <Text style={styles.clock}>
          {parts.weekdayText} {parts.timeText}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 72,
    flexDirection: 'row',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: TournamentColors.line,
    borderRadius: 14,
    backgroundColor: TournamentColors.surface,
  },
  time: {
    width: 84,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    backgroundColor: TournamentColors.accentSoft,
  },
  date: { ...TEXT.label, color: TournamentColors.accentStrong, fontWeight: '800' },
  clock: { ...TEXT.note, color: TournamentColors.accentStrong },
  match: {
    flex: 1,
    minWidth: 0,
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 10,
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { ...TEXT.note, flex: 1, color: TournamentColors.text, fontWeight: '700' },
  titleRest: { color: TournamentColors.textMuted, fontWeight: '400' },
  status: {
    ...TEXT.caption,
    paddingHorizontal: 7,
    overflow: 'hidden',
    borderRadius: 9,
    backgroundColor: TournamentColors.surfaceMuted,
    color: TournamentColors.textMuted,
  },
  sides: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  side: { ...TEXT.body, flex: 1, color: TournamentColors.text },
  sideB: { textAlign: 'right' },
  score: { color: TournamentColors.accentStrong },
  end: {
    ...TEXT.note,
    paddingVertical: 6,
    color: TournamentColors.textMuted,
    textAlign: 'center',
  },
});
