/*
 * Holds the state of the outfit page and carries out its actions. One read fetches balance,
 * categories, rows and avatar together; the rows go to the loader, the rest to a store beside the
 * shelf. Confirming finds the item's action, then buys, uses or opens another page. How a purchase
 * or use ended comes back through the deeds shared by all visits to the page, and a finished
 * purchase leads on to the bag.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useMemo, useState } from 'react';

import { firstText } from '@/core/api/readers';
import { createDeeds } from '@/core/deeds';
import { failureText, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getMineProfile } from '@/core/profile/mine';
import { reminderOf } from '@/core/reminder';
import { createStore, updaterOf, useStore } from '@/core/store';
import { openRoute } from '@/ui/page/open-route';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { applyOutfitGift, getOutfitBagList, getOutfitShopInfo, getOutfitShopList, purchaseOutfit } from '../api';
import type { OutfitItem, OutfitShopInfo } from '../records';
import { createPurchase } from './purchase';
import { type OutfitMode, getOutfitAction, isBagItemUsing } from './rules';

/** What the grid shows. The service knows a category by the position of its tab. */
type Shelf = { mode: OutfitMode; position: number };
/** Apart from the rows: it outlives a failed load and a change of shelf. */
type Info = OutfitShopInfo & { avatar: string };

const AT_FIRST: Shelf & Info = { mode: 'shop', position: 0, categories: [], money: 0, avatar: '' };
const NO_ITEMS: OutfitItem[] = [];

/** They outlive the page: whoever comes back to a running purchase can't begin a second one. */
const deeds = createDeeds<'buy' | 'use'>(toastEnd, { openReminder: reminderOf('outfit') });
/**
 * Kept outside the hook, because the balance noted before a payment has to survive leaving the
 * page; otherwise the next press couldn't tell that the last one had paid.
 */
const purchase = createPurchase();

async function readShelf({ mode, position }: Shelf) {
  // If the shop info or the rows fail, the whole read fails. A failed profile only leaves the
  // avatar empty.
  const [info, items, avatar] = await Promise.all([
    getOutfitShopInfo(),
    (mode === 'shop' ? getOutfitShopList : getOutfitBagList)({ type: position }),
    getMineProfile().then(
      (profile) => firstText(profile?.avatar),
      () => '',
    ),
  ]);
  return { items, info: { ...info, avatar } };
}

export function useOutfits() {
  const [load, loader] = useLoader<OutfitItem[]>();
  const [shown] = useState(() => createStore(AT_FIRST));
  const [selected, setSelected] = useState<OutfitItem | null>(null);

  const { read, select, show } = useMemo(() => {
    const update = updaterOf(shown);

    async function ask(signal: AbortSignal) {
      const { items, info } = await readShelf(shown.get());
      // An aborted read must not write its balance and categories over newer ones.
      if (!signal.aborted) update(info);
      return items;
    }
    const read = (step: 'first' | 'refresh' | 'quiet', drop?: 'now' | 'if it fails') =>
      loader.load(step, ask, { drop });

    /** A doubt stays until its words have been closed. */
    function select(item: OutfitItem | null) {
      // Any other end is forgotten here, so that its error text doesn't appear under the next
      // item.
      if (deeds.get().end?.is !== 'unknown') deeds.forget();
      setSelected(item);
    }

    function show(change: Partial<Shelf>) {
      const { mode } = shown.get();
      select(null);
      update(change);
      // Shop and bag number their rows apart: one left under the other mode would buy or use something else.
      return read('first', shown.get().mode === mode ? 'if it fails' : 'now');
    }

    return { read, select, show };
  }, [loader, shown]);

  // Reads again at each focus, so the balance is renewed after coming back from recharging. The
  // void keeps the promise from being returned where a cleanup function is expected.
  useFocusEffect(useCallback(() => void read('quiet'), [read]));

  const [running, run] = useDeeds({ get: loader.get, readAgain: () => read('quiet') }, deeds);
  const { end } = useStore(deeds);
  const { mode, money, ...info } = useStore(shown);
  // It may have been set going before the page was left and opened again.
  useEffect(() => {
    // After a purchase the mode is still "shop", so the bag is opened; after a use it is "bag",
    // and only the sheet closes. Both ways forget the end through select, so it isn't handled
    // twice.
    if (end?.is !== 'done') return;
    if (mode === 'shop') void show({ mode: 'bag' });
    else select(null);
  }, [end, mode, show, select]);

  const buy = (item: OutfitItem) =>
    run('buy', {
      ...purchase(item, {
        // Asked afresh and not taken from the store, as the purchase compares the balance before
        // and after paying.
        readBalance: async () => (await getOutfitShopInfo()).money,
        findWare: async ({ id }) =>
          (await getOutfitShopList({ type: shown.get().position })).find((ware) => ware.id === id),
        send: purchaseOutfit,
        // The open sheet changes to the item with the new price, so the next press confirms that
        // price; the quiet read brings the grid up to date.
        showPrice: (ware) => {
          setSelected(ware);
          void read('quiet');
        },
      }),
      // The bag is read next.
      take: () => {},
    });

  const use = ({ id, type }: OutfitItem) =>
    run('use', {
      send: () => applyOutfitGift({ id, type }),
      // Judged by the rows loaded last: the item must be among them and marked as in use.
      isDone: () => {
        const now = loader.get();
        return now.is === 'ready' && now.data.some((item) => item.id === id && isBagItemUsing(item));
      },
      isHarmless: true,
      failed: '操作失败',
    });

  async function confirm() {
    if (!selected) return;
    const action = getOutfitAction(selected, money, mode);
    if (action === 'buy') return buy(selected);
    if (action === 'use') return use(selected);
    select(null);
    if (action === 'recharge') openRoute('/home/recharge');
    if (action === 'publish') openRoute('/publish');
  }

  return {
    ...info,
    mode,
    money,
    items: load.is === 'ready' ? load.data : NO_ITEMS,
    running: runningStep(load),
    loadError: failureText(load, '装扮加载失败'),
    show,
    refresh: () => void read('refresh', 'if it fails'),
    selected,
    select,
    // A running deed keeps the sheet open. After that, closing forgets even an end in doubt, which
    // select alone would keep.
    close: () => {
      if (running) return;
      deeds.forget();
      select(null);
    },
    actionError: end && end.is !== 'done' ? end.text : '',
    isSubmitting: running !== null,
    confirm,
  };
}
