import { useCallback, useEffect, useState } from 'react';

import { getSessionToken } from '@/core/account/session';
import { wasRefused } from '@/core/api/api-error';
import { firstText } from '@/core/api/readers';
import { errorText } from '@/core/errors';
import { failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { type MineProfile, getMineProfile } from '@/core/profile/mine';
import { useAction } from '@/core/use-action';
import { openRoute } from '@/ui/page/open-route';

import {
  type OutfitItem,
  type OutfitShopInfo,
  applyOutfitGift,
  getOutfitBagList,
  getOutfitShopInfo,
  getOutfitShopList,
  purchaseOutfit,
} from '../outfit-api';
import { type OutfitMode, getOutfitAction } from './rules';

/** What the grid shows. The service knows a category by the position of its tab. */
type Shelf = { mode: OutfitMode; position: number };

const FIRST_SHELF: Shelf = { mode: 'shop', position: 0 };
const NO_ITEMS: OutfitItem[] = [];

const readAvatarUri = (profile: MineProfile | null) => firstText(profile?.avatar);

async function readShelf({ mode, position }: Shelf) {
  const token = await getSessionToken().catch(() => '');
  const [info, items, avatar] = await Promise.all([
    getOutfitShopInfo({ token }),
    (mode === 'shop' ? getOutfitShopList : getOutfitBagList)({ type: position, token }),
    token && getMineProfile({ token }).then(readAvatarUri, () => ''),
  ]);
  return { items, info: { ...info, avatar } };
}

export function useOutfits() {
  const [shelf, setShelf] = useState(FIRST_SHELF);
  const [load, loader] = useLoader<OutfitItem[]>();
  // Apart from the rows: it outlives a failed load and a change of mode.
  const [info, setInfo] = useState<OutfitShopInfo & { avatar: string }>({ categories: [], money: 0, avatar: '' });
  const [selected, setSelected] = useState<OutfitItem | null>(null);
  const [actionError, setActionError] = useState('');
  const [submitting, run] = useAction();

  const loadShelf = useCallback(
    (wanted: Shelf, step: 'first' | 'refresh' | 'quiet', drop: 'now' | 'if it fails') =>
      loader.load(
        step,
        async (signal) => {
          const read = await readShelf(wanted);
          if (!signal.aborted) setInfo(read.info);
          return read.items;
        },
        { drop },
      ),
    [loader],
  );
  useEffect(() => void loadShelf(FIRST_SHELF, 'first', 'now'), [loadShelf]);

  const select = useCallback((item: OutfitItem | null) => {
    setActionError('');
    setSelected(item);
  }, []);

  function show(change: Partial<Shelf>) {
    const next = { ...shelf, ...change };
    select(null);
    setShelf(next);
    // Shop and bag number their rows apart: one left under the other mode would buy or use something else.
    return loadShelf(next, 'first', next.mode === shelf.mode ? 'if it fails' : 'now');
  }

  /** An unanswered purchase may have been paid, and the service would charge a second try too. */
  async function checkBalance() {
    await loadShelf(shelf, 'quiet', 'if it fails');
    // The old balance would say that nothing was paid: without a new one, nothing is on offer.
    if (lastFailure(loader.get())) select(null);
  }

  const submit = (item: OutfitItem, action: 'buy' | 'use') =>
    run(action, async (isHere) => {
      setActionError('');
      try {
        await (action === 'buy' ? purchaseOutfit({ id: item.id }) : applyOutfitGift({ id: item.id, type: item.type }));
        if (isHere()) await show({ mode: 'bag' });
      } catch (error) {
        setActionError(errorText(error, '操作失败'));
        if (action === 'buy' && !wasRefused(error) && isHere()) await checkBalance();
      }
    });

  async function confirm() {
    if (!selected) return;
    const action = getOutfitAction(selected, info.money, shelf.mode);
    if (action === 'buy' || action === 'use') return submit(selected, action);
    select(null);
    if (action === 'recharge') openRoute('/home/recharge');
    if (action === 'publish') openRoute('/publish');
  }

  return {
    ...shelf,
    ...info,
    items: load.is === 'ready' ? load.data : NO_ITEMS,
    running: runningStep(load),
    loadError: failureText(load, '装扮加载失败'),
    show,
    refresh: () => void loadShelf(shelf, 'refresh', 'if it fails'),
    selected,
    select,
    close: () => {
      if (!submitting) select(null);
    },
    actionError,
    isSubmitting: submitting !== null,
    confirm,
  };
}
