import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { look } from '../kit/look';
import { type PickerMember, takenBy } from './member-choice';
import { Avatar } from './pieces';

const { skin } = Light;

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
      style={[look.row, styles.chip, selected && styles.selected, unavailable && styles.unavailable]}
      onPress={() => onToggle(member)}
    >
      <View style={[styles.disc, selected && styles.selectedDisc]}>
        <Avatar member={member} size={40} />
      </View>
      <View style={look.grow}>
        <Text numberOfLines={1} style={look.strong}>
          {member.nickname || '未提供昵称'}
        </Text>
        <Text numberOfLines={1} style={[look.muted, unavailable && styles.taken]}>
          {unavailable ? `已参加 ${takenBy(member)}` : id}
        </Text>
      </View>
      {unavailable ? <Text style={look.muted}>不可重复选择</Text> : <Light.Tick isOn={selected} />}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  chip: {
    marginBottom: 8,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: skin.line,
    borderRadius: 14,
  },
  unavailable: { opacity: 0.48 },
  taken: { color: skin.danger },
  selected: { borderColor: TournamentColors.accent, backgroundColor: TournamentColors.accentWash },
  disc: { padding: 2, borderRadius: 22 },
  selectedDisc: { backgroundColor: '#CFC8FF' },
});
