import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { NumberOrText } from '@/core/api/envelope';
import { firstText } from '@/core/api/readers';
import { cacheGiftCategories } from '@/core/commerce/gift-catalogue';
import {
  type GiftCategory,
  type GiftItem,
  getPrivateGiftCategories,
  giftEndText,
  sendPrivateGift,
} from '@/core/commerce/gifts';
import { createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getMineWalletInfo } from '@/core/profile/mine';
import { useStore } from '@/core/store';
import { Home } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { AppDialog } from '@/ui/overlay/dialog';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import type { GiftMessagePayload } from './gift-message';
import { GiftConfirmDialog } from './gifts/gift-confirm-dialog';
import { GiftGrid } from './gifts/gift-grid';
import { getGiftPrice, getGiftTitle, isGiftLocked } from './gifts/gift-item';
import { CategoryTabs, QuantityPills, SendRow } from './gifts/panel-controls';

export type SentGift = {
  gift: GiftMessagePayload;
  /** For the message: 2 for a gift with an animation, else 1. */
  sec: number;
  result: Awaited<ReturnType<typeof sendPrivateGift>>;
};

type ChatGiftPanelProps = {
  visible: boolean;
  receiverId: NumberOrText;
  token?: string;
  /** Blocks sending, not browsing. */
  disabled?: boolean;
  onClose: () => void;
  /** Once for each payment, also when the owner's screen has closed since: the gift still needs its message. */
  onGiftSent: (sent: SentGift) => void;
};

/** Outlives every sheet: whoever leaves and comes back finds the payment running, and its doubt waiting. */
const payments = createDeeds<'pay'>((end) => toastEnd({ ...end, text: giftEndText(end) }));

/** The sheet that picks a gift and pays for it. Keep it mounted: catalogue and choices outlive its hiding. */
export function ChatGiftPanel({ visible, receiverId, token, disabled, onClose, onGiftSent }: ChatGiftPanelProps) {
  const catalogue = useCatalogue(visible, token);
  const [chosen, setChosen] = useState({ category: 0, gift: 0 });
  const [quantity, setQuantity] = useState(1);
  const [isConfirming, setIsConfirming] = useState(false);
  const [wallet, walletLoader] = useLoader<string>();
  async function readWallet() {
    const money = firstText((await getMineWalletInfo({ token }))?.money);
    if (!money) throw new Refusal('用户余额刷新失败');
    return money;
  }
  const readAgain = () => walletLoader.load('quiet', readWallet, { drop: 'now' });
  const [running, run] = useDeeds({ get: walletLoader.get, readAgain }, payments);
  const { end } = useStore(payments);
  const failure = end && end.is !== 'done' ? giftEndText(end) : '';
  const showBalance = useEffectEvent(() => {
    if (visible && end?.is === 'unknown' && wallet.is !== 'ready') void readAgain();
  });
  useEffect(() => showBalance(), [visible, end]);
  if (isConfirming && !visible) setIsConfirming(false);

  const categories = catalogue.is === 'ready' ? catalogue.data : [];
  const gifts = categories[chosen.category]?.data;
  const gift = gifts?.[chosen.gift];
  const total = gift ? getGiftPrice(gift) * quantity : 0;
  const sending = running !== null;
  const blocked = disabled || sending || !gift || isGiftLocked(gift);

  async function pay(item: GiftItem) {
    await run('pay', {
      send: async () => {
        const result = await sendPrivateGift({ userId: receiverId, gift: item, num: quantity, token });
        const paid = { ...item, title: `${quantity}个${getGiftTitle(item)}`, num: quantity };
        // Whoever is signed in by now: the receiver is owed the message of a paid gift.
        onceSettled(() => onGiftSent({ gift: paid, sec: item.svga ? 2 : 1, result }));
      },
      take: onClose,
      failed: '礼物赠送失败',
    });
    setIsConfirming(false);
  }

  return (
    <AppBottomDrawer
      variant="light"
      visible={visible}
      title="送礼物"
      subtitle="选择礼物后发送给对方"
      maxHeight="78%"
      closeAccessibilityLabel="关闭礼物面板"
      contentStyle={styles.sheet}
      onClose={failure ? payments.forget : onClose}
      dialogs={
        <>
          {gift && (
            <GiftConfirmDialog
              visible={isConfirming}
              gift={gift}
              quantity={quantity}
              totalPrice={total}
              sending={sending}
              onCancel={() => setIsConfirming(false)}
              onConfirm={() => blocked || pay(gift)}
            />
          )}
          <AppDialog
            inline
            variant="light"
            visible={failure !== ''}
            message={wallet.is === 'ready' ? `${failure}\n当前余额 ${wallet.data} 钻石` : failure}
            actions={[{ label: '知道了', variant: 'primary', onPress: payments.forget }]}
          />
        </>
      }
    >
      {categories.length > 1 && (
        <CategoryTabs
          categories={categories}
          selected={chosen.category}
          onSelect={(category) => setChosen({ category, gift: 0 })}
        />
      )}
      <GiftGrid
        key={chosen.category}
        gifts={gifts}
        loading={catalogue.is === 'loading'}
        selected={chosen.gift}
        onSelect={(index) => setChosen({ ...chosen, gift: index })}
      />
      <Home.ErrorLine text={failureText(catalogue, '礼物列表加载失败')} />
      <QuantityPills selected={quantity} onSelect={setQuantity} />
      <SendRow total={total} sending={sending} blocked={blocked} onSend={() => setIsConfirming(true)} />
    </AppBottomDrawer>
  );
}

/** Asked for at every showing until it holds gifts. */
function useCatalogue(visible: boolean, token?: string) {
  const [load, loader] = useLoader<GiftCategory[]>();
  const hasGifts = load.is === 'ready' && load.data.length > 0;
  useEffect(() => {
    if (!visible || hasGifts) return;
    const ask = async () => {
      const categories = await getPrivateGiftCategories({ token });
      cacheGiftCategories(categories);
      return categories;
    };
    void loader.load('first', ask, { drop: 'now' });
  }, [visible, hasGifts, token, loader]);
  return load;
}

/** After the sheet has begun to close, so that the owner's effect does not hold it up. Safari has no idle time. */
function onceSettled(work: () => void) {
  if (typeof requestIdleCallback === 'function') requestIdleCallback(work, { timeout: 300 });
  else setTimeout(work);
}

const styles = StyleSheet.create({
  sheet: { width: '100%', maxWidth: 720, alignSelf: 'center' },
});
