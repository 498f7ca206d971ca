import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

import { beginAccountWork } from '@/core/account/work';
import type { NumberOrText } from '@/core/api/envelope';
import { firstText } from '@/core/api/readers';
import { cacheGiftCategories } from '@/core/commerce/gift-catalogue';
import { type GiftCategory, type GiftItem, getPrivateGiftCategories } from '@/core/commerce/gifts';
import { Refusal } from '@/core/errors';
import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getMineWalletInfo } from '@/core/profile/mine';
import { useStore } from '@/core/store';
import { Home } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { AppDialog } from '@/ui/overlay/dialog';
import { useDeeds } from '@/ui/page/use-deeds';

import { type SentGift, giftPayments, payForGift } from './gift-payment';
import { GiftConfirmDialog } from './gifts/gift-confirm-dialog';
import { GiftGrid } from './gifts/gift-grid';
import { getGiftPrice, getGiftTitle, isGiftLocked } from './gifts/gift-item';
import { CategoryTabs, QuantityPills, SendRow } from './gifts/panel-controls';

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
  const [running, run] = useDeeds({ get: walletLoader.get, readAgain }, giftPayments);
  const { end } = useStore(giftPayments);
  const failure = end && end.is !== 'done' ? end.text : '';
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
      prepare: () => beginAccountWork(),
      send: async (work) => {
        const sent = await payForGift(work, { receiverId, item, num: quantity });
        // The sheet begins to close first.
        setTimeout(() => onGiftSent(sent));
      },
      take: onClose,
      failed: '礼物赠送失败',
      doubt: `礼物“${quantity}个${getGiftTitle(item)}”可能已经送出，请核对余额后再决定是否重送`,
    });
    setIsConfirming(false);
  }

  const stopConfirming = () => setIsConfirming(false);
  // What lies on top goes first. A payment can't be called back, so then the whole sheet does.
  const close = failure ? giftPayments.forget : isConfirming && !sending ? stopConfirming : onClose;

  return (
    <AppBottomDrawer
      variant="light"
      visible={visible}
      title="送礼物"
      subtitle="选择礼物后发送给对方"
      maxHeight="78%"
      closeAccessibilityLabel="关闭礼物面板"
      contentStyle={styles.sheet}
      onClose={close}
      dialogs={
        <>
          {gift && (
            <GiftConfirmDialog
              visible={isConfirming}
              gift={gift}
              quantity={quantity}
              totalPrice={total}
              sending={sending}
              onCancel={stopConfirming}
              onConfirm={() => blocked || pay(gift)}
            />
          )}
          <AppDialog
            inline
            variant="light"
            visible={failure !== ''}
            message={wallet.is === 'ready' ? `${failure}\n当前余额 ${wallet.data} 钻石` : failure}
            actions={[{ label: '知道了', variant: 'primary', onPress: giftPayments.forget }]}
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

const styles = StyleSheet.create({
  sheet: { width: '100%', maxWidth: 720, alignSelf: 'center' },
});
