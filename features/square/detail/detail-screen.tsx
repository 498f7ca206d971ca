import { useLocalSearchParams, useNavigation } from 'expo-router';
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createDeeds } from '@/core/deeds';
import { errorText } from '@/core/errors';
import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { AppList } from '@/ui/list/list';
import { PageState } from '@/ui/page/page-state';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { CommentActionDialog } from '../comments/action-dialog';
import { CommentCard } from '../comments/comment-card';
import { CommentComposer } from '../comments/comment-composer';
import { useComments } from '../comments/use-comments';
import { DetailBody } from '../detail-body/detail-body';
import { BareHeader } from '../detail-body/header';
import { sharePost } from '../detail-body/outside';
import { toggleLike } from '../like';
import { type SquareDetailRouteParams, openProfile } from '../open';
import { ListEmpty, ListFoot } from '../pieces/list-states';
import { Square, SquareColors, squareStyles } from '../pieces/look';
import { POST_FAILED, PostDeleted } from '../post';
import { getSquareDetailLockType } from '../rules';
import { PostMenu } from './post-menu';
import { type Payments, createPurchase } from './purchase';
import { PurchaseDialogs } from './purchase-dialogs';
import { ReportDrawer } from './report-drawer';
import { usePost } from './use-post';
import { useClaims, useRedPacket } from './use-red-packet';
import { useVote } from './use-vote';

/** Whoever leaves during a payment and comes back finds it running, and can't begin a second one. */
const payments: Payments = createDeeds(toastEnd);

/** Holding the rows on show in place would put one's own new comment out of sight. */
const SHOW_NEW_ROWS = { disabled: true };

export function SquareDetailScreen() {
  const id = getParamText(useLocalSearchParams<SquareDetailRouteParams>().id) || '0';
  const { top, bottom } = useSafeAreaInsets();
  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-bottom} style={styles.page}>
      {/* What scrolls away must not mix with the status bar. */}
      <View style={[squareStyles.column, { paddingTop: top }]}>
        {/* Nothing of one post may stand under the id of another. */}
        <PostPage key={id} id={id} />
      </View>
    </KeyboardAvoidingView>
  );
}

function PostPage({ id }: { id: string }) {
  const { top, bottom } = useSafeAreaInsets();
  const claims = useClaims();
  const held = usePost(id, claims.loadClaims);
  const redPacket = useRedPacket(id, held, claims);
  const comments = useComments(id, held);
  const vote = useVote(id, held, comments.showSent);
  const { isFocused } = useNavigation();
  const [purchase] = useState(() => createPurchase(id, held, payments, isFocused));
  const { checking } = useStore(purchase);
  // They look for themselves at what they pay for, which may be another post than this.
  const [paying] = useDeeds(null, payments);
  const [drawer, setDrawer] = useState<'menu' | 'report' | null>(null);

  const { post } = held;
  const { list } = comments;
  const room = { ...styles.content, paddingTop: Math.max(12 - top, 8) };

  if (!post) {
    const retry = () => {
      void held.reload('first');
      list.start();
    };
    return (
      <View style={room}>
        <BareHeader />
        <NoPost error={held.error} onRetry={retry} />
      </View>
    );
  }

  return (
    <>
      <AppList
        {...list.listProps}
        renderItem={({ item }) => (
          <CommentCard
            commentItem={item}
            onUserPress={openProfile}
            onLikePress={comments.like}
            onReplyPress={comments.answer}
            onActionPress={comments.askFor}
          />
        )}
        maintainVisibleContentPosition={SHOW_NEW_ROWS}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={room}
        onRefresh={() => {
          void held.reload();
          void list.refresh();
        }}
        header={
          <DetailBody
            item={post}
            {...vote}
            {...redPacket}
            purchasingLockType={checking || (paying === id ? getSquareDetailLockType(post) : '')}
            mayPurchase={paying === null}
            onPurchasePress={purchase.press}
            onLikePress={() => toggleLike({ ...post, id })}
            onSharePress={() => sharePost(post)}
            onMorePress={() => setDrawer('menu')}
            onReportPress={() => setDrawer('report')}
          />
        }
        ListEmptyComponent={
          <ListEmpty list={list} icon="chatbubble-ellipses-outline" loadingText="正在加载详情" emptyText="暂无评论" />
        }
        footer={<ListFoot list={list} />}
      />
      <CommentComposer
        to_name={comments.target?.to_name ?? ''}
        sendingComment={comments.sendingComment}
        bottomInset={bottom}
        onSubmit={comments.send}
        onCancelReply={comments.cancelReply}
      />
      <CommentActionDialog comments={comments} />
      <PurchaseDialogs post={post} purchase={purchase} />
      <PostMenu id={id} authorId={post.user_id} visible={drawer === 'menu'} onClose={() => setDrawer(null)} />
      <ReportDrawer id={id} visible={drawer === 'report'} onClose={() => setDrawer(null)} />
    </>
  );
}

function NoPost({ error, onRetry }: { error: unknown; onRetry: () => void }) {
  if (!error) return <PageState is="loading" kit={Square} />;
  if (error instanceof PostDeleted)
    return <PageState is="empty" kit={Square} icon="trash-outline" text={error.message} />;
  return (
    <PageState
      is="failed"
      kit={Square}
      text={errorText(error, POST_FAILED)}
      actionLabel="重试"
      onActionPress={onRetry}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: SquareColors.ground },
  content: { paddingHorizontal: 12, paddingBottom: 24 },
});
