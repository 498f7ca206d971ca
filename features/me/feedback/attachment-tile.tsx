import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet } from 'react-native';

import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { darkStyles } from '../kit/dark-look';
import type { FeedbackAttachment } from '../records';

/** The attachment that was pressed, among those of its report. */
export type Preview = { shown: FeedbackAttachment; among: FeedbackAttachment[] };

type AttachmentTileProps = Preview & { side: number; videoName: string; onPreview: (preview: Preview) => void };

export function AttachmentTile({ shown, among, side, videoName, onPreview }: AttachmentTileProps) {
  const isImage = shown.type === 'image';
  return (
    <Press
      accessibilityLabel={isImage ? '查看图片附件' : '播放视频附件'}
      style={[darkStyles.centred, styles.tile, { width: side, height: side }]}
      onPress={() => onPreview({ shown, among })}
    >
      {isImage ? (
        <Picture
          source={shown.url}
          standIn={<MaterialCommunityIcons name="image-outline" size={26} color={Dark.skin.muted} />}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <>
          <MaterialCommunityIcons name="play-circle-outline" size={28} color={Dark.skin.onSoft} />
          <Text numberOfLines={2} style={[darkStyles.note, styles.name]}>
            {videoName}
          </Text>
        </>
      )}
    </Press>
  );
}

export const tileStyles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
});

const styles = StyleSheet.create({
  tile: { overflow: 'hidden', borderRadius: 12, backgroundColor: Dark.skin.soft },
  name: { maxWidth: '100%', paddingHorizontal: 6, textAlign: 'center' },
});
