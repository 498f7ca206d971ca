import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ReadablePress } from '@/features/teams/readable-press';
import type { TournamentTeamMember } from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { createButton } from '@/ui/skinned/button';
import { DARK } from '@/ui/skinned/skins';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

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
            {!!role_name && (
              <View style={styles.tag}>
                <Dark.Tag text={role_name} />
              </View>
            )}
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
              <MaterialCommunityIcons name="clock-outline" size={12} color={Dark.skin.muted} />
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
  <ReadablePress
    accessibilityLabel={`查看${item.nickname_snapshot || '成员'}战绩`}
    disabled={!isCaptain}
    style={styles.player}
    onPress={() => onViewRecord(item)}
  >
    {children}
  </ReadablePress>
);

const Name = ({ item }: { item: TournamentTeamMember }) => (
  <Text numberOfLines={1} style={styles.name}>
    {item.nickname_snapshot}
  </Text>
);

const Avatar = ({ uri, size }: { uri: string; size: number }) => (
  <Picture
    source={uri}
    standIn={<MaterialCommunityIcons name="account" size={size * 0.6} color={Dark.skin.onSoft} />}
    style={{ width: size, height: size, borderRadius: size / 2, backgroundColor: Dark.skin.soft }}
  />
);

type RoleButtonProps = { label: string; variant: 'success' | 'danger'; onPress: () => void };

const OutlinedButton = createButton({ ...DARK, soft: 'transparent' });

const RoleButton = ({ label, variant, onPress }: RoleButtonProps) =>
  variant === 'success' ? (
    <Dark.Button isSmall label={label} style={styles.button} onPress={onPress} />
  ) : (
    <OutlinedButton isSmall look="soft" label={label} style={[styles.button, styles.outlined]} onPress={onPress} />
  );

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 6,
    padding: 10,
    borderRadius: 12,
    backgroundColor: Dark.skin.inset,
  },
  // With less room than this the buttons go below.
  player: { flex: 1, minWidth: 118, flexDirection: 'row', alignItems: 'center', gap: 10 },
  answers: { flexDirection: 'row', gap: 6 },
  badge: {
    ...TEXT.tiny,
    position: 'absolute',
    top: -5,
    right: -7,
    paddingHorizontal: 4,
    borderRadius: 7,
    backgroundColor: '#FFC94F',
    color: '#4A2A00',
    fontWeight: '800',
  },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  name: { ...TEXT.body, flexShrink: 1, color: Dark.skin.text, fontWeight: '700' },
  record: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  detail: { ...TEXT.note, flexShrink: 1, color: Dark.skin.muted },
  date: { ...TEXT.caption, color: Dark.skin.muted },
  tag: { maxWidth: 68 },
  button: { minWidth: 68 },
  outlined: { borderWidth: 1, borderColor: Dark.skin.line },
});
