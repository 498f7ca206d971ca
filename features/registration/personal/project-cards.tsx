import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { resolveOptionalMedia } from '@/features/tournaments/media';
import { type Time, readProjectTime } from '@/features/tournaments/records';
import { Light } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import { look } from '../kit/look';
import { modeText, slashedTimeText } from '../kit/personal-texts';
import { InfoRow } from '../kit/registration-page';
import type { ParticipationMode } from '../personal-records';
import type { SignupData } from './signup-data';

function matchTime(time: Time): string {
  const date = readProjectTime(time);
  return date ? slashedTimeText(date) : '待公布';
}

export function ProjectCard({ data }: { data: SignupData }) {
  return (
    <Light.Card style={look.row}>
      <Picture
        source={resolveOptionalMedia(data.cover)}
        standIn={<Ionicons name="game-controller" size={28} color={Light.skin.onSoft} />}
        style={styles.cover}
      />
      <View style={look.grow}>
        <Text numberOfLines={2} style={look.strong}>
          {data.project.category_name}
        </Text>
        <Text style={look.muted}>1人出战 · 个人报名</Text>
      </View>
      <Light.Tag text="1v1" />
    </Light.Card>
  );
}

export function ProfileCard({ data, mode }: { data: SignupData; mode: ParticipationMode }) {
  const { player, project, tournament } = data;
  const place = mode === 'offline' ? tournament.venue_address || '线下场地待公布' : '线上参赛';
  return (
    <Light.Card title="我的报名信息">
      <View style={[look.row, styles.player]}>
        <Picture
          source={resolveOptionalMedia(player.avatar)}
          standIn={<Ionicons name="person" size={22} color={Light.skin.onSoft} />}
          style={styles.avatar}
        />
        <View style={look.grow}>
          <Text numberOfLines={1} style={look.strong}>
            {player.nickname || '未提供昵称'}
          </Text>
          <Text style={look.muted}>{`Talvo号：${player.talvo_id || '—'}`}</Text>
        </View>
      </View>
      <InfoRow label="比赛项目" value={project.category_name} />
      <InfoRow label="参赛方式" value={modeText(mode)} />
      <InfoRow label="开始时间" value={matchTime(project.start_time)} />
      <InfoRow label="结束时间" value={matchTime(project.end_time)} />
      <InfoRow label="比赛地点" value={place} />
    </Light.Card>
  );
}

const styles = StyleSheet.create({
  cover: { width: 84, height: 60, borderRadius: 12, backgroundColor: Light.skin.soft },
  player: { padding: 10, borderRadius: 12, backgroundColor: Light.skin.inset },
  avatar: { width: 44, height: 44, borderRadius: 22, backgroundColor: Light.skin.soft },
});
