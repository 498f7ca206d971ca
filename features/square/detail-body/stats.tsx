import { StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import { formatSquareCount } from '../formats';
import { Count, LikeCount } from '../pieces/count';
import { SquareColors, squareStyles } from '../pieces/look';
import { isSet } from '../readings';
import type { SquareGoods } from '../records';

export function DetailStats({ item, onLikePress }: { item: SquareGoods; onLikePress: () => void }) {
  return (
    <View style={styles.stats}>
      <View style={styles.likes}>
        <View style={squareStyles.row}>
          {item.viewUser.latestUserAvatar.slice(0, 4).map(({ src }, index) => (
            <Picture key={index} source={src} standIn={null} style={[styles.liker, index > 0 && styles.overlapping]} />
          ))}
        </View>
        <Text style={squareStyles.small}>{isSet(item.likes) ? `${item.likes}人` : '还没有人赞过~'}</Text>
      </View>
      <View style={styles.counts}>
        <Count glyph="shoe-print" text={formatSquareCount(item.views)} />
        <Count glyph="comment-processing-outline" text={formatSquareCount(item.comments)} />
        <LikeCount
          label="点赞动态"
          isLiked={item.is_like}
          likedColor="#FF6262"
          text={formatSquareCount(item.likes)}
          onPress={onLikePress}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  stats: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10, marginBottom: -4 },
  likes: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  liker: { width: 24, height: 24, borderRadius: 12, backgroundColor: SquareColors.line },
  overlapping: { marginLeft: -8 },
  counts: { flexDirection: 'row', gap: 14, marginLeft: 'auto' },
});
