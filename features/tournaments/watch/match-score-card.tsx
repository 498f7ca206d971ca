import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MatchAvatar } from '../pieces/match-avatar';
import { MatchScore } from '../pieces/match-score';
import type { ScheduleSide, TournamentScheduleDetail } from '../records';
import { formatScheduleDateTime, getScheduleScoreText, getScheduleStatusLabel, sideName } from '../schedule';
import { isBye, isEnded } from './match';

const { skin, Card, Tag } = Light;

export function MatchScoreCard({ match }: { match: TournamentScheduleDetail }) {
  const { schedule, context, participants } = match;
  const { schedule_status, match_type, winner_side, result_confirm_status } = schedule;
  const stage = [context.stage.stage_name, schedule.round_name, schedule.group_name].filter(Boolean).join(' · ');
  const isDecided = isEnded(match) && !isBye(match);
  const isConfirmed = isEnded(match) && result_confirm_status === 1;

  return (
    <Card>
      <View style={styles.header}>
        <Text numberOfLines={2} style={styles.stage}>
          {stage || '比赛对阵'}
        </Text>
        <Tag text={getScheduleStatusLabel(schedule_status, match_type)} />
      </View>
      <View style={styles.board}>
        <MatchSide participant={participants.a} ended={isDecided} winnerSide={winner_side} />
        <View style={styles.centre}>
          <MatchScore text={getScheduleScoreText(match)} size={36} width={84} style={styles.score} />
          {isConfirmed && <Text style={styles.result}>{isBye(match) ? '自动晋级' : '赛果已确认'}</Text>}
        </View>
        <MatchSide participant={participants.b} ended={isDecided} winnerSide={winner_side} />
      </View>
      <Text style={styles.time}>
        <Ionicons name="time-outline" size={14} /> {formatScheduleDateTime(schedule.start_time)}
      </Text>
    </Card>
  );
}

type MatchSideProps = { participant: ScheduleSide; ended: boolean; winnerSide?: string };

function MatchSide({ participant, ended, winnerSide }: MatchSideProps) {
  const { side, type, avatar } = participant;
  const hasWinner = ended && (winnerSide === 'A' || winnerSide === 'B');
  const hasWon = side === winnerSide;
  return (
    <View style={styles.side}>
      <MatchAvatar uri={avatar} personal={type === 'personal'} />
      <Text numberOfLines={2} style={styles.name}>
        {sideName(participant)}
      </Text>
      {hasWinner && <Text style={[styles.tag, hasWon && styles.tagWon]}>{hasWon ? '胜' : '负'}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  stage: { ...TEXT.body, flex: 1, color: skin.text, fontWeight: '700' },
  board: { flexDirection: 'row', gap: 8, marginTop: 8, marginBottom: 4 },
  side: { flex: 1, minWidth: 0, alignItems: 'center', gap: 8 },
  name: { ...TEXT.body, color: skin.text, fontWeight: '700', textAlign: 'center' },
  tag: {
    ...TEXT.note,
    overflow: 'hidden',
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: skin.inset,
    color: skin.muted,
    fontWeight: '800',
  },
  tagWon: { backgroundColor: skin.soft, color: skin.onSoft },
  centre: { alignItems: 'center' },
  score: { color: skin.text, lineHeight: 48 },
  result: { ...TEXT.note, color: skin.muted },
  time: { ...TEXT.small, color: skin.muted, textAlign: 'center' },
});
