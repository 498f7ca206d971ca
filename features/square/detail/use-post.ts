import { useCallback, useEffect } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import type { OnShow } from '@/core/deeds';
import { LoginRequired } from '@/core/errors';
import { lastFailure } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { promptingLogin } from '@/shell/access/failures';
import { toastFailure } from '@/ui/overlay/failure-toast';

import { squareChanges } from '../changes';
import { postRoute } from '../open';
import { POST_FAILED, askPost, tellPost } from '../post';
import { moveCount } from '../readings';
import type { SquareGoods } from '../records';
import { getSquareDetailLockType } from '../rules';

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
      await loader.load(step, promptingLogin(ask, postRoute(id)), step === 'first' ? { drop: 'now' } : {});
      const post = current();
      if (post !== brought.post) return null;
      tellPost(id, post);
      await loadRest(post);
      return post;
    },
    [current, id, loader, loadRest],
  );
  useEffect(() => void reload('first'), [reload]);

  useEffect(
    () =>
      squareChanges.on('changed', ({ id: changed, fields }) => {
        const post = current();
        if (changed !== id || !post) return;
        // A locked record lacks what was bought: only a load may open it.
        const { is_buy, quan_buy } = post;
        loader.change((held) => ({ ...held, ...fields, is_buy, quan_buy }));
        if (getSquareDetailLockType({ ...post, ...fields }) !== getSquareDetailLockType(post)) void reload();
      }),
    [current, id, loader, reload],
  );

  const countComment = useCallback(
    (by: 1 | -1) => squareChanges.emit('changed', { id, fields: { comments: moveCount(current()?.comments, by) } }),
    [current, id],
  );

  const error = lastFailure(load)?.error;
  const isSignedOut = error instanceof LoginRequired;
  const post = load.is === 'ready' && !isSignedOut ? load.data : null;
  const isStanding = post !== null;
  useEffect(() => {
    if (error && isStanding) toastFailure(error, POST_FAILED);
  }, [error, isStanding]);

  const onShow: OnShow = { get: loader.get, readAgain: reload };
  return { post, error, current, reload, onShow, countComment, change: loader.change };
}
