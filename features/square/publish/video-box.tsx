import { StyleSheet, View } from 'react-native';

import type { PublishVideoAsset } from '@/core/api/video-upload';
import { Looping } from '@/ui/looping';
import { InlineVideo } from '@/ui/media/inline-video';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';

import { RemoveButton } from './controls';
import { look, skin } from './look';
import { formatPublishVideoSize } from './media/rules';

const TRACK = 160;
const SLIDE = { times: [0, 1200], transform: { translateX: [-TRACK, TRACK] } };

type VideoBoxProps = {
  video: PublishVideoAsset | null;
  isProcessing: boolean;
  isUploading: boolean;
  disabled: boolean;
  onRemove: () => void;
};

export function VideoBox({ video, isProcessing, isUploading, disabled, onRemove }: VideoBoxProps) {
  if (isProcessing) {
    return (
      <View style={styles.box}>
        <VideoLoadingOverlay label="视频处理中" />
      </View>
    );
  }
  if (!video) return null;
  return (
    <View style={styles.box}>
      <View style={styles.player}>
        <InlineVideo key={video.uri} source={video.uri} contentFit="contain" />
      </View>
      <View style={[look.row, styles.caption]}>
        <Text numberOfLines={1} style={[look.note, look.fill]}>
          {video.displayName}
        </Text>
        <Text style={look.note}>{formatPublishVideoSize(video.size)}</Text>
      </View>
      <RemoveButton accessibilityLabel="删除视频" size={30} disabled={disabled} onPress={onRemove} />
      {isUploading && <VideoLoadingOverlay label="视频上传中" />}
    </View>
  );
}

function VideoLoadingOverlay({ label }: { label: string }) {
  return (
    <View style={styles.veil}>
      <Spinner size="small" color={skin.onSoft} />
      <Text style={look.title}>{label}</Text>
      <View style={styles.track}>
        <Looping motion={SLIDE} style={styles.bar} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { height: 210, overflow: 'hidden', borderRadius: 10, backgroundColor: '#03060F' },
  player: { flex: 1, minHeight: 0 },
  caption: { height: 30, paddingHorizontal: 10 },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    backgroundColor: 'rgba(3, 6, 15, 0.78)',
  },
  track: { width: TRACK, height: 3, overflow: 'hidden', borderRadius: 2, backgroundColor: skin.line },
  bar: { width: 56, height: 3, borderRadius: 2, backgroundColor: skin.onSoft },
});
