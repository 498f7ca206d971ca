/*
 * Draws one comment with its author, actions and replies, and reports every press through the
 * handlers in its props. It keeps no state: likes, pins and deletions show once the parent passes
 * a changed comment. What the viewer may do is worked out from ids that the comment itself
 * carries, so the card needs no account. Replies get the same props and reuse the same small
 * pieces for likes and text actions.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { formatSquareDate } from '../formats';
import { PlainAvatar } from '../pieces/avatar';
import { SquareBadge } from '../pieces/badge';
import { LikeCount } from '../pieces/count';
import { Square, SquareColors, squareStyles } from '../pieces/look';
import type { SquareComment, SquareCommentReply } from '../records';
import { type SquareCommentAction, isSamePerson } from './rows';
import type { ReplyTarget } from './use-comments';

/**
 * Also sets the indent below the first line: 34 plus the row's gap of 8 puts the text at 42, right
 * under the name.
 */
const AVATAR = 34;

type CommentCardProps = {
  commentItem: SquareComment;
  onUserPress: (userId: string) => void;
  onLikePress: (id: string) => void;
  onReplyPress: (target: ReplyTarget) => void;
  onActionPress: (action: SquareCommentAction) => void;
};

/**
 * Tells whether the viewer is the post's author, not whether the comment's writer is. `ziji_id` is
 * the viewer and `fa_user_id` the author of the post.
 */
const wrotePost = (comment: SquareComment) => isSamePerson(comment.fa_user_id, comment.ziji_id);

/**
 * Viewers may delete what they wrote, and the post's author may delete anything beneath the post.
 * If viewer 7 wrote the post, a reply by user 8 can be deleted. `row` is the comment or one of its
 * replies, while the post's author is always read from the comment.
 */
const mayDelete = (row: SquareCommentReply, comment: SquareComment) =>
  isSamePerson(row.user_id, row.ziji_id) || wrotePost(comment);

/**
 * `memo` compares props by identity. Handlers must therefore stay the same between renders for it
 * to save work, and a changed comment must be a new object, since one changed in place would not
 * be drawn again.
 */
export const CommentCard = memo(function CommentCard(props: CommentCardProps) {
  // `props` is also kept whole, because each reply gets it by spreading.
  const { commentItem: comment, onUserPress, onLikePress, onReplyPress, onActionPress } = props;
  // `is_ding` decides both the label and the request of the pin action: a pinned comment sends
  // `num` 0 to unpin, another sends 1.
  const { id, nickname, is_ding } = comment;
  // Repeats the badges in words for the press's description. A condition that fails leaves a falsy
  // entry, which the filter drops, so a comment with neither mark gets an empty text.
  const marks = [isSamePerson(comment.user_id, comment.fa_user_id) && '作者', is_ding && '作者置顶'].filter(Boolean);
  return (
    <Square.Card style={styles.card}>
      <View style={styles.line}>
        <Press
          accessibilityLabel={`查看${nickname || '用户'}的主页`}
          description={marks.join('，')}
          style={[styles.line, styles.wide]}
          onPress={() => onUserPress(comment.user_id)}
        >
          <PlainAvatar source={comment.avatar} size={AVATAR} />
          <SquareBadge visible={isSamePerson(comment.user_id, comment.fa_user_id)}>作者</SquareBadge>
          <Text numberOfLines={1} style={[styles.name, styles.yielding]}>
            {nickname}
          </Text>
          <SquareBadge visible={is_ding} color="green">
            作者置顶
          </SquareBadge>
        </Press>
        <Likes label="点赞评论" row={comment} onLikePress={onLikePress} />
      </View>
      <View style={styles.indented}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[squareStyles.small, styles.yielding]}>
            {formatSquareDate(comment.create_time)}
            {comment.city && ` 来自${comment.city}`}
          </Text>
          {mayDelete(comment, comment) && (
            <Action
              text="删除"
              label="删除评论"
              onPress={() => onActionPress({ id, type: 'del', num: 0, isChild: false })}
            />
          )}
          {wrotePost(comment) && (
            <Action
              text={is_ding ? '取消置顶' : '置顶'}
              label={is_ding ? '取消置顶评论' : '置顶评论'}
              onPress={() => onActionPress({ id, type: 'top', num: is_ding ? 0 : 1, isChild: false })}
            />
          )}
        </View>
        <Press onPress={() => onReplyPress({ to_name: nickname, pid: id, answeredId: id })}>
          <Text style={squareStyles.body}>{comment.content}</Text>
        </Press>
        {comment.child.length > 0 && (
          <View style={styles.replies}>
            {comment.child.map((reply, index) => (
              <Reply key={index} {...props} reply={reply} />
            ))}
          </View>
        )}
      </View>
    </Square.Card>
  );
});

