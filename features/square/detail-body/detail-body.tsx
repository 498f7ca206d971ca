import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ImagePreviewModal } from '@/ui/media/image-preview';
import { Text } from '@/ui/text';

import { openTopic } from '../open';
import { SquareLabelList } from '../pieces/label-list';
import { Square, SquareColors, squareStyles } from '../pieces/look';
import type { SquareGoods } from '../records';
import { getSquareDetailLockType } from '../rules';
import { DetailHeader, type HeaderPresses } from './header';
import { DetailLockedContent, type PurchaseProps } from './locked-content';
import { DetailMedia } from './media';
import { DetailPoll, type DetailPollProps } from './poll';
import { RecommendList } from './recommend-list';
import { SquareRedPacket, type SquareRedPacketProps } from './red-packet';
import { DetailStats } from './stats';
import { DetailTextBlocks } from './text-blocks';

const CLOSED = -1;

type DetailBodyProps = HeaderPresses &
  PurchaseProps &
  DetailPollProps &
  Omit<SquareRedPacketProps, 'claims' | 'lingTotal'> & {
    item: SquareGoods;
    redPacketClaims: SquareRedPacketProps['claims'];
    redPacketClaimTotal: SquareRedPacketProps['lingTotal'];
    onLikePress: () => void;
  };

/** All that stands above the comments. */
export function DetailBody(props: DetailBodyProps) {
  const { item, onLikePress } = props;
  const [previewIndex, setPreviewIndex] = useState(CLOSED);
  const lock = getSquareDetailLockType(item);
  return (
    <View style={styles.body}>
      <DetailHeader {...props} />
      <Square.Card>
        {lock ? (
          <DetailLockedContent {...props} lock={lock} />
        ) : (
          <>
            <DetailTextBlocks item={item} />
            <SquareRedPacket {...props} claims={props.redPacketClaims} lingTotal={props.redPacketClaimTotal} />
            <DetailPoll {...props} />
            <DetailMedia item={item} onPreviewPress={setPreviewIndex} />
            <SquareLabelList tags={item.label} onTopicPress={openTopic} />
            <DetailStats item={item} onLikePress={onLikePress} />
          </>
        )}
      </Square.Card>
      <RecommendList item={item} />
      <Text accessibilityRole="header" style={[squareStyles.heading, styles.commentTitle]}>
        最新评论<Text style={styles.commentCount}>({item.comments})</Text>
      </Text>
      <ImagePreviewModal
        imageUrls={item.mainImage}
        initialIndex={previewIndex}
        onClose={() => setPreviewIndex(CLOSED)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: 10, paddingBottom: 10 },
  commentTitle: { marginTop: 6, paddingHorizontal: 4 },
  commentCount: { color: SquareColors.muted, fontSize: 13, fontWeight: '400' },
});
