import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { goBack } from '@/shell/go-back';
import type { MaterialIconName } from '@/ui/icon-names';
import { Press } from '@/ui/skinned/press';

import { openProfile } from '../open';
import { ManagerMark, PlainAvatar } from '../pieces/avatar';
import { SquareColors } from '../pieces/look';
import { SquareUserMeta } from '../pieces/user-meta';
import type { SquareGoods } from '../records';

export type HeaderPresses = { onSharePress: () => void; onMorePress: () => void; onReportPress: () => void };

export function DetailHeader({
  item,
  onSharePress,
  onMorePress,
  onReportPress,
}: HeaderPresses & { item: SquareGoods }) {
  return (
    <View style={styles.header}>
      <BackButton />
      <Press style={styles.author} onPress={() => openProfile(item.user_id)}>
        <DetailAvatar item={item} />
        <SquareUserMeta item={item} isNarrow />
      </Press>
      <HeaderButton glyph="share-variant-outline" label="分享帖子" onPress={onSharePress} />
      <HeaderButton glyph="dots-vertical" label="帖子操作" onPress={onMorePress} />
      <HeaderButton glyph="alert-outline" label="举报帖子" isWarning onPress={onReportPress} />
    </View>
  );
}

const DetailAvatar = ({ item }: { item: SquareGoods }) => (
  <View>
    <PlainAvatar source={item.userAvatar} size={46} />
    {item.is_manage_normal && <ManagerMark />}
  </View>
);

/** While there is no post: the way back, where it will stay. */
export const BareHeader = () => (
  <View style={styles.header}>
    <BackButton />
  </View>
);

function BackButton() {
  const router = useRouter();
  return <HeaderButton glyph="chevron-left" size={30} label="返回" onPress={() => goBack(router, '/square')} />;
}

type HeaderButtonProps = {
  glyph: MaterialIconName;
  label: string;
  size?: number;
  isWarning?: boolean;
  onPress: () => void;
};

function HeaderButton({ glyph, size = 19, isWarning, label, ...press }: HeaderButtonProps) {
  return (
    <Press {...press} accessibilityLabel={label} style={styles.button}>
      <View style={[styles.disc, isWarning && styles.warning]}>
        <MaterialCommunityIcons name={glyph} size={size} color={isWarning ? SquareColors.liked : SquareColors.text} />
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 52, flexDirection: 'row', alignItems: 'center', marginLeft: -6 },
  author: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8, marginHorizontal: 2 },
  button: { height: 44, justifyContent: 'center' },
  disc: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
  warning: { backgroundColor: '#FFECEE' },
});
