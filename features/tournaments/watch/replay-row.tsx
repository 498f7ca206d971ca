/*
 * Draws one line of the replay list: a thumbnail with its length on the left, then the title, the
 * sides and the publishing facts. An optional text that is empty is not drawn and takes no space.
 * The host decides on the picture's width and on what a tap does.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { RowPicture } from '@/ui/list/row-picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { TournamentReplay } from '../records';
import { rowSidesText } from './replays';

type ReplayRowProps = {
  item: TournamentReplay;
  imageWidth: number;
  /**
   * Takes the item, so that the host can hand the same function to every row instead of a closure
   * for each.
   */
  onPress: (item: TournamentReplay) => void;
};

/**
 * Skips rendering as long as item, imageWidth and onPress stay identical; an inline onPress from
 * the host would undo that. The icon is drawn before the picture and so lies under it, to be seen
 * where no cover is shown.
 */
export const ReplayRow = memo(function ReplayRow({ item, imageWidth, onPress }: ReplayRowProps) {
  const { cover, title, tag_text, duration_text } = item;
  const sides = rowSidesText(item);
  // Empty texts are dropped before joining, so the dot stands only between two texts and never
  // beside a single one.
  const meta = [item.publish_time_text, item.view_count_text].filter(Boolean).join('  ·  ');
  return (
    <Press style={styles.row} onPress={() => onPress(item)}>
      <View style={[styles.thumbnail, { width: imageWidth }]}>
        <MaterialCommunityIcons name="play-circle-outline" size={26} color="#7A76A6" />
        <RowPicture source={cover} style={StyleSheet.absoluteFill} />
        {!!duration_text && <Text style={styles.duration}>{duration_text}</Text>}
      </View>
      <View style={styles.facts}>
        <View style={styles.head}>
          {!!tag_text && (
            <Text numberOfLines={1} style={styles.tag}>
              {tag_text}
            </Text>
          )}
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
        </View>
        {sides !== '' && (
          <Text numberOfLines={1} style={styles.sides}>
            {sides}
          </Text>
        )}
        {meta !== '' && (
          <Text numberOfLines={1} style={styles.meta}>
            {meta}
          </Text>
        )}
      </View>
    </Press>
  );
});

/**
 * In facts and title, minWidth 0 lets long text shrink and be cut instead of widening the row. The
 * tag's maxWidth of 45% keeps room for the title beside it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  thumbnail: {
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 10,
    backgroundColor: '#1A2145',
  },
  duration: {
    ...TEXT.caption,
    position: 'absolute',
    right: 4,
    bottom: 4,
    overflow: 'hidden',
    paddingHorizontal: 5,
    borderRadius: 5,
    backgroundColor: 'rgba(5, 10, 24, 0.8)',
    color: '#FFFFFF',
  },
  facts: { flex: 1, minWidth: 0, gap: 3 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  tag: {
    ...TEXT.caption,
    maxWidth: '45%',
    overflow: 'hidden',
    paddingHorizontal: 6,
    borderRadius: 6,
    backgroundColor: 'rgba(142, 69, 255, 0.3)',
    color: '#DCC8FF',
  },
  title: { ...TEXT.body, flex: 1, minWidth: 0, color: '#F4F0FF', fontWeight: '700' },
  sides: { ...TEXT.note, color: '#B9B5D6' },
  meta: { ...TEXT.caption, color: '#9A96BC' },
});
