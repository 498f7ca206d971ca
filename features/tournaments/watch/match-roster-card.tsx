import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { TabRow } from '@/ui/controls/tab-row';
import { Light } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MatchAvatar } from '../pieces/match-avatar';
import type { ScheduleSide, ScheduleUser, TournamentScheduleDetail } from '../records';
import { rosterOf } from './match';

const { skin, Card, Tag, tabs: looks } = Light;

const SIDES = ['a', 'b'] as const;

export function MatchRosterCard({ participants }: Pick<TournamentScheduleDetail, 'participants'>) {
  const [selected, setSelected] = useState<'a' | 'b'>('a');
  const tabs = SIDES.map((key) => {
    const label = participants[key].name || '待定';
    return { key, label, accessibilityLabel: `查看${label}名单` };
  });
  return (
    <Card title="对阵名单">
      <TabRow tabs={tabs} selected={selected} look={looks.pill} onSelect={setSelected} />
      <PlatformTeam team={participants[selected].team} />
      <Roster side={participants[selected]} />
    </Card>
  );
}

/** The standing team behind a side, if it is one's. */
function PlatformTeam({ team }: Pick<ScheduleSide, 'team'>) {
  const { platform_team_id: id, platform_team_name: name } = team;
  if (!id) return null;
  return (
    <Press
      accessibilityLabel={`查看所属战队${name}`}
      style={styles.team}
      onPress={() => openRoute({ pathname: '/teams', params: { teamId: id } })}
    >
      <MaterialCommunityIcons name="shield-account" size={18} color={skin.onSoft} />
      <Text numberOfLines={1} style={styles.teamName}>
        {name || '查看所属战队'}
      </Text>
      <MaterialCommunityIcons name="chevron-right" size={18} color={skin.onSoft} />
    </Press>
  );
}

function Roster({ side }: { side: ScheduleSide }) {
  const users = rosterOf(side);
  if (users.length === 0) {
    return <Text style={styles.empty}>{side.id > 0 ? '暂无本场参赛名单' : '参赛方尚未确定'}</Text>;
  }
  const keys = keysOf(users, (user) => user.user_id);
  return (
    <>
      {users.map((user, index) => (
        <Player key={keys[index]} user={user} />
      ))}
      {side.type !== 'personal' && <Text style={styles.note}>本场参赛名单以报名锁定时的信息为准</Text>}
    </>
  );
}

function Player({ user }: { user: ScheduleUser }) {
  return (
    <View style={styles.player}>
      <MatchAvatar personal uri={user.avatar} size={40} />
      <View style={styles.facts}>
        <Text numberOfLines={1} style={styles.nickname}>
          {user.nickname || '未提供昵称'}
        </Text>
        <Text style={styles.number}>Talvo号：{user.talvo_id || '—'}</Text>
      </View>
      {user.is_contact && <Tag text="联系人" />}
    </View>
  );
}

const styles = StyleSheet.create({
  team: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: skin.inset,
  },
  teamName: {
    ...TEXT.body,
    flex: 1,
    minWidth: 0,
    color: skin.onSoft,
    fontWeight: '700',
  },
  player: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  facts: { flex: 1, minWidth: 0, gap: 1 },
  nickname: { ...TEXT.body, color: skin.text, fontWeight: '700' },
  number: { ...TEXT.note, color: skin.muted },
  empty: {
    ...TEXT.body,
    paddingTop: 28,
    paddingBottom: 16,
    color: skin.muted,
    textAlign: 'center',
  },
  note: { ...TEXT.note, color: skin.muted },
});
