import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { asText } from '@/core/api/readers';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { openPost, openProfile } from '../open';
import { PlainAvatar } from '../pieces/avatar';
import { Count, LikeCount } from '../pieces/count';
import { SquareImageGrid } from '../pieces/image-grid';
import { PaidNotice } from '../pieces/lock-notice';
import { Square, SquareColors, squareStyles } from '../pieces/look';
import type { SquareGoods } from '../records';
import { isLockedPost } from '../rules';

type TopicPostCardProps = { item: SquareGoods; onLikePress: (item: SquareGoods) => void };

export const TopicPostCard = memo(function TopicPostCard({ item, onLikePress }: TopicPostCardProps) {
  const open = () => openPost(item.id);
  const isLocked = isLockedPost(item);
  return (
    <Square.Card style={styles.card}>
      <Press
        accessibilityLabel={`查看${item.userName || '用户'}的主页`}
        description={item.city && `发布于${item.city}`}
        style={styles.author}
        onPress={() => openProfile(item.user_id)}
      >
        <PlainAvatar source={item.userAvatar} size={40} />
        <View style={styles.fill}>
          <Text numberOfLines={1} style={styles.name}>
            {item.userName}
          </Text>
          {item.city !== '' && <Text numberOfLines={1} style={squareStyles.small}>{`发布于${item.city}`}</Text>}
        </View>
      </Press>
      <Press
        accessibilityLabel={isLocked || item.content ? undefined : '查看动态'}
        style={styles.content}
        onPress={open}
      >
        {isLocked ? <PaidNotice price={item.price} /> : <Content item={item} />}
      </Press>
      <View style={styles.counts}>
        <Text style={[squareStyles.small, styles.fill]}>{`浏览 ${asText(item.views)}`}</Text>
        <Count glyph="comment-processing-outline" label="查看评论" text={asText(item.comments)} onPress={open} />
        <LikeCount
          label="点赞动态"
          isLiked={item.is_like}
          text={asText(item.likes)}
          onPress={() => onLikePress(item)}
        />
      </View>
    </Square.Card>
  );
});

function Content({ item }: { item: SquareGoods }) {
  return (
    <>
      {item.content !== '' && (
        <Text numberOfLines={4} style={squareStyles.body}>
          {item.content}
        </Text>
      )}
      <SquareImageGrid images={item.mainImage} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: 10 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1 },
  name: { ...TEXT.label, color: SquareColors.text, fontWeight: '700' },
  content: { gap: 10 },
  counts: { flexDirection: 'row', alignItems: 'center', gap: 18, marginBottom: -4 },
});
