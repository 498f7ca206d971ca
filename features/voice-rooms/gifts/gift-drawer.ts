/*
 * Keeps the choices made in the gift drawer, joins them with the catalogue and the room's state
 * into an offer, and sends the chosen gift. Opening resets the choice and starts reading balance
 * and catalogue, the choosing methods write to one store, and sendSelectedGift works from the
 * offer of that moment. A sending goes through the shared deeds, and onShow gives access to what
 * it is paid from, so that this can be read again afterwards.
 */
import type { Deeds, OnShow } from '@/core/deeds';
import { Refusal, errorText } from '@/core/errors';
import { type Load, type Loader, createLoader } from '@/core/loading/loader';
import type { getMineWalletInfo } from '@/core/profile/mine';
import { createStore, updaterOf } from '@/core/store';
import type { tellFailure } from '@/shell/access/failures';
import type { showAppToast } from '@/ui/overlay/toast';

import type * as api from '../api';
import type { VoiceRoomGiftCatalog, VoiceRoomGiftSource } from '../replies';
import type { LiveRoom } from '../room/live-room';
import type { RoomLayers } from '../room/room-layers';
import { formatGiftBalance } from '../room/rules';
import {
  type GiftChoices,
  NOBODY_TO_GIVE_TO,
  type VoiceRoomGiftTab,
  getGiftOffer,
  isGiftLocked,
  lockText,
} from './gift-offer';

const NO_GIFTS: VoiceRoomGiftCatalog = { gifts: [], nobleGifts: [], bagGifts: [] };

/**
 * Unless the load is ready this is one and the same empty catalogue, so callers need no case for
 * waiting or failure.
 */
export const giftsOf = (load: Load<VoiceRoomGiftCatalog>) => (load.is === 'ready' ? load.data : NO_GIFTS);

type GiftDrawerParts = {
  calls: Pick<typeof api, 'getVoiceRoomGiftCatalog' | 'sendVoiceRoomGift'>;
  readWallet: typeof getMineWalletInfo;
  /** Both are shared by all stays: a gift can end in the next one, whose drawer then shows what is left. */
  sends: Deeds<VoiceRoomGiftSource>;
  balance: Loader<string>;
  toast: typeof showAppToast;
  tellFailure: typeof tellFailure;
};

/** What is chosen in the gift drawer, and the sending of it. Lists and quantity outlive a closing. */
export function createGiftDrawer(
  room: Pick<LiveRoom, 'roomId' | 'state' | 'token' | 'setRoomError' | 'whileSending'>,
  layers: RoomLayers,
  { calls, readWallet, sends, balance, toast, tellFailure: tell }: GiftDrawerParts,
) {
  const choices = createStore<GiftChoices>({ tab: 'gift', giftId: '', chosenUids: [], quantity: 1 });
  const update = updaterOf(choices);
  const catalogue = createLoader<VoiceRoomGiftCatalog>();
  // Tells the openings apart: an answer may change the drawer only while the number is still that
  // of its own sending.
  let openings = 0;

  // A reply without a usable figure is made a failure, so that the loader does not take an empty
  // balance for a good one.
  async function askBalance() {
    const money = formatGiftBalance((await readWallet({ token: room.token() }))?.money);
    if (!money) throw new Refusal('用户余额刷新失败');
    return money;
  }

  const loadCatalogue = () =>
    catalogue.load('quiet', async (signal) => {
      try {
        return await calls.getVoiceRoomGiftCatalog({ token: room.token() });
      } catch (error) {
        // An aborted load has been given up, so its error is not shown in the room. It is thrown
        // on in either case, or the loader would not learn of the failure.
        if (!signal.aborted) room.setRoomError(errorText(error, '礼物列表加载失败'));
        throw error;
      }
    });

  /** What a gift from the bag has cost shows there, not in the balance. */
  const isFromBag = () => sends.get().running === 'bag';
  // Both methods ask anew which sending is running, so they follow it from bag to balance. With
  // nothing running they mean the balance.
  const onShow: OnShow = {
    get: () => (isFromBag() ? catalogue : balance).get(),
    readAgain: () => (isFromBag() ? loadCatalogue() : balance.load('quiet', askBalance, { drop: 'now' })),
  };

  const offer = () =>
    getGiftOffer(giftsOf(catalogue.get()), choices.get(), room.state.get(), sends.get().running !== null);

  async function sendSelectedGift() {
    const { gift, receiverUids, isBusy } = offer();
    if (isBusy) return;
    // The lock comes before the recipients, so a locked gift is named as the reason even when
    // nobody is chosen.
    if (gift && isGiftLocked(gift)) return toast({ type: 'warning', message: `${lockText(gift)}后才能赠送` });
    if (!gift || receiverUids.length === 0) return toast({ type: 'warning', message: NOBODY_TO_GIVE_TO });

    // Taken before the wait, because the drawer can be opened again and the quantity changed
    // before the answer is there.
    const opening = openings;
    const { quantity } = choices.get();
    // Also where it was the first of its tab: the list may have another first one afterwards.
    update({ giftId: gift.id });
    await room.whileSending(async () => {
      const end = await sends.run(gift.source, {
        send: () =>
          calls.sendVoiceRoomGift({
            roomId: room.roomId,
            giftSource: gift.source,
            ...(gift.source === 'bag' ? { giftBagId: gift.id } : { giftId: gift.id }),
            receiverUids,
            quantity,
            token: room.token(),
          }),
        take: ({ user_money }) => {
          // Goes through the loader as a newer reading, so that an older one still on its way to
          // the wallet cannot put its figure back.
          void balance.load('quiet', async () => formatGiftBalance(user_money));
          // Opened anew, the drawer is there for somebody else.
          if (opening !== openings) return;
          // Another sheet may have taken the drawer's place meanwhile, and close would take that
          // one away.
          if (layers.state.get().giftDrawerOpen) layers.close();
          update({ chosenUids: [] });
        },
        failed: '房间礼物发送失败',
        doubt: `${gift.title} ×${quantity} 可能已经送出，请核对${gift.source === 'bag' ? '背包' : '余额'}后再决定是否重送`,
      });
      // A doubt stands in the room until it has been read.
      if (end?.isSeen && end.is === 'refused') tell(end.error, end.text);
    });
  }

  return {
    choices,
    balance,
    catalogue,
    sends,
    onShow,
    offer,
    sendSelectedGift,

    /** With somebody chosen, or nobody yet. */
    open: (recipientUid = '') => {
      openings += 1;
      update({ tab: 'gift', giftId: '', chosenUids: recipientUid ? [recipientUid] : [] });
      room.setRoomError('');
      void balance.load('quiet', askBalance, { drop: 'if it fails' });
      void loadCatalogue();
      layers.show({ giftDrawerOpen: true });
    },

    // An empty giftId stands for the first gift of the tab; the old id belongs to the list that is
    // being left.
    chooseTab: (tab: VoiceRoomGiftTab) => update({ tab, giftId: '' }),
    chooseGift: (giftId: string) => update({ giftId }),
    chooseQuantity: (quantity: number) => update({ quantity }),

    toggleRecipient: (uid: string) => {
      const { chosenUids } = choices.get();
      update({ chosenUids: chosenUids.includes(uid) ? chosenUids.filter((id) => id !== uid) : [...chosenUids, uid] });
    },

    toggleAllRecipients: () => {
      // Takes those who can receive at this moment; whoever comes to the stage later is not chosen
      // with them.
      const { recipients, areAllChosen } = offer();
      update({ chosenUids: areAllChosen ? [] : recipients.map(({ uid }) => uid) });
    },
  };
}
