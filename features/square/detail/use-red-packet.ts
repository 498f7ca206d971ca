import { useCallback } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { useAppConfig } from '@/core/api/app-config';
import { asText } from '@/core/api/readers';
import { lastFailure } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { useAction } from '@/core/use-action';
import { toastFailure } from '@/ui/overlay/failure-toast';

import { getSquareGoodsRedPacketClaimList, openSquareGoodsRedPacket } from '../api';
import type { SquareGoods, SquareRedPacketClaims } from '../records';
import { requireViewer } from './viewer';

const NO_CLAIMS: SquareRedPacketClaims = { ling_list: [], ling_total: null };

/** The red packet of the post `id`: who has claimed what, and the viewer's own claim. */
export function useRedPacket(id: string) {
  const [load, loader] = useLoader<SquareRedPacketClaims>(accountSessionGuard);
  const [opening, run] = useAction();
  const moneyName = asText(useAppConfig().site_moneyname);

  const loadClaims = useCallback(
    async (post: SquareGoods) => {
      await loader.load('quiet', async (signal) =>
        post.id && post.hongbaobody
          ? (await getSquareGoodsRedPacketClaimList({ id: post.id, signal })).data
          : NO_CLAIMS,
      );
      const failure = lastFailure(loader.get());
      if (failure) toastFailure(failure.error, '红包领取记录加载失败');
    },
    [loader],
  );

  /** The amount won; null for a press that was one too many, and where the service tells none. */
  async function open(post: SquareGoods): Promise<string | null> {
    let won: string | null = null;
    await run('open', async (isHere) => {
      const viewer = await requireViewer(id);
      if (!viewer) return;
      won = (await openSquareGoodsRedPacket({ id: post.id, token: viewer.token })).data.money;
      if (isHere()) void loadClaims(post);
    });
    return won;
  }

  const { ling_list, ling_total } = load.is === 'ready' ? load.data : NO_CLAIMS;
  return {
    loadClaims,
    open,
    /** For `DetailBody`. */
    shown: {
      moneyName,
      openingRedPacket: opening !== null,
      redPacketClaims: ling_list,
      redPacketClaimTotal: ling_total,
    },
  };
}