/**
 * Answering a reply keeps the thread one level deep. For reply 9 under comment 5, `pid` is 5 and
 * `answeredId` is 9; answering the comment itself sends 5 as both.
 */
function Reply(props: CommentCardProps & { reply: SquareCommentReply }) {
  const { reply, commentItem: comment, onLikePress, onReplyPress, onActionPress } = props;
  const { id, nickname, to_name } = reply;
  // Deleting from here sets `isChild` and adds `parentId`, so that the handler can tell under
  // which comment the reply stands.
  return (
    <View>
      <Press onPress={() => onReplyPress({ to_name: nickname, pid: comment.id, answeredId: id })}>
        <Text style={styles.replyText}>
          <Text style={styles.replyName}>{nickname}</Text>
          {to_name && ` 回复:${to_name}`}: {reply.content}
        </Text>
      </Press>
      <View style={styles.line}>
        <Text style={squareStyles.small}>{formatSquareDate(reply.create_time)}</Text>
        {mayDelete(reply, comment) && (
          <Action
            text="删除"
            label="删除回复"
            onPress={() => onActionPress({ id, type: 'del', num: 0, isChild: true, parentId: comment.id })}
          />
        )}
        <View style={styles.wide} />
        <Likes label="点赞回复" row={reply} onLikePress={onLikePress} />
      </View>
    </View>
  );
}

/**
 * `row` also accepts a whole comment, which has the fields of a reply that are used here.
 */
type LikesProps = Pick<CommentCardProps, 'onLikePress'> & { label: string; row: SquareCommentReply };

/**
 * Passes on only the id, so the handler is not told whether a comment or a reply was liked.
 */
const Likes = ({ label, row, onLikePress }: LikesProps) => (
  <LikeCount label={label} isLiked={row.is_like} text={String(row.like_num)} onPress={() => onLikePress(row.id)} />
);

/**
 * `text` is what is seen, while `label` also says whether a comment or a reply is meant. The rest
 * is just `onPress`.
 */
const Action = ({ text, label, ...press }: { text: string; label: string; onPress: () => void }) => (
  <Press {...press} accessibilityLabel={label} style={styles.action}>
    <Text style={[squareStyles.small, styles.actionText]}>{text}</Text>
  </Press>
);

/**
 * `wide` takes up free space, while `yielding` only lets a long text shrink so that the items
 * beside it keep their room. In `action`, the vertical margin of -12 cancels the padding of 12:
 * the touch area grows but the row's height does not.
 */
const styles = StyleSheet.create({
  card: { gap: 0, marginBottom: 8, padding: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1 },
  yielding: { flexShrink: 1 },
  name: { ...TEXT.body, color: SquareColors.text, fontWeight: '700' },
  indented: { gap: 6, marginTop: -3, marginLeft: AVATAR + 8 },
  // As high as a finger, without moving the row.
  action: { marginVertical: -12, marginHorizontal: -4, paddingVertical: 12, paddingHorizontal: 6 },
  actionText: { color: SquareColors.accent },
  replies: {
    gap: 4,
    paddingTop: 10,
    paddingBottom: 2,
    paddingHorizontal: 10,
    borderRadius: 10,
    backgroundColor: SquareColors.inset,
  },
  replyText: { ...TEXT.body, color: SquareColors.text },
  replyName: { fontWeight: '700' },
});
