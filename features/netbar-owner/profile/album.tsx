/*
 * Shows the pictures of an album as tiles that can be removed, with a tile for adding while there
 * is room. It keeps no state: a removal hands the shortened list to onChange, and adding only
 * calls onAdd, so the form does the picking and uploading.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { formStyles } from '../form-pieces';
import { ALBUM_SIZE } from './rules';

type AlbumProps = { value: string[]; disabled: boolean; onAdd: () => void; onChange: (album: string[]) => void };

/**
 * Pictures are told apart by place, since the same address may occur twice. With a, b, a, removing
 * the first leaves b, a, while a filter by address would drop both. The key holds the index for
 * the same reason. At ALBUM_SIZE pictures the adding tile goes away until one is removed.
 */
export function Album({ value, disabled, onAdd, onChange }: AlbumProps) {
  return (
    <View style={formStyles.field}>
      <View style={look.row}>
        <Text style={[look.label, look.grow]}>门店相册</Text>
        <Text style={look.note}>{`${value.length}/${ALBUM_SIZE}`}</Text>
      </View>
      <View style={formStyles.wrap}>
        {value.map((source, index) => (
          <View key={`${index}:${source}`}>
            <Picture source={source} standIn={null} style={[styles.tile, styles.ground]} />
            <Press
              accessibilityLabel={`删除相册图片${index + 1}`}
              disabled={disabled}
              hitSlop={8}
              style={styles.remove}
              onPress={() => onChange(value.filter((_, place) => place !== index))}
            >
              <Ionicons name="close" size={16} color="#FFFFFF" />
            </Press>
          </View>
        ))}
        {value.length < ALBUM_SIZE && (
          <Press
            accessibilityLabel="添加相册图片"
            disabled={disabled}
            style={[formStyles.blank, styles.tile]}
            onPress={onAdd}
          >
            <Ionicons name="add" size={28} color={HOME_COLORS.primaryEnd} />
          </Press>
        )}
      </View>
    </View>
  );
}

/**
 * Pictures and the adding tile share `tile`, which keeps them the same size in the wrapped row.
 */
const styles = StyleSheet.create({
  tile: { width: 72, height: 72, borderRadius: 12 },
  ground: { backgroundColor: HOME_COLORS.muted },
  remove: { position: 'absolute', top: 3, right: 3, padding: 4, borderRadius: 12, backgroundColor: '#171743A6' },
});
