/*
 * Draws one member of a team: medal or number, logo, name, status and role. If the viewer is the
 * captain, rows of other members also get buttons to remove the member or hand over the captaincy.
 * Those buttons only open the page's confirmation, with the request's action and body ready for
 * it.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { PlatformTeamMember } from '@/features/teams/records';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import type { TeamsPage } from '../page/teams-page';
import { TEAM_ROLE_LABELS } from '../tables';
import { TeamLogo } from '../team-logo';
import { formatTalvoNumber, readMemberStatus } from '../texts';

/**
 * Gold, silver and bronze by zero-based place: places 0 to 2 get a medal, and place 3 is the first
 * to show a number, 4. The length of this array sets the limit, so another colour means another
 * medal.
 */
const MEDALS = ['#E8AE2B', '#A9B3C9', '#C9824A'];

/**
 * Each entry gives a button its look and its confirmation its words. The const assertion keeps
 * action as the literals "remove" and "transfer" rather than any string, and action also serves as
 * the React key.
 */
const MEASURES = [
  {
    action: 'remove',
    icon: 'close-circle-outline',
    color: TournamentColors.danger,
    title: '移出成员',
    question: (name: string) => `确定将 ${name} 移出战队？`,
  },
  {
    action: 'transfer',
    icon: 'crown-outline',
    color: '#D2961A',
    title: '转让队长',
    question: (name: string) => `转让给 ${name}？`,
  },
] as const;

/**
 * place is the zero-based index in the list. The row is memoized, so it is skipped while all four
 * props stay identical; a member object made anew draws it again.
 */
type MemberRowProps = { page: TeamsPage; member: PlatformTeamMember; place: number; isViewedByCaptain: boolean };

/** Medals and the captain's look go by the place in the list, not by the role. */
export const MemberRow = memo(function MemberRow({ page, member, place, isViewedByCaptain }: MemberRowProps) {
  // A member without a status text counts as online. The colour below depends on the exact word
  // 离线: every other status gets the colour of someone present.
  const status = readMemberStatus(member) || '在线';
  // Undefined for a role that the table lacks; such a member is labelled 成员 and keeps the plain
  // badge. The captain's style stands last in the badge's list, so its colours win over those of
  // the other high roles.
  const role = TEAM_ROLE_LABELS.get(member.role);
  return (
    <View style={[styles.row, place === 0 && styles.firstRow]}>
      {place < MEDALS.length ? (
        <MaterialCommunityIcons name="shield-star" size={24} color={MEDALS[place]} />
      ) : (
        <Text style={styles.place}>{place + 1}</Text>
      )}
      <TeamLogo circular uri={member.avatar} seed={member.user_id} size={48} />
      <View style={styles.names}>
        <Text numberOfLines={1} style={styles.name}>
          {member.nickname || '未提供昵称'}
        </Text>
        <View style={styles.facts}>
          <Text style={styles.fact}>{formatTalvoNumber(member)}</Text>
          <Text style={[styles.fact, status === '离线' ? styles.away : styles.here]}>{status}</Text>
        </View>
      </View>
      <View>
        <Text style={[styles.role, !!role && styles.highRole, member.role === 'captain' && styles.captainRole]}>
          {role ?? '成员'}
        </Text>
        {isViewedByCaptain && member.role !== 'captain' && <Measures page={page} member={member} />}
      </View>
    </View>
  );
});

function Measures({ page, member }: Pick<MemberRowProps, 'page' | 'member'>) {
  // Stands in both the spoken label and the question, so a member without a nickname still gets a
  // whole sentence.
  const name = member.nickname || '该成员';
  // One body serves both measures, as the team and the member are all that they need; the action
  // tells them apart.
  const body = { team_id: page.teamId, user_id: member.user_id };
  return (
    <View style={styles.measures}>
      {MEASURES.map(({ action, icon, color, title, question }) => (
        <Press
          key={action}
          accessibilityLabel={`${title} ${name}`}
          style={styles.measure}
          onPress={() => page.confirm({ title, description: question(name), action, body })}
        >
          <MaterialCommunityIcons name={icon} size={21} color={color} />
        </Press>
      ))}
    </View>
  );
}

/**
 * The least height is that of the logo with its frame: 48 + 2 × 8 padding + 2 × 1 border = 66.
 * With the captain's buttons the right column takes 28 + 36 − 6 = 58, so the row grows beyond
 * that. At the badge's least width of 66, each of the two buttons is 33 wide.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 66,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    marginBottom: 8,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: TournamentColors.line,
    borderRadius: 14,
    backgroundColor: TournamentColors.surface,
  },
  firstRow: { borderColor: '#F0CB73', backgroundColor: '#FFF9EA' },
  place: {
    width: 24,
    borderRadius: 12,
    backgroundColor: TournamentColors.backgroundTint,
    color: TournamentColors.textMuted,
    fontSize: 11,
    lineHeight: 24,
    fontWeight: '700',
    textAlign: 'center',
  },
  names: { flex: 1, gap: 3 },
  name: { ...TEXT.label, color: TournamentColors.text, fontWeight: '700' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  fact: { ...TEXT.note, color: TournamentColors.textMuted },
  here: { color: TournamentColors.success },
  away: { color: TournamentColors.textSoft },
  role: {
    minWidth: 66,
    borderRadius: 14,
    backgroundColor: '#F1F3F9',
    color: TournamentColors.textMuted,
    fontSize: 12,
    lineHeight: 28,
    fontWeight: '700',
    textAlign: 'center',
  },
  highRole: { backgroundColor: TournamentColors.accentSoft, color: TournamentColors.accent },
  captainRole: { backgroundColor: '#FCE7B2', color: '#94630A' },
  measures: { flexDirection: 'row', marginBottom: -6 },
  measure: { flex: 1, height: 36, alignItems: 'center', justifyContent: 'center' },
});
