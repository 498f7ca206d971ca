/*
 * Draws one match as a pressable card: round, group and status on top, two sides around the score,
 * then the time and a replay mark. The schedule helpers work out status, score and time once, and
 * the same values serve the visible parts and the card's description, so the two agree.
 * ScheduleParticipant draws either side.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { MatchAvatar } from '../pieces/match-avatar';
import { MatchScore } from '../pieces/match-score';
import type { ScheduleSide, TournamentSchedule } from '../records';
import {
  SCHEDULE_STATUS,
  formatScheduleDateTime,
  getMatchLabel,
  getScheduleScoreText,
  getScheduleStatusLabel,
  sideName,
} from '../schedule';

const { skin, Card } = Light;

type TournamentScheduleCardProps = { item: TournamentSchedule; onPress: () => void };

export function TournamentScheduleCard({ item, onPress }: TournamentScheduleCardProps) {
  const { a, b } = item.participants;
  const score = getScheduleScoreText(item);
  // match_type goes in with the status because it can change the wording: a bye with status 2
  // reads 轮空晋级.
  const status = getScheduleStatusLabel(item.schedule_status, item.match_type);
  const time = formatScheduleDateTime(item.start_time);
  const isRunning = item.schedule_status === SCHEDULE_STATUS.running;

  // Round and group are joined where known: 决赛 and B 组 give "决赛 · B 组", one alone stands without
  // the dot, and neither gives 对战. The `!!` matters should has_replay be a number: React Native
  // throws on a bare 0 outside a Text.
  return (
    <Card accessibilityLabel={getMatchLabel(item)} description={`${status}，${score}，${time}`} onPress={onPress}>
      <View style={styles.row}>
        <Text numberOfLines={1} style={styles.place}>
          {[item.round_name, item.group_name].filter(Boolean).join(' · ') || '对战'}
        </Text>
        <Text style={[styles.status, isRunning && styles.running]}>{status}</Text>
      </View>
      <View style={styles.match}>
        <ScheduleParticipant participant={a} />
        <MatchScore text={score} size={24} width={70} style={styles.score} />
        <ScheduleParticipant participant={b} />
      </View>
      <View style={[styles.row, styles.foot]}>
        <Ionicons name="time-outline" size={14} color={skin.muted} />
        <Text numberOfLines={1} style={styles.time}>
          {time}
        </Text>
        {!!item.has_replay && (
          <>
            <Ionicons name="play-circle" size={15} color={TournamentColors.accent} />
            <Text style={styles.replay}>有回放</Text>
          </>
        )}
        <Ionicons name="chevron-forward" size={15} color={TournamentColors.textSoft} />
      </View>
    </Card>
  );
}

export function ScheduleParticipant({ participant }: { participant: ScheduleSide }) {
  return (
    <View style={styles.side}>
      <MatchAvatar uri={participant.avatar} personal={participant.type === 'personal'} size={AVATAR} />
      <Text numberOfLines={2} style={styles.name}>
        {sideName(participant)}
      </Text>
    </View>
  );
}

/**
 * Has to stay above the styles, which read it while the module loads; ScheduleParticipant reads it
 * later, when it renders.
 */
const AVATAR = 40;

/**
 * The match row aligns its parts to the top, so the score's line height equals the avatar's 40,
 * which centres the digits beside the avatars.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  place: { ...TEXT.note, flex: 1, color: skin.muted },
  status: { ...TEXT.note, color: skin.muted, fontWeight: '700' },
  running: { color: skin.onSoft },
  match: { flexDirection: 'row', alignItems: 'flex-start' },
  side: { flex: 1, minWidth: 0, alignItems: 'center', gap: 6 },
  /** Room for two lines, so that both sides stand level. */
  name: { ...TEXT.small, minHeight: 36, color: skin.text, fontWeight: '700', textAlign: 'center' },
  score: { color: skin.text, lineHeight: AVATAR },
  foot: { paddingTop: 10, borderTopWidth: 1, borderTopColor: skin.line },
  time: { ...TEXT.note, flex: 1, color: skin.muted },
  replay: { ...TEXT.note, marginRight: 4, color: TournamentColors.accent, fontWeight: '700' },
});
