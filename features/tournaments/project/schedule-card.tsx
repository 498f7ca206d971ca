import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { lightCardStyles } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { MatchAvatar } from '../pieces/match-avatar';
import type { ScheduleSide, TournamentSchedule } from '../records';
import {
  SCHEDULE_STATUS,
  formatScheduleDateTime,
  getMatchLabel,
  getScheduleScoreFontSize,
  getScheduleScoreText,
  getScheduleStatusLabel,
  sideName,
} from '../schedule';

const SCORE_WIDTH = 70;
const SCORE_SIZE = 24;

type TournamentScheduleCardProps = { item: TournamentSchedule; onPress: () => void };

export function TournamentScheduleCard({ item, onPress }: TournamentScheduleCardProps) {
  const { a, b } = item.participants;
  const score = getScheduleScoreText(item);
  const isRunning = item.schedule_status === SCHEDULE_STATUS.running;

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={getMatchLabel(item)}
      style={({ pressed }) => [lightCardStyles.card, pressed && lightCardStyles.pressed]}
      onPress={onPress}
    >
      <View style={styles.row}>
        <Text numberOfLines={1} style={styles.place}>
          {[item.round_name, item.group_name].filter(Boolean).join(' · ') || '对战'}
        </Text>
        <Text style={[styles.status, isRunning && styles.running]}>
          {getScheduleStatusLabel(item.schedule_status, item.match_type)}
        </Text>
      </View>
      <View style={styles.match}>
        <ScheduleParticipant participant={a} />
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.6}
          style={[styles.score, { fontSize: getScheduleScoreFontSize(score, SCORE_SIZE, SCORE_WIDTH) }]}
        >
          {score}
        </Text>
        <ScheduleParticipant participant={b} />
      </View>
      <View style={[styles.row, styles.foot]}>
        <Ionicons name="time-outline" size={14} color={TournamentColors.textMuted} />
        <Text numberOfLines={1} style={styles.time}>
          {formatScheduleDateTime(item.start_time)}
        </Text>
        {!!item.has_replay && (
          <>
            <Ionicons name="play-circle" size={15} color={TournamentColors.accent} />
            <Text style={styles.replay}>有回放</Text>
          </>
        )}
        <Ionicons name="chevron-forward" size={15} color={TournamentColors.textSoft} />
      </View>
    </Pressable>
  );
}

export function ScheduleParticipant({ participant }: { participant: ScheduleSide }) {
  return (
    <View style={styles.side}>
      <MatchAvatar uri={participant.avatar} personal={participant.type === 'personal'} size={40} />
      <Text numberOfLines={2} style={styles.name}>
        {sideName(participant)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  place: { flex: 1, color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
  status: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17, fontWeight: '700' },
  running: { color: TournamentColors.accentStrong },
  match: { flexDirection: 'row', alignItems: 'flex-start', marginVertical: 12 },
  side: { flex: 1, minWidth: 0, alignItems: 'center', gap: 6 },
  /** Room for two lines, so that both sides stand level. */
  name: {
    minHeight: 36,
    color: TournamentColors.text,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    textAlign: 'center',
  },
  score: {
    width: SCORE_WIDTH,
    lineHeight: 40,
    color: TournamentColors.text,
    fontWeight: '900',
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
  },
  foot: { paddingTop: 10, borderTopWidth: 1, borderTopColor: TournamentColors.line },
  time: { flex: 1, color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
  replay: { marginRight: 4, color: TournamentColors.accent, fontSize: 12, lineHeight: 17, fontWeight: '700' },
});
