import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { UserLevelIcon } from '@/ui/people/level-icon';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { formatSquareDate } from '../formats';
import type { SquareGoods } from '../records';
import { SquareColors, squareStyles } from './look';

type Gender = { name: MaterialIconName; color: string };

const GENDERS: Record<number, Gender> = {
  1: { name: 'gender-male', color: '#438BDA' },
  2: { name: 'gender-female', color: '#E84D9B' },
};
const NO_GENDER: Gender = { name: 'gender-male-female', color: '#777A98' };

type SquareUserMetaProps = {
  item: SquareGoods;
  badges?: ReactNode;
  /** Between buttons: the name gets half a line, and marks that find no room take another. */
  isNarrow?: boolean;
};

/** Who wrote a post, and under that when and where. */
export function SquareUserMeta({ item, badges, isNarrow }: SquareUserMetaProps) {
  return (
    <View style={styles.lines}>
      <View style={[styles.marks, isNarrow && styles.wrapping]}>
        <Text numberOfLines={1} style={[styles.name, isNarrow && styles.halfLine, item.vip && styles.vipName]}>
          {item.userName}
        </Text>
        <MaterialCommunityIcons {...(GENDERS[item.sex] ?? NO_GENDER)} size={14} />
        {item.is_dav && <MaterialCommunityIcons name="check-decagram" size={14} color="#438BDA" />}
        {item.vip && <Text style={styles.vip}>VIP{item.vip_lv}</Text>}
        {badges}
        <UserLevelIcon level={item.lv} size="compact" />
      </View>
      <Text numberOfLines={1} style={squareStyles.small}>
        {formatSquareDate(item.date)}
        {item.city && ` 发布于${item.city}`}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { flex: 1, minWidth: 0, gap: 3 },
  marks: { flexDirection: 'row', alignItems: 'center', gap: 4, overflow: 'hidden' },
  name: { ...TEXT.label, flexShrink: 1, minWidth: 15, color: SquareColors.text, fontWeight: '700' },
  wrapping: { flexWrap: 'wrap', rowGap: 0 },
  halfLine: { maxWidth: '52%' },
  vipName: { color: SquareColors.vip },
  vip: {
    ...TEXT.tiny,
    paddingHorizontal: 5,
    borderRadius: 8,
    backgroundColor: '#FFF1D2',
    color: SquareColors.vip,
    fontWeight: '800',
  },
});
