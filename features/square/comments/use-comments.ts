import { useCallback, useState } from 'react';

import { accountSessionGuard, beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { beginAccountWork, callAsAccount } from '@/core/account/work';
import { createQueue } from '@/core/async';
import { promptingLogin, tellFailure } from '@/shell/access/failures';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { addSquareGoodsComment, editSquareGoodsComment, getSquareGoodsCommentList, likeSquareComment } from '../api';
import { LIKED } from '../like';
import { postRoute } from '../open';
import type { SquareComment } from '../records';
import { showLikeFailure } from '../toasts';
import { type AskPage, usePagedList } from '../use-paged-list';
import { type SquareCommentAction, findRow, hasNewOwn, isCarriedOut, withAction, withLike, withNewRows } from './rows';

/** A reply hangs under the top-level comment `pid`, also where `answeredId` is one of its replies. */
export type ReplyTarget = { to_name: string; pid: string; answeredId: string };

export type Comments = ReturnType<typeof useComments>;

/** The post above its comments, which tells how many they are. */
type Counted = { countComment: (by: 1 | -1) => void; reload: () => Promise<unknown> };

/** The comments of the post `id` and all that is done to them. What rows are given stays the same function. */
export function useComments(id: string, { countComment, reload }: Counted) {
  const list = useCommentList(id);
  const { loader, changeRows, dropRows } = list;
  const readAgain = async () => (await Promise.all([list.readAgain(), reload()]))[0];
  const onShow = { get: loader.get, readAgain };
  useRefreshOnFocus(readAgain);
  const [target, setTarget] = useState<ReplyTarget | null>(null);
  const [pending, setPending] = useState<SquareCommentAction | null>(null);
  const [sending, runSend] = useDeeds(onShow);
  const [acting, runAction] = useDeeds(onShow);
  const [, runLike] = useDeeds(onShow);

  const heldRows = useCallback((): SquareComment[] | null => {
    const now = loader.get();
    return now.is === 'ready' ? now.data.rows : null;
  }, [loader]);

  /** Shows what the service answered to one comment, which counts once however many rows that is. */
  function showSent(rows: SquareComment[], pid?: string) {
    if (rows.length === 0) return;
    countComment(1);
    if (heldRows()) changeRows((held) => withNewRows(held, rows, pid));
    else list.start();
  }

  async function send(content: string, onSent: () => void) {
    const { pid, to_name } = target ?? {};
    const before = heldRows();
    const end = await runSend('send', {
      prepare: () => beginAccountWork(),
      send: async ({ token }) => (await addSquareGoodsComment({ goods_id: id, content, pid, to_name, token })).data,
      take: (rows) => showSent(rows, pid),
      isDone: () => (before ? hasNewOwn(before, heldRows() ?? [], content) : undefined),
      failed: '评论发送失败',
    });
    if (end?.is === 'done') {
      // The user may have turned to somebody else meanwhile.
      setTarget((now) => (now === target ? null : now));
      onSent();
    } else if (end?.isSeen) {
      tellFailure(end.error, '评论发送失败', postRoute(id));
    }
  }

  // The service toggles: were two answers to cross, the row would end on the wrong one.
  const [inTurn] = useState(createQueue);
  const like = useCallback(
    async (commentId: string) => {
      if (!commentId) return;
      const ticket = beginAccountSessionRead();
      const end = await inTurn(async () => {
        if (!isAccountSessionReadCurrent(ticket)) return null;
        const isLiked = () => findRow(heldRows() ?? [], commentId)?.is_like;
        const wasLiked = isLiked();
        return runLike('like', {
          prepare: () => beginAccountWork(),
          send: ({ token }) => likeSquareComment({ id: commentId, token }),
          take: ({ msg }) => changeRows((rows) => withLike(rows, commentId, msg === LIKED)),
          isDone: () => isLiked() === !wasLiked,
          failed: '评论点赞失败',
          repeats: true,
        });
      });
      if (end?.isSeen && end.is !== 'done') showLikeFailure(end.error, '评论点赞失败');
    },
    [changeRows, heldRows, inTurn, runLike],
  );

  async function perform(action: SquareCommentAction) {
    const { type, num, isChild } = action;
    const end = await runAction('edit', {
      prepare: () => beginAccountWork(),
      send: async ({ token }) => (await editSquareGoodsComment({ id: action.id, type, num, goods_id: id, token })).msg,
      take: () => {
        if (type === 'del') countComment(-1);
        if (type !== 'del' || isChild) return changeRows((rows) => withAction(rows, action));
        dropRows((row) => row.id === action.id);
        // Its replies went with it, also those that nobody has seen here.
        void reload();
      },
      isDone: () => isCarriedOut(heldRows() ?? [], action),
      done: (said) => said ?? '',
      failed: '评论操作失败',
    });
    if (!end) return;
    if (end.is !== 'done') return end.isSeen && tellFailure(end.error, '评论操作失败', postRoute(id));
    // The question may have been closed during the call, and another asked.
    setPending((now) => (now === action ? null : now));
    if (end.isSeen) toastEnd(end);
    if (type === 'del') setTarget((now) => (now?.pid === action.id || now?.answeredId === action.id ? null : now));
  }

  return {
    list,
    showSent,
    like,

    target,
    answer: useCallback((next: ReplyTarget) => void (next.pid && setTarget(next)), []),
    cancelReply: () => setTarget(null),
    sendingComment: sending !== null,
    send,

    /** Nothing is asked about a comment that has gone meanwhile. */
    pending: pending && findRow(list.listProps.data, pending.id) ? pending : null,
    askFor: setPending,
    isActing: acting !== null,
    confirm: () => void (pending && perform(pending)),
  };
}

function useCommentList(id: string) {
  const askPage: AskPage<SquareComment> = useCallback(
    async (page, signal) => {
      const ask = () => callAsAccount((token) => getSquareGoodsCommentList({ id, page, signal, token }));
      return (await promptingLogin(ask, postRoute(id))(signal)).data.data;
    },
    [id],
  );
  return usePagedList(askPage, { failed: '评论列表加载失败', account: accountSessionGuard });
}
