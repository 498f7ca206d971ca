import { useCallback } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { beginAccountWork } from '@/core/account/work';
import { useAppConfig } from '@/core/api/app-config';
import { asText } from '@/core/api/readers';
import { lastFailure } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { promptLoginFor } from '@/shell/access/failures';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { useDeeds } from '@/ui/page/use-deeds';

import { getSquareGoodsRedPacketClaimList, openSquareGoodsRedPacket } from '../api';
import { isSamePerson } from '../comments/rows';
import { postRoute } from '../open';
import type { SquareGoods, SquareRedPacketClaims } from '../records';
import type { HeldPost } from './use-post';

const NO_CLAIMS: SquareRedPacketClaims = { ling_list: [], ling_total: null };

/** Who has claimed what of a post's red packet. */
export function useClaims() {
  const [load, loader] = useLoader<SquareRedPacketClaims>(accountSessionGuard);

  const loadClaims = useCallback(
    async (post: SquareGoods | null) => {
      await loader.load('quiet', async (signal) =>
        post?.id && post.hongbaobody
          ? (await getSquareGoodsRedPacketClaimList({ id: post.id, signal })).data
          : NO_CLAIMS,
      );
      const failure = lastFailure(loader.get());
      if (failure) toastFailure(failure.error, '红包领取记录加载失败');
    },
    [loader],
  );

  return { get: loader.get, loadClaims, claims: load.is === 'ready' ? load.data : null };
}

/** The red packet of the post `id`, as `DetailBody` takes it. */
export function useRedPacket(
  id: string,
  { current }: HeldPost,
  { get, loadClaims, claims }: ReturnType<typeof useClaims>,
) {
  const moneyName = asText(useAppConfig().site_moneyname);
  const readAgain = () => loadClaims(current());
  const [opening, run] = useDeeds({ get, readAgain });

  function heldClaims() {
    const now = get();
    return now.is === 'ready' ? now.data.ling_list : null;
  }

  /** The amount won; null for a press that was one too many, and where the service tells none. */
  async function open(): Promise<string | null> {
    const before = heldClaims();
    let myName = '';
    /** Stands in for a lost answer. Of a claimer the list tells no more than the name. */
    const ownNewClaim = () =>
      before &&
      heldClaims()?.find(
        ({ id: claim, nickname }) => isSamePerson(nickname, myName) && !before.some((row) => row.id === claim),
      );
    const end = await run('open', {
      prepare: async () => {
        myName = (await readSession())?.nickname ?? '';
        return beginAccountWork();
      },
      send: ({ token }) => openSquareGoodsRedPacket({ id: current()?.id ?? id, token }),
      take: () => void readAgain(),
      isDone: () => (before ? !!ownNewClaim() : undefined),
      done: (reply) => reply?.msg ?? '',
      failed: '红包领取失败',
    });
    if (!end || (end.is !== 'done' && promptLoginFor(end.error, postRoute(id)))) return null;
    if (end.is !== 'done') throw end.error;
    return (end.result ? end.result.data.money : ownNewClaim()?.money) || null;
  }

  return {
    moneyName,
    openingRedPacket: opening !== null,
    onOpenRedPacket: open,
    redPacketClaims: claims?.ling_list,
    redPacketClaimTotal: claims?.ling_total ?? null,
  };
}
