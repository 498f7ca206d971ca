import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import { COLORS } from '../colors';
import { type Draft, type RecordEditor, mayAdd } from './editor';

export function Screenshots({ draft, editor }: { draft: Draft; editor: RecordEditor }) {
  return (
    <View style={styles.grid}>
      {draft.pictures.map(({ tempId, uri, uploadedUrl }) => (
        <View key={tempId}>
          <Picture
            source={uri}
            style={[styles.tile, styles.picture]}
            standIn={<MaterialCommunityIcons name="image-off-outline" size={24} color={COLORS.faint} />}
          />
          {uploadedUrl === null ? (
            <View style={[styles.tile, styles.veil]}>
              <ActivityIndicator size="small" color="#FFFFFF" />
            </View>
          ) : (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="删除图片"
              hitSlop={8}
              disabled={draft.isSaving}
              style={styles.remove}
              onPress={() => editor.remove(tempId)}
            >
              <MaterialCommunityIcons name="close" size={14} color="#FFFFFF" />
            </Pressable>
          )}
        </View>
      ))}
      {mayAdd(draft) && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="上传图片"
          disabled={draft.isSaving}
          style={({ pressed }) => [styles.tile, styles.add, (pressed || draft.isSaving) && styles.dimmed]}
          onPress={editor.add}
        >
          <MaterialCommunityIcons name="plus" size={26} color={COLORS.accent} />
          <Text style={styles.addLabel}>上传</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  tile: { width: 78, height: 78, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  picture: { backgroundColor: COLORS.wash },
  veil: { position: 'absolute', backgroundColor: 'rgba(5, 10, 24, 0.6)' },
  remove: {
    position: 'absolute',
    top: 4,
    right: 4,
    padding: 4,
    borderRadius: 11,
    backgroundColor: 'rgba(5, 10, 24, 0.72)',
  },
  add: { borderWidth: 1, borderStyle: 'dashed', borderColor: COLORS.faint },
  dimmed: { opacity: 0.6 },
  addLabel: { color: COLORS.accent, fontSize: 12, lineHeight: 16 },
});
