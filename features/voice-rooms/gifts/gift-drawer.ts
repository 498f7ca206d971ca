import { wasRefused } from '@/core/api/api-error';
import { errorText } from '@/core/errors';
import type { getMineWalletInfo } from '@/core/profile/mine';
import { createStore, updaterOf } from '@/core/store';
import type { showAppToast } from '@/ui/overlay/toast';

import type * as api from '../api';
import type { LiveRoom } from '../live-room';
import type { RoomLayers } from '../room-layers';
import { formatGiftBalance } from '../rules';
import { type GiftChoices, type VoiceRoomGiftTab, getGiftOffer, isGiftLocked, lockText } from './gift-offer';

const BALANCE_RETRY_MS = 3000;

type DrawerState = GiftChoices & {
  catalogLoading: boolean;
  /** "" while it is not known. */
  balance: string;
  quantity: number;
};

type GiftDrawerParts = {
  calls: Pick<typeof api, 'getVoiceRoomGiftCatalog' | 'sendVoiceRoomGift'>;
  readWallet: typeof getMineWalletInfo;
  toast: typeof showAppToast;
};

/** What is chosen in the gift drawer, and the sending of it. Lists and quantity outlive a closing. */
export function createGiftDrawer(
  room: Pick<LiveRoom, 'roomId' | 'state' | 'token' | 'setRoomError' | 'whileSending'>,
  layers: RoomLayers,
  { calls, readWallet, toast }: GiftDrawerParts,
) {
  const state = createStore<DrawerState>({
    catalog: { gifts: [], nobleGifts: [], bagGifts: [] },
    catalogLoading: false,
    tab: 'gift',
    giftId: '',
    chosenUids: [],
    quantity: 1,
    balance: '',
    isBalanceInDoubt: false,
  });
  const update = updaterOf(state);
  const offer = () => getGiftOffer(state.get(), room.state.get());
  const isOpen = () => layers.state.get().giftDrawerOpen;

  // An answer counts only while nothing newer was asked or told.
  let balanceTurn = 0;
  let catalogTurn = 0;

  function takeBalance(balance: string) {
    balanceTurn += 1;
    update({ balance, isBalanceInDoubt: false });
  }

  async function loadBalance() {
    const turn = (balanceTurn += 1);
    const wallet = await readWallet({ token: room.token() }).catch(() => undefined);
    if (turn !== balanceTurn) return;
    const balance = formatGiftBalance(wallet?.money);
    if (balance) return takeBalance(balance);
    // A reply without the figure settles a doubt as little as no reply.
    update({ balance });
    if (!state.get().isBalanceInDoubt) return;
    setTimeout(() => turn === balanceTurn && isOpen() && void loadBalance(), BALANCE_RETRY_MS);
  }

  async function loadCatalog() {
    const turn = (catalogTurn += 1);
    update({ catalogLoading: true });
    try {
      const catalog = await calls.getVoiceRoomGiftCatalog({ token: room.token() });
      if (turn === catalogTurn) update({ catalog, catalogLoading: false });
    } catch (error) {
      if (turn !== catalogTurn) return;
      update({ catalogLoading: false });
      room.setRoomError(errorText(error, '礼物列表加载失败'));
    }
  }

  function openGiftDrawer(recipientUid: string) {
    update({ tab: 'gift', giftId: '', chosenUids: recipientUid ? [recipientUid] : [] });
    room.setRoomError('');
    void loadBalance();
    void loadCatalog();
  }

  layers.state.subscribe(() => isOpen() && openGiftDrawer(layers.state.get().giftRecipientUid));

  async function sendSelectedGift() {
    if (room.state.get().sending || state.get().isBalanceInDoubt) return;
    const { gift, receiverUids } = offer();
    if (gift && isGiftLocked(gift)) return toast({ type: 'warning', message: `${lockText(gift)}后才能赠送` });
    if (!gift || receiverUids.length === 0) return toast({ type: 'warning', message: '房间内暂无可收礼用户' });

    await room.whileSending(async () => {
      try {
        const { user_money } = await calls.sendVoiceRoomGift({
          roomId: room.roomId,
          giftSource: gift.source,
          ...(gift.source === 'bag' ? { giftBagId: gift.id } : { giftId: gift.id }),
          receiverUids,
          quantity: state.get().quantity,
          token: room.token(),
        });
        takeBalance(formatGiftBalance(user_money));
        if (isOpen()) layers.close();
        update({ chosenUids: [] });
      } catch (error) {
        toast({ type: 'error', message: errorText(error, '房间礼物发送失败') });
        if (wasRefused(error) || room.state.get().ending) return;
        // It may have been charged: the user sees what is left before deciding to send again.
        update({ balance: '', isBalanceInDoubt: true });
        void loadBalance();
        if (gift.source === 'bag') void loadCatalog();
      }
    });
  }

  return {
    state,
    sendSelectedGift,

    chooseTab: (tab: VoiceRoomGiftTab) => update({ tab, giftId: '' }),
    chooseGift: (giftId: string) => update({ giftId }),
    chooseQuantity: (quantity: number) => update({ quantity }),

    toggleRecipient: (uid: string) => {
      const { chosenUids } = state.get();
      update({ chosenUids: chosenUids.includes(uid) ? chosenUids.filter((id) => id !== uid) : [...chosenUids, uid] });
    },

    toggleAllRecipients: () => {
      const { recipients, areAllChosen } = offer();
      update({ chosenUids: areAllChosen ? [] : recipients.map(({ uid }) => uid) });
    },
  };
}
