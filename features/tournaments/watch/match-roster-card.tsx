import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { TabRow } from '@/ui/controls/tab-row';
import { LightCard } from '@/ui/page/light-card';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { MatchAvatar } from '../pieces/match-avatar';
import type { ScheduleSide, ScheduleUser, TournamentScheduleDetail } from '../records';
import { rosterOf } from './match';

const SIDES = ['a', 'b'] as const;

export function MatchRosterCard({ participants }: Pick<TournamentScheduleDetail, 'participants'>) {
  const [selected, setSelected] = useState<'a' | 'b'>('a');
  const tabs = SIDES.map((key) => {
    const label = participants[key].name || '待定';
    return { key, label, accessibilityLabel: `查看${label}名单` };
  });
  return (
    <LightCard title="对阵名单">
      <TabRow tabs={tabs} selected={selected} look={tabLook} onSelect={setSelected} />
      <PlatformTeam team={participants[selected].team} />
      <Roster side={participants[selected]} />
    </LightCard>
  );
}

/** The standing team behind a side, if it is one's. */
function PlatformTeam({ team }: Pick<ScheduleSide, 'team'>) {
  const { platform_team_id: id, platform_team_name: name } = team;
  if (!id) return null;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`查看所属战队${name}`}
      style={({ pressed }) => [styles.team, pressed && styles.pressed]}
      onPress={() => openRoute({ pathname: '/teams', params: { teamId: id } })}
    >
      <MaterialCommunityIcons name="shield-account" size={18} color={TournamentColors.accent} />
      <Text numberOfLines={1} style={styles.teamName}>
        {name || '查看所属战队'}
      </Text>
      <MaterialCommunityIcons name="chevron-right" size={18} color={TournamentColors.accentStrong} />
    </Pressable>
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
      {user.is_contact && <Text style={styles.contact}>联系人</Text>}
    </View>
  );
}

const tabLook = StyleSheet.create({
  row: { gap: 4, padding: 4, borderRadius: 14, backgroundColor: TournamentColors.backgroundTint },
  tab: {
    flex: 1,
    minWidth: 0,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 11,
  },
  selectedTab: { backgroundColor: TournamentColors.surface, boxShadow: '0 2px 6px rgba(35, 41, 93, 0.1)' },
  label: { maxWidth: '100%', color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20 },
  selectedLabel: { color: TournamentColors.accentStrong, fontWeight: '800' },
});

const styles = StyleSheet.create({
  team: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 12,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: TournamentColors.accentWash,
  },
  pressed: { opacity: 0.7 },
  teamName: {
    flex: 1,
    minWidth: 0,
    color: TournamentColors.accentStrong,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '700',
  },
  player: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingTop: 14 },
  facts: { flex: 1, minWidth: 0, gap: 1 },
  nickname: { color: TournamentColors.text, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  number: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
  contact: {
    overflow: 'hidden',
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 9,
    backgroundColor: TournamentColors.accentSoft,
    color: TournamentColors.accentStrong,
    fontSize: 11,
    lineHeight: 16,
    fontWeight: '700',
  },
  empty: {
    paddingTop: 28,
    paddingBottom: 16,
    color: TournamentColors.textMuted,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
  note: { paddingTop: 16, color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
});
