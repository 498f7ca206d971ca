import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { resolveOptionalMedia } from '@/features/tournaments/media';
import { type Time, readProjectTime } from '@/features/tournaments/records';
import { Picture } from '@/ui/media/picture';
import { LightCard } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { InfoRow, cardStyles } from '../kit/registration-page';
import type { ParticipationMode } from '../personal-records';
import { modeText, slashedTimeText } from '../personal-texts';
import type { SignupData } from './signup-data';

function matchTime(time: Time): string {
  const date = readProjectTime(time);
  return date ? slashedTimeText(date) : '待公布';
}

export function ProjectCard({ data }: { data: SignupData }) {
  return (
    <LightCard style={styles.row}>
      <Picture
        source={resolveOptionalMedia(data.cover)}
        standIn={<Ionicons name="game-controller" size={28} color={TournamentColors.accent} />}
        style={styles.cover}
      />
      <View style={styles.names}>
        <Text numberOfLines={2} style={cardStyles.heading}>
          {data.project.category_name}
        </Text>
        <Text style={cardStyles.muted}>1人出战 · 个人报名</Text>
      </View>
      <Text style={cardStyles.badge}>1v1</Text>
    </LightCard>
  );
}

export function ProfileCard({ data, mode }: { data: SignupData; mode: ParticipationMode }) {
  const { player, project, tournament } = data;
  const place = mode === 'offline' ? tournament.venue_address || '线下场地待公布' : '线上参赛';
  return (
    <LightCard title="我的报名信息">
      <View style={[styles.row, styles.player]}>
        <Picture
          source={resolveOptionalMedia(player.avatar)}
          standIn={<Ionicons name="person" size={22} color={TournamentColors.accent} />}
          style={styles.avatar}
        />
        <View style={styles.names}>
          <Text numberOfLines={1} style={cardStyles.heading}>
            {player.nickname || '未提供昵称'}
          </Text>
          <Text style={cardStyles.muted}>{`Talvo号：${player.talvo_id || '—'}`}</Text>
        </View>
      </View>
      <InfoRow label="比赛项目" value={project.category_name} />
      <InfoRow label="参赛方式" value={modeText(mode)} />
      <InfoRow label="开始时间" value={matchTime(project.start_time)} />
      <InfoRow label="结束时间" value={matchTime(project.end_time)} />
      <InfoRow label="比赛地点" value={place} />
    </LightCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  names: { flex: 1, minWidth: 0, gap: 2 },
  cover: { width: 84, height: 60, borderRadius: 12, backgroundColor: TournamentColors.accentSoft },
  player: { marginBottom: 6, padding: 10, borderRadius: 12, backgroundColor: TournamentColors.surfaceMuted },
  avatar: { width: 44, height: 44, borderRadius: 22, backgroundColor: TournamentColors.accentSoft },
});
