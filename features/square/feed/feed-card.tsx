/*
 * Draws one post of the feed as a card: badges, the author row, and then either the price notice
 * or the full content. A press layer covers the whole card and hands the post to onDetailPress.
 * The author row, voice pill and counts are lifted above that layer, so they can take presses of
 * their own. The card keeps no state: the post, the opening mark and both handlers come from
 * outside.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { UserAppearanceBadges } from '@/ui/people/appearance-badges';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';

import { formatSquareCount } from '../formats';
import { openProfile } from '../open';
import { SquareBadge } from '../pieces/badge';
import { Count, LikeCount } from '../pieces/count';
import { SquareImageGrid } from '../pieces/image-grid';
import { SquareLabelList } from '../pieces/label-list';
import { PaidNotice } from '../pieces/lock-notice';
import { Square, SquareColors, squareStyles } from '../pieces/look';
import { SquareUserMeta } from '../pieces/user-meta';
import { SquareVoicePill } from '../pieces/voice-pill';
import type { SquareGoods } from '../records';
import { isLockedPost, isPaidPost } from '../rules';
import { SquareAvatar, SquareGroupInfo, SquareViewerAvatars, VideoPoster } from './card-pieces';

type Presses = { onDetailPress: (item: SquareGoods) => void; onLikePress: (item: SquareGoods) => void };

type SquareFeedCardProps = Presses & {
  item: SquareGoods;
  /** The login is being checked before this post opens. */
  isOpening: boolean;
};

/**
 * Memo compares the props shallowly, so a card is skipped while its post object, isOpening and
 * both handlers stay the same. The screen has to pass handlers that keep their identity, since an
 * inline arrow would redraw the cards on each of its renders.
 */
export const SquareFeedCard = memo(function SquareFeedCard({ item, isOpening, ...presses }: SquareFeedCardProps) {
  // The layer is a sibling of the content, not its parent, so the card's other buttons don't sit
  // inside a button. It stays veiled for as long as isOpening lasts, not just while held down. The
  // badge row is mounted only if at least one badge will show. A locked post gets PaidNotice in
  // place of Content, so neither its like button nor its counts are mounted.
  return (
    <Square.Card style={styles.card}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="查看动态详情"
        aria-busy={isOpening}
        style={({ pressed }) => [styles.pressLayer, (pressed || isOpening) && styles.veil]}
        onPress={() => presses.onDetailPress(item)}
      >
        {isOpening && <Spinner color={SquareColors.accent} />}
      </Pressable>
      {(item.is_ding || item.is_tuijian || isPaidPost(item)) && (
        <View style={styles.badges}>
          <SquareBadge visible={item.is_ding}>置顶</SquareBadge>
          <SquareBadge visible={item.is_tuijian} color="green">
            推荐
          </SquareBadge>
          <SquareBadge visible={isPaidPost(item)}>付费</SquareBadge>
        </View>
      )}
      <Press style={[styles.author, styles.abovePressLayer]} onPress={() => openProfile(item.user_id)}>
        <SquareAvatar item={item} />
        <SquareUserMeta item={item} badges={<UserAppearanceBadges user={item} />} />
      </Press>
      {isLockedPost(item) ? <PaidNotice price={item.price} /> : <Content item={item} {...presses} />}
    </Square.Card>
  );
});

function Content({ item, onDetailPress, onLikePress }: Presses & { item: SquareGoods }) {
  // An empty string stands for a part the post doesn't have. Comparing with '' gives React a
  // boolean to skip, not a bare string. The place needs a latitude above 0 as well as an address.
  return (
    <>
      {item.content !== '' && (
        <Text numberOfLines={4} style={squareStyles.body}>
          {item.content}
        </Text>
      )}
      {item.voc !== '' && <SquareVoicePill item={item} place="list" style={styles.abovePressLayer} />}
      {item.vod_img !== '' && <VideoPoster source={item.vod_img} />}
      <SquareImageGrid images={item.mainImage} />
      <SquareLabelList tags={item.label} />
      {item.lat > 0 && item.address !== '' && (
        <View style={styles.address}>
          <MaterialCommunityIcons name="map-marker-outline" size={15} color={SquareColors.muted} />
          <Text numberOfLines={1} style={[squareStyles.small, styles.place]}>
            {item.address}
          </Text>
        </View>
      )}
      <SquareGroupInfo item={item} />
      <View collapsable={false} style={[styles.counts, styles.abovePressLayer]}>
        <Count glyph="shoe-print" text={formatSquareCount(item.views)} />
        <Count
          glyph="comment-processing-outline"
          label="查看评论"
          text={formatSquareCount(item.comments)}
          onPress={() => onDetailPress(item)}
        />
        <LikeCount
          label="点赞动态"
          isLiked={item.is_like}
          text={formatSquareCount(item.likes)}
          onPress={() => onLikePress(item)}
        />
        <SquareViewerAvatars item={item} />
      </View>
    </>
  );
}

/**
 * pressLayer has zIndex 1 and abovePressLayer 2, so a part without either lies under the layer and
 * leaves its taps to it. A new part that handles presses itself needs abovePressLayer, or the
 * layer takes them first.
 */
const styles = StyleSheet.create({
  card: { marginBottom: 10 },
  pressLayer: { ...StyleSheet.absoluteFill, zIndex: 1, justifyContent: 'center', borderRadius: 16 },
  veil: { backgroundColor: 'rgba(255, 255, 255, 0.5)' },
  abovePressLayer: { zIndex: 2 },
  badges: { flexDirection: 'row', gap: 6 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  address: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  place: { flexShrink: 1 },
  counts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 16, marginBottom: -4 },
});
