import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { type Draft, type RecordEditor, mayAdd } from './editor';

const { skin } = Dark;

export function Screenshots({ draft, editor }: { draft: Draft; editor: RecordEditor }) {
  return (
    <View style={styles.grid}>
      {draft.pictures.map(({ tempId, uri, uploadedUrl }) => (
        <View key={tempId}>
          <Picture
            source={uri}
            style={[styles.tile, styles.picture]}
            standIn={<MaterialCommunityIcons name="image-off-outline" size={24} color={skin.muted} />}
          />
          {uploadedUrl === null ? (
            <View style={[styles.tile, styles.veil]}>
              <Dark.Wait />
            </View>
          ) : (
            <Press
              accessibilityLabel="删除图片"
              disabled={draft.isSaving}
              style={styles.removeReach}
              onPress={() => editor.remove(tempId)}
            >
              <View style={styles.remove}>
                <MaterialCommunityIcons name="close" size={14} color="#FFFFFF" />
              </View>
            </Press>
          )}
        </View>
      ))}
      {mayAdd(draft) && (
        <Press
          accessibilityLabel="上传图片"
          disabled={draft.isSaving}
          style={[styles.tile, styles.add]}
          onPress={editor.add}
        >
          <MaterialCommunityIcons name="plus" size={26} color={skin.onSoft} />
          <Text style={styles.addLabel}>上传</Text>
        </Press>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 4 },
  tile: { width: 78, height: 78, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  picture: { backgroundColor: skin.soft },
  veil: { position: 'absolute', backgroundColor: 'rgba(5, 10, 24, 0.6)' },
  /** As wide as a finger, in the tile's corner. */
  removeReach: { position: 'absolute', top: 0, right: 0, padding: 4, paddingBottom: 14, paddingLeft: 14 },
  remove: { padding: 4, borderRadius: 11, backgroundColor: 'rgba(5, 10, 24, 0.72)' },
  add: { borderWidth: 1, borderStyle: 'dashed', borderColor: skin.muted },
  addLabel: { ...TEXT.note, color: skin.onSoft },
});
