import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { openPost } from '../open';
import { Square, SquareColors, squareStyles } from '../pieces/look';
import type { SquareGoods, SquareRecommended } from '../records';

export function RecommendList({ item }: { item: SquareGoods }) {
  if (item.tuijian.length === 0) return null;
  return (
    <Square.Card title="猜你喜欢">
      {item.tuijian.slice(0, 4).map((entry, index) => (
        <RecommendItem key={index} entry={entry} />
      ))}
    </Square.Card>
  );
}

function RecommendItem({ entry }: { entry: SquareRecommended }) {
  return (
    <Press style={styles.item} onPress={() => openPost(entry.id)}>
      <Picture source={entry.images} standIn={null} style={styles.thumbnail} />
      <View style={styles.lines}>
        <Text numberOfLines={1} style={styles.title}>
          {entry.content}
        </Text>
        <Text numberOfLines={1} style={squareStyles.small}>
          {`${entry.city}  浏览${entry.view_num}  赞${entry.like_num}`}
        </Text>
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  thumbnail: { width: 58, height: 58, borderRadius: 10, backgroundColor: SquareColors.inset },
  lines: { flex: 1, gap: 5 },
  title: { ...TEXT.body, color: SquareColors.text, fontWeight: '700' },
});
