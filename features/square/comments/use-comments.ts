import { useCallback, useEffect, useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { requireSessionToken } from '@/core/account/session';
import { createQueue } from '@/core/async';
import { lastFailure } from '@/core/loading/loader';
import { useAction } from '@/core/use-action';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';

import { addSquareGoodsComment, editSquareGoodsComment, getSquareGoodsCommentList, likeSquareComment } from '../api';
import type { HeldPost } from '../detail/use-post';
import { type Viewer, promptCircleLogin, readViewer, requireViewer } from '../detail/viewer';
import type { SquareComment } from '../records';
import { showLikeFailure, showSignInFirst } from '../toasts';
import { usePagedList } from '../use-paged-list';
import { type SquareCommentAction, withAction, withLike, withNewRows } from './rows';

/** A reply hangs under the top-level comment `pid`, also where `answeredId` is one of its replies. */
export type ReplyTarget = { to_name: string; pid: string; answeredId: string };

export type Comments = ReturnType<typeof useComments>;

/** The comments of the post `id` and all that is done to them. What rows are given stays the same function. */
export function useComments(id: string, countComment: HeldPost['countComment']) {
  const list = useCommentList(id);
  const { changeRows } = list;
  const [target, setTarget] = useState<ReplyTarget | null>(null);
  const [pending, setPending] = useState<SquareCommentAction | null>(null);
  const [sending, runSend] = useAction();
  const [acting, runAction] = useAction();

  /** Shows what the service answered to one comment, which counts once however many rows that is. */
  function showSent(viewer: Viewer, rows: SquareComment[], pid?: string) {
    if (rows.length === 0) return;
    countComment(viewer, 1);
    if (list.loader.get().is === 'ready') changeRows((held) => withNewRows(held, rows, pid));
    else list.start();
  }

  const send = (content: string, onSent: () => void) =>
    runSend('send', async () => {
      try {
        const viewer = await requireViewer(id);
        if (!viewer) return;
        const { pid, to_name } = target ?? {};
        const { data } = await addSquareGoodsComment({ goods_id: id, content, pid, to_name, token: viewer.token });
        showSent(viewer, data, pid);
        setTarget(null);
        onSent();
      } catch (error) {
        toastFailure(error, '评论发送失败');
      }
    });

  // The service toggles: were two answers to cross, the row would end on the wrong one.
  const [inTurn] = useState(createQueue);
  const like = useCallback(
    async (commentId: string) => {
      if (!commentId) return;
      try {
        const viewer = await readViewer();
        if (!viewer) return showSignInFirst();
        await inTurn(async () => {
          if (!viewer.isCurrent()) return;
          const { msg } = await likeSquareComment({ id: commentId, token: viewer.token });
          changeRows((rows) => withLike(rows, commentId, msg === '点赞成功'));
        });
      } catch (error) {
        showLikeFailure(error, '评论点赞失败');
      }
    },
    [changeRows, inTurn],
  );

  async function perform(action: SquareCommentAction) {
    // The question may have been closed during the call, and another asked.
    const close = () => setPending((now) => (now === action ? null : now));
    try {
      const viewer = await requireViewer(id);
      if (!viewer) return close();
      const { type, num } = action;
      const { msg } = await editSquareGoodsComment({ id: action.id, type, num, goods_id: id, token: viewer.token });
      changeRows((rows) => withAction(rows, action));
      if (type === 'del') {
        countComment(viewer, -1);
        setTarget((now) => (now?.pid === action.id || now?.answeredId === action.id ? null : now));
      }
      showAppToast({ message: msg });
      close();
    } catch (error) {
      toastFailure(error, '评论操作失败');
    }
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

    pending,
    askFor: setPending,
    isActing: acting !== null,
    confirm: () => void (pending && runAction('edit', () => perform(pending))),
  };
}

function useCommentList(id: string) {
  const askPage = useCallback(
    async (page: number, signal: AbortSignal) =>
      (await getSquareGoodsCommentList({ id, page, signal, token: await requireSessionToken() })).data.data,
    [id],
  );
  const list = usePagedList(askPage, { failed: '评论列表加载失败', account: accountSessionGuard });

  const error = lastFailure(list.load)?.error;
  useEffect(() => {
    if (isLoginRequiredError(error)) promptCircleLogin(id);
  }, [error, id]);

  return list;
}
