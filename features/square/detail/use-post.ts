import { useCallback, useEffect } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { requireSessionToken } from '@/core/account/session';
import { Refusal } from '@/core/errors';
import { lastFailure } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { toastFailure } from '@/ui/overlay/failure-toast';

import { getSquareGoodsDetail } from '../api';
import { squareChanges } from '../changes';
import { moveCount } from '../readings';
import type { SquareGoods } from '../records';
import { type Viewer, promptCircleLogin } from './viewer';

export const POST_FAILED = '动态详情加载失败';

export class PostDeleted extends Refusal {
  constructor() {
    super('帖子已删除');
  }
}

export type HeldPost = ReturnType<typeof usePost>;

/** The post of a detail screen. Its functions stay the same for as long as `id` and `loadRest` do. */
export function usePost(id: string, loadRest: (post: SquareGoods) => Promise<void>) {
  const [load, loader] = useLoader<SquareGoods>(accountSessionGuard);

  /** The newest record, also between two drawings. */
  const current = useCallback(() => {
    const now = loader.get();
    return now.is === 'ready' ? now.data : null;
  }, [loader]);

  /** Resolves with the record that this load brought: none where it failed, or a later one took its place. */
  const reload = useCallback(
    async (step: 'first' | 'refresh' = 'refresh'): Promise<SquareGoods | null> => {
      const brought: { post?: SquareGoods } = {};
      const ask = async (signal: AbortSignal) => (brought.post = await askPost(id, signal));
      await loader.load(step, ask, step === 'first' ? { drop: 'now' } : {});
      const post = current();
      if (post !== brought.post) return null;
      squareChanges.emit('changed', { id, fields: listFieldsOf(post) });
      await loadRest(post);
      return post;
    },
    [current, id, loader, loadRest],
  );
  useEffect(() => void reload('first'), [reload]);

  useEffect(
    () =>
      squareChanges.on('changed', (change) => {
        // A locked record lacks what was bought: only a load may open it.
        if (change.id === id) loader.change((post) => ({ ...post, ...change.fields, is_buy: post.is_buy }));
      }),
    [id, loader],
  );

  const countComment = useCallback(
    (viewer: Viewer, by: 1 | -1) => {
      const count = moveCount(current()?.ping_num, by);
      viewer.tell('changed', { id, fields: { ping_num: count, commentCount: count } });
    },
    [current, id],
  );

  const error = lastFailure(load)?.error;
  const isSignedOut = isLoginRequiredError(error);
  const post = load.is === 'ready' && !isSignedOut ? load.data : null;
  const isStanding = post !== null;
  useEffect(() => {
    if (isSignedOut) promptCircleLogin(id);
    else if (error && isStanding) toastFailure(error, POST_FAILED);
  }, [error, id, isSignedOut, isStanding]);

  return { post, error, current, reload, countComment, change: loader.change };
}

async function askPost(id: string, signal: AbortSignal) {
  const { data } = await getSquareGoodsDetail({ id, signal, token: await requireSessionToken() });
  if (!data) throw new PostDeleted();
  return data;
}

/** What a fresh detail knows better than the post's row in a list. */
function listFieldsOf(post: SquareGoods): Partial<SquareGoods> {
  return {
    is_like: post.is_like,
    viewUser: post.viewUser,
    ...(post.like_num !== undefined && { likeCount: post.like_num }),
    ...(post.ping_num !== undefined && { commentCount: post.ping_num }),
    ...(post.view_num !== undefined && { collectionCount: post.view_num }),
    ...(!Number.isNaN(post.is_buy) && { is_buy: post.is_buy }),
  };
}
