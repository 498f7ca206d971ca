import type { VideoSource } from '@/core/api/video-upload';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';

import { ChoiceRow } from './choice-row';

type VideoSourceSheetProps = { visible: boolean; onClose: () => void; onChoose: (source: VideoSource) => void };

export function VideoSourceSheet({ onChoose, ...sheet }: VideoSourceSheetProps) {
  return (
    <AppBottomDrawer title="选择视频" closeAccessibilityLabel="关闭视频选择" {...sheet}>
      <ChoiceRow title="从相册选择" icon="image-multiple-outline" onPress={() => onChoose('library')} />
      <ChoiceRow title="拍摄视频" icon="video-outline" onPress={() => onChoose('camera')} />
    </AppBottomDrawer>
  );
}
