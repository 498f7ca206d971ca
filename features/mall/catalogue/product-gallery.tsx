import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useTopPicture } from '@/ui/page/top-picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { MALL_COLORS } from '../kit/tokens';
import type { MallProduct } from '../records';
import { ProductPicture, useContentWidth } from './pieces';

const GAP = 8;

export function ProductGallery({ product }: { product: MallProduct }) {
  const [shown, setShown] = useState(0);
  const shape = useTopPicture(1.16);
  const thumbnailSize = Math.min(86, (useContentWidth() - 3 * GAP) / 4);
  const pictures = [...new Set([product.cover_image, ...product.gallery])].filter(Boolean);
  const hasSeveral = pictures.length > 1;

  return (
    <>
      <View style={shape}>
        <ProductPicture source={pictures[shown]} style={styles.large} />
        {hasSeveral && <Text style={styles.counter}>{`${shown + 1}/${pictures.length}`}</Text>}
      </View>
      {hasSeveral && (
        <ScrollView
          horizontal
          accessibilityRole="tablist"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.thumbnails}
        >
          {pictures.map((picture, index) => (
            <Press
              key={picture}
              accessibilityRole="tab"
              accessibilityLabel={`查看第 ${index + 1} 张商品图片`}
              aria-selected={index === shown}
              style={[styles.thumbnail, { width: thumbnailSize }, index === shown && styles.current]}
              onPress={() => setShown(index)}
            >
              <ProductPicture source={picture} style={styles.small} />
            </Press>
          ))}
        </ScrollView>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  large: { flex: 1, borderRadius: 20 },
  counter: {
    ...TEXT.note,
    position: 'absolute',
    right: 12,
    bottom: 12,
    paddingVertical: 3,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(40, 22, 79, 0.6)',
    color: MALL_COLORS.surface,
  },
  thumbnails: { gap: GAP },
  thumbnail: { overflow: 'hidden', borderWidth: 2, borderColor: MALL_COLORS.surface, borderRadius: 14 },
  current: { borderColor: MALL_COLORS.primary },
  small: { aspectRatio: 1.16 },
});
