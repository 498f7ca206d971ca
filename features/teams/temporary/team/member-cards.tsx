import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TournamentTeamMember } from '@/features/tournaments/records';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import { COLORS } from '../kit/colors';
import { PressArea } from '../kit/controls';
import { Tag } from '../kit/panel';
import { formatApplicationDate, recordLineOf } from './rules';

type OnRow = (row: TournamentTeamMember) => void;

type CardProps = {
  item: TournamentTeamMember;
  /** Of the viewer, not of the row. */
  isCaptain: boolean;
  onViewRecord: OnRow;
};

export function MemberCard({ onKick, ...card }: CardProps & { onKick: OnRow }) {
  const { item, isCaptain } = card;
  const { role_name } = item.game_record;
  return (
    <View style={styles.card}>
      <Player {...card}>
        <View>
          <Avatar uri={item.avatar} size={44} />
          {item.is_captain && <Text style={styles.badge}>队长</Text>}
        </View>
        <View style={styles.texts}>
          <View style={styles.line}>
            <Name item={item} />
            {!!role_name && <Tag text={role_name} maxWidth={68} />}
          </View>
          <View style={styles.record}>
            {recordLineOf(item).map((part, place) => (
              <Text key={place} style={styles.detail}>
                {part}
              </Text>
            ))}
          </View>
        </View>
      </Player>
      {isCaptain && !item.is_captain && <RoleButton label="踢出" variant="danger" onPress={() => onKick(item)} />}
    </View>
  );
}

export function ApplicationCard({ onApprove, onReject, ...card }: CardProps & { onApprove: OnRow; onReject: OnRow }) {
  const { item, isCaptain } = card;
  const date = formatApplicationDate(item.create_time);
  return (
    <View style={styles.card}>
      <Player {...card}>
        <Avatar uri={item.avatar} size={36} />
        <View style={styles.texts}>
          <Name item={item} />
          <Text style={styles.detail}>申请加入战队</Text>
          {!!date && (
            <View style={styles.line}>
              <MaterialCommunityIcons name="clock-outline" size={12} color={COLORS.soft} />
              <Text style={styles.date}>{date}</Text>
            </View>
          )}
        </View>
      </Player>
      {isCaptain && (
        <View style={styles.answers}>
          <RoleButton label="同意" variant="success" onPress={() => onApprove(item)} />
          <RoleButton label="拒绝" variant="danger" onPress={() => onReject(item)} />
        </View>
      )}
    </View>
  );
}

const Player = ({ item, isCaptain, onViewRecord, children }: CardProps & { children: ReactNode }) => (
  <PressArea
    accessibilityLabel={`查看${item.nickname_snapshot || '成员'}战绩`}
    disabled={!isCaptain}
    style={styles.player}
    onPress={() => onViewRecord(item)}
  >
    {children}
  </PressArea>
);

const Name = ({ item }: { item: TournamentTeamMember }) => (
  <Text numberOfLines={1} style={styles.name}>
    {item.nickname_snapshot}
  </Text>
);

const Avatar = ({ uri, size }: { uri: string; size: number }) => (
  <Picture
    source={uri}
    standIn={<MaterialCommunityIcons name="account" size={size * 0.6} color={COLORS.accent} />}
    style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: COLORS.tint }}
  />
);

type RoleButtonProps = { label: string; variant: 'success' | 'danger'; onPress: () => void };

function RoleButton({ label, variant, onPress }: RoleButtonProps) {
  const isFilled = variant === 'success';
  return (
    <PressArea
      accessibilityLabel={label}
      hitSlop={{ top: 6, bottom: 6 }}
      style={[styles.button, isFilled && styles.filled]}
      onPress={onPress}
    >
      <Text style={[styles.buttonLabel, isFilled && styles.filledLabel]}>{label}</Text>
    </PressArea>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 6,
    padding: 10,
    borderRadius: 12,
    backgroundColor: COLORS.inset,
  },
  // With less room than this the buttons go below.
  player: { flex: 1, minWidth: 118, flexDirection: 'row', alignItems: 'center', gap: 10 },
  answers: { flexDirection: 'row', gap: 6 },
  badge: {
    position: 'absolute',
    top: -5,
    right: -7,
    paddingHorizontal: 4,
    borderRadius: 7,
    backgroundColor: '#FFC94F',
    color: '#4A2A00',
    fontSize: 10,
    lineHeight: 14,
    fontWeight: '800',
  },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  name: { flexShrink: 1, color: COLORS.text, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  record: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  detail: { flexShrink: 1, color: COLORS.muted, fontSize: 12, lineHeight: 17 },
  date: { color: COLORS.soft, fontSize: 11, lineHeight: 15 },
  button: {
    minWidth: 68,
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: COLORS.line,
    borderRadius: 16,
  },
  filled: { borderColor: COLORS.primary, backgroundColor: COLORS.primary },
  buttonLabel: { color: COLORS.accent, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  filledLabel: { color: '#FFFFFF' },
});
