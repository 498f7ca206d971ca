/*
 * Draws one photo of the wall from its thumbnail and reports its index when pressed.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { RowPicture } from '@/ui/list/row-picture';
import { Press } from '@/ui/skinned/press';

import type { TournamentPhoto } from '../records';
import { getPhotoAspectRatio } from './photo-rules';

/**
 * `onPress` is given the index, so one function serves all tiles and `memo` can skip those whose
 * props stay the same.
 */
type PhotoTileProps = { index: number; item: TournamentPhoto; onPress: (index: number) => void };

/** A photo that can't be shown keeps its place in the list, so that the viewer counts like the wall. */
export const PhotoTile = memo(function PhotoTile({ index, item, onPress }: PhotoTileProps) {
  const aspectRatio = getPhotoAspectRatio(item);
  // The wall draws `thumb_url` and the viewer opens `url`, so both are needed. The ratio is needed
  // too, because the width is 100% and only the ratio gives the height.
  if (!item.thumb_url || !item.url || !aspectRatio) return null;
  return (
    <Press accessibilityLabel="查看赛事原图" style={styles.tile} onPress={() => onPress(index)}>
      <RowPicture
        source={item.thumb_url}
        cachePolicy="memory-disk"
        priority="high"
        style={[styles.photo, { aspectRatio }]}
      />
    </Press>
  );
});

const styles = StyleSheet.create({
  tile: { padding: 4 },
  photo: { width: '100%', borderRadius: 10, backgroundColor: '#141B3A' },
});
