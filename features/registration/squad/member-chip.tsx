import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { type PickerMember, takenBy } from './member-choice';
import { Avatar, look } from './pieces';

type MemberChipProps = {
  member: PickerMember;
  selected: boolean;
  disabled: boolean;
  onToggle: (member: PickerMember) => void;
};

export const MemberChip = memo(function MemberChip({ member, selected, disabled, onToggle }: MemberChipProps) {
  // One who is taken but on the roster already can still be taken off it.
  const unavailable = !!takenBy(member) && !selected;
  const id = member.game_id ? `游戏ID：${member.game_id}` : `Talvo号：${member.talvo_id || '—'}`;
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={selected}
      disabled={disabled}
      style={[look.row, styles.chip, selected && styles.selected, unavailable && look.dimmed]}
      onPress={() => onToggle(member)}
    >
      <View style={[styles.disc, selected && styles.selectedDisc]}>
        <Avatar member={member} size={40} />
      </View>
      <View style={look.grow}>
        <Text numberOfLines={1} style={look.title}>
          {member.nickname || '未提供昵称'}
        </Text>
        <Text numberOfLines={1} style={[look.hint, unavailable && look.warning]}>
          {unavailable ? `已参加 ${takenBy(member)}` : id}
        </Text>
      </View>
      {unavailable ? (
        <Text style={look.hint}>不可重复选择</Text>
      ) : (
        <Ionicons
          name={selected ? 'checkmark-circle' : 'ellipse-outline'}
          size={24}
          color={selected ? TournamentColors.accent : TournamentColors.textSoft}
        />
      )}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  chip: {
    marginBottom: 8,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: TournamentColors.line,
    borderRadius: 14,
  },
  selected: { borderColor: TournamentColors.accent, backgroundColor: TournamentColors.accentWash },
  disc: { padding: 2, borderRadius: 22 },
  selectedDisc: { backgroundColor: '#CFC8FF' },
});
