import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { UserAppearance } from '@/ui/people/avatar-frame';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { ManagerMark, PersonGlyph } from '../pieces/avatar';
import { PostPicture } from '../pieces/image-grid';
import { SquareColors, squareStyles } from '../pieces/look';
import type { SquareGoods } from '../records';

type PieceProps = { item: SquareGoods };

export function SquareAvatar({ item }: PieceProps) {
  return (
    <UserAppearance user={item} avatar={item.userAvatar} size={48} fallback={<PersonGlyph size={48} />}>
      {item.is_manage_normal && <ManagerMark />}
    </UserAppearance>
  );
}

export function VideoPoster({ source }: { source: string }) {
  return (
    <View style={styles.poster}>
      <PostPicture source={source} style={StyleSheet.absoluteFill} />
      <View style={styles.play}>
        <MaterialCommunityIcons name="play" size={30} color="#FFFFFF" />
      </View>
    </View>
  );
}

/** The circle that a post belongs to. */
export function SquareGroupInfo({ item }: PieceProps) {
  if (!item.cate_id || item.paramcate_id !== 0) return null;
  return (
    <View style={styles.group}>
      <Picture
        source={item.groupimg}
        standIn={<MaterialCommunityIcons name="account-group" size={22} color={SquareColors.accent} />}
        style={styles.groupPicture}
      />
      <View style={styles.groupLines}>
        <Text numberOfLines={1} style={styles.groupTitle}>
          {item.grouptitle}
        </Text>
        <Text numberOfLines={1} style={squareStyles.small}>
          {item.grouptitle_sub}
        </Text>
      </View>
      <Text style={styles.toGroup}>去圈子</Text>
    </View>
  );
}

export function SquareViewerAvatars({ item }: PieceProps) {
  const likers = item.viewUser.latestUserAvatar.slice(0, 3);
  if (likers.length === 0) return null;
  return (
    <View style={styles.likers}>
      {likers.map((liker, index) => (
        <UserAppearance
          key={index}
          user={liker}
          avatar={liker.src}
          size={26}
          fallback={<PersonGlyph size={26} />}
          style={index > 0 && styles.overlapping}
        />
      ))}
      <Text style={[squareStyles.small, styles.likerCount]}>{item.likes}人</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  poster: { height: 180, alignItems: 'center', justifyContent: 'center' },
  play: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: '#FFFFFF',
    borderRadius: 26,
    backgroundColor: 'rgba(16, 18, 40, 0.82)',
  },
  group: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderRadius: 12,
    backgroundColor: SquareColors.inset,
  },
  groupPicture: { width: 40, height: 40, borderRadius: 10, backgroundColor: SquareColors.accentSoft },
  groupLines: { flex: 1, gap: 2 },
  groupTitle: { ...TEXT.body, color: SquareColors.text, fontWeight: '700' },
  toGroup: { ...TEXT.small, color: SquareColors.accent, fontWeight: '700' },
  likers: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
  overlapping: { marginLeft: -8 },
  likerCount: { marginLeft: 5 },
});
