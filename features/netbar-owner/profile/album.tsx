import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { panelStyles } from '@/features/home-netbar/panel-styles';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { formStyles } from '../form-pieces';
import { ALBUM_SIZE } from './rules';

type AlbumProps = { value: string[]; disabled: boolean; onAdd: () => void; onChange: (album: string[]) => void };

export function Album({ value, disabled, onAdd, onChange }: AlbumProps) {
  return (
    <View style={formStyles.field}>
      <View style={panelStyles.row}>
        <Text style={[formStyles.label, panelStyles.grow]}>门店相册</Text>
        <Text style={panelStyles.note}>{`${value.length}/${ALBUM_SIZE}`}</Text>
      </View>
      <View style={formStyles.wrap}>
        {value.map((source, index) => (
          <View key={`${index}:${source}`}>
            <Picture source={source} standIn={null} style={[styles.tile, styles.ground]} />
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={`删除相册图片${index + 1}`}
              disabled={disabled}
              hitSlop={8}
              style={[styles.remove, disabled && formStyles.dimmed]}
              onPress={() => onChange(value.filter((_, place) => place !== index))}
            >
              <Ionicons name="close" size={16} color="#FFFFFF" />
            </Pressable>
          </View>
        ))}
        {value.length < ALBUM_SIZE && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="添加相册图片"
            disabled={disabled}
            style={[formStyles.blank, styles.tile, disabled && formStyles.dimmed]}
            onPress={onAdd}
          >
            <Ionicons name="add" size={28} color={HOME_COLORS.primaryEnd} />
          </Pressable>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { width: 72, height: 72, borderRadius: 12 },
  ground: { backgroundColor: HOME_COLORS.muted },
  remove: { position: 'absolute', top: 3, right: 3, padding: 4, borderRadius: 12, backgroundColor: '#171743A6' },
});
