import { useStore } from '@/core/store';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { openRoute } from '@/ui/page/open-route';

import type { SquareGoods } from '../records';
import type { Purchase } from './purchase';

export function PurchaseDialogs({ post, purchase }: { post: SquareGoods; purchase: Purchase }) {
  const { asking, isBalanceLow } = useStore(purchase);
  return (
    <>
      <AppConfirmDialog
        variant="light"
        visible={asking !== ''}
        icon="cash-check"
        title="确认支付"
        message={
          asking === 'circle'
            ? `确认支付 ${post.quan_price} 加入圈子[${post.quan_name}]吗？`
            : `确认支付 ${post.price} 购买该帖子吗？`
        }
        confirmLabel="确认支付"
        onCancel={purchase.closeDialogs}
        onConfirm={purchase.confirm}
      />
      <AppConfirmDialog
        variant="light"
        visible={isBalanceLow}
        icon="cash-remove"
        title="余额不足"
        message="当前余额不足，充值后可继续购买。"
        confirmLabel="去充值"
        onCancel={purchase.closeDialogs}
        onConfirm={() => {
          purchase.closeDialogs();
          openRoute('/home/recharge');
        }}
      />
    </>
  );
}
