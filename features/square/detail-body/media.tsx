import { StyleSheet, View } from 'react-native';

import { InlineVideo } from '@/ui/media/inline-video';
import { Picture } from '@/ui/media/picture';

import { SquareImageGrid } from '../pieces/image-grid';
import { SquareVoicePill } from '../pieces/voice-pill';
import type { SquareGoods } from '../records';

export function DetailMedia({ item, onPreviewPress }: { item: SquareGoods; onPreviewPress: (index: number) => void }) {
  const { voc, vod, vod_img, mainImage } = item;
  const cover = <Picture source={vod_img} standIn={null} style={styles.cover} />;
  return (
    <>
      {voc !== '' && <SquareVoicePill item={item} place="detail" />}
      {(vod !== '' || vod_img !== '') && (
        <View style={styles.screen}>{vod ? <InlineVideo key={vod} source={vod} cover={cover} /> : cover}</View>
      )}
      <SquareImageGrid images={mainImage} singleHeight={210} onTilePress={onPreviewPress} />
    </>
  );
}

const styles = StyleSheet.create({
  screen: { aspectRatio: 16 / 9, overflow: 'hidden', borderRadius: 10, backgroundColor: '#0B1026' },
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
