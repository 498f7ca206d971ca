import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { LightCard } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { MatchAvatar } from '../pieces/match-avatar';
import type { ScheduleSide, TournamentScheduleDetail } from '../records';
import {
  SCHEDULE_STATUS,
  formatScheduleDateTime,
  getScheduleScoreFontSize,
  getScheduleScoreText,
  getScheduleStatusLabel,
} from '../schedule';
import { isBye, isEnded } from './match';

const CENTRE_WIDTH = 84;
const SCORE_SIZE = 36;

export function MatchScoreCard({ match }: { match: TournamentScheduleDetail }) {
  const { schedule, context, participants } = match;
  const { schedule_status, match_type, winner_side, result_confirm_status } = schedule;
  const stage = [context.stage.stage_name, schedule.round_name, schedule.group_name].filter(Boolean).join(' · ');
  const score = getScheduleScoreText(match);
  const fontSize = getScheduleScoreFontSize(score, SCORE_SIZE, CENTRE_WIDTH);
  const isRunning = schedule_status === SCHEDULE_STATUS.running;
  const isDecided = isEnded(match) && !isBye(match);
  const isConfirmed = isEnded(match) && result_confirm_status === 1;

  return (
    <LightCard>
      <View style={styles.header}>
        <Text numberOfLines={2} style={styles.stage}>
          {stage || '比赛对阵'}
        </Text>
        <Text style={[styles.status, isRunning && styles.statusRunning]}>
          {getScheduleStatusLabel(schedule_status, match_type)}
        </Text>
      </View>
      <View style={styles.board}>
        <MatchSide participant={participants.a} ended={isDecided} winnerSide={winner_side} />
        <View style={styles.centre}>
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.6}
            style={[styles.score, { fontSize, lineHeight: SCORE_SIZE + 12 }]}
          >
            {score}
          </Text>
          {isConfirmed && <Text style={styles.result}>{isBye(match) ? '自动晋级' : '赛果已确认'}</Text>}
        </View>
        <MatchSide participant={participants.b} ended={isDecided} winnerSide={winner_side} />
      </View>
      <Text style={styles.time}>
        <Ionicons name="time-outline" size={14} /> {formatScheduleDateTime(schedule.start_time)}
      </Text>
    </LightCard>
  );
}

type MatchSideProps = { participant: ScheduleSide; ended: boolean; winnerSide?: string };

function MatchSide({ participant, ended, winnerSide }: MatchSideProps) {
  const { side, type, name, avatar } = participant;
  const hasWinner = ended && (winnerSide === 'A' || winnerSide === 'B');
  const hasWon = side === winnerSide;
  return (
    <View style={styles.side}>
      <MatchAvatar uri={avatar} personal={type === 'personal'} />
      <Text numberOfLines={2} style={styles.name}>
        {name || '待定'}
      </Text>
      {hasWinner && <Text style={[styles.tag, hasWon && styles.tagWon]}>{hasWon ? '胜' : '负'}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  stage: { flex: 1, color: TournamentColors.text, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  status: {
    overflow: 'hidden',
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: TournamentColors.accentSoft,
    color: TournamentColors.accentStrong,
    fontSize: 12,
    lineHeight: 18,
    fontWeight: '700',
  },
  statusRunning: { backgroundColor: TournamentColors.accent, color: '#FFFFFF' },
  board: { flexDirection: 'row', gap: 8, marginTop: 20, marginBottom: 16 },
  side: { flex: 1, minWidth: 0, alignItems: 'center', gap: 8 },
  name: { color: TournamentColors.text, fontSize: 14, lineHeight: 19, fontWeight: '700', textAlign: 'center' },
  tag: {
    overflow: 'hidden',
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderRadius: 10,
    backgroundColor: TournamentColors.surfaceMuted,
    color: TournamentColors.textMuted,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '800',
  },
  tagWon: { backgroundColor: TournamentColors.accentSoft, color: TournamentColors.accentStrong },
  centre: { width: CENTRE_WIDTH, alignItems: 'center' },
  // A browser doesn't shrink a text to fit, and its digits may be wider than reckoned.
  score: {
    minWidth: CENTRE_WIDTH + 24,
    textAlign: 'center',
    color: TournamentColors.text,
    fontWeight: '900',
    fontVariant: ['tabular-nums'],
  },
  result: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
  time: { color: TournamentColors.textMuted, fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
