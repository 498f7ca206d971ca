import { type Deeds, failureTitle } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { type LoadStep, createLoader, lastFailure, runningStep } from '@/core/loading/loader';
import { createStore } from '@/core/store';

import type { MallOrder } from '../records';
import { MALL_ORDER_STATUS, getMallCancellationNotice } from '../rules';
import type { Outside } from './outside';
import { createParcels, shownOf } from './parcels';
import type { MallPaymentResult } from './payment';

const { PENDING_PAYMENT, PENDING_SHIPMENT, RECEIVED, CLOSED, REFUNDING, REFUNDED } = MALL_ORDER_STATUS;

/** Until the service has been asked. */
const PAYMENT_NOTICES: Record<MallPaymentResult['status'], string> = {
  cancelled: '已取消支付，订单仍待付款',
  unanswered: '未收到微信的支付结果，正在向服务端核实',
  submitted: '微信已返回支付结果，正在向服务端核实',
};

/** Before the second and the third look for a payment. */
const PAYMENT_CHECK_PAUSES_MS = [1200, 1600];

const CANCELLING = {
  title: '取消订单',
  question: '订单取消后将无法继续付款，确认取消吗？',
  no: '暂不取消',
  yes: '确认取消',
  reason: '用户取消订单',
  failure: '订单未取消',
};

const REFUNDING_UNSHIPPED: typeof CANCELLING = {
  title: '申请整单退款',
  question: '订单尚未发货，将按原支付渠道申请整单退款。退款处理中不代表已到账，确认申请吗？',
  no: '暂不申请',
  yes: '确认申请退款',
  reason: '用户申请未发货整单退款',
  failure: '退款申请未完成',
};

export type OrderDeed = 'paying' | 'cancelling' | 'receiving' | 'returning' | 'sending back';

export type OrderPage = ReturnType<typeof createOrderPage>;

export const isPayable = (order: MallOrder | null) => order?.status === PENDING_PAYMENT && order.payment_status !== 1;

function noticeFor(order: MallOrder, before: string) {
  if (order.status === PENDING_PAYMENT) return before;
  return order.status === REFUNDING || order.status === REFUNDED ? getMallCancellationNotice(order) : '';
}

/** One order as the service holds it, and what the buyer does to it, one thing at a time. */
export function createOrderPage(orderNo: string, outside: Outside, deeds: Deeds<OrderDeed>) {
  /** Null where the service names no order. */
  const loader = createLoader<MallOrder | null>();
  const notice = createStore('');
  const parcels = createParcels(orderNo, outside);
  const shown = () => shownOf(loader.get());
  const hasStatus = (...those: number[]) => those.includes(shown()?.status ?? 0);

  /** A payment is never undone, whichever read has told of it. */
  let isPaid = false;
  const asPaid = (order: MallOrder | null) => (order && isPaid ? { ...order, payment_status: 1 } : order);

  async function ask() {
    if (!orderNo) throw new Refusal('订单编号无效');
    const order = await outside.getMallOrder(orderNo);
    if (!order && shown()) throw new Refusal('订单状态读取失败，请重试');
    if (order?.payment_status === 1 && !isPaid) {
      isPaid = true;
      loader.change(asPaid);
    }
    return asPaid(order);
  }

  /** Every caller gets its own answer, shown or not; null where the read failed or brought no order. */
  async function read(step: Exclude<LoadStep, 'more'>) {
    let answer = null as MallOrder | null;
    await loader.load(step, async () => (answer = await ask()));
    if (answer && answer === shown()) {
      parcels.readDelivery(answer);
      parcels.followReturn(answer.after_sale, { anyway: step !== 'first' });
      notice.set(noticeFor(answer, notice.get()));
    }
    return answer;
  }

  /** Lays a deed's reply, which may be short, over the order, should the read that follows fail. */
  function amend(changes: Partial<MallOrder>) {
    loader.change((order) => order && { ...order, ...changes });
    parcels.followReturn(shown()?.after_sale ?? null);
  }

  /** The service may hear of a payment later than the buyer. The last look is the deed's own. */
  async function awaitConfirmation() {
    for (const pause of PAYMENT_CHECK_PAUSES_MS) {
      if (!isPayable(await read('quiet'))) return;
      await outside.wait(pause);
    }
  }

  /** To pay once more asks nobody, and looks for the payment. */
  function takeLateSuccess() {
    if (deeds.isSeen()) void payOrder();
  }

  async function payOrder() {
    if (!isPayable(shown())) return;
    const end = await deeds.run('paying', {
      send: async () => {
        notice.set('');
        const { status } = await outside.requestMallWechatPayment(orderNo, { isSeen: deeds.isSeen, takeLateSuccess });
        notice.set(PAYMENT_NOTICES[status]);
        await awaitConfirmation();
      },
      isDone: () => isPaid,
      done: () => (isPaid ? '支付状态已由服务端确认' : ''),
      failed: '微信支付未完成',
      doubt: '微信可能已经扣款，请先核对订单状态',
    });
    if (end?.text) notice.set(end.text);
    else if (end && isPayable(shown()) && !lastFailure(loader.get())) {
      notice.set('服务端暂未确认支付结果，请稍后刷新订单状态');
    }
  }

  async function cancel({ reason, failure }: typeof CANCELLING) {
    const end = await deeds.run('cancelling', {
      send: async () => {
        notice.set('');
        amend(await outside.cancelMallOrder(orderNo, reason));
      },
      isDone: () => hasStatus(CLOSED, REFUNDING, REFUNDED),
      done: () => getMallCancellationNotice(shown()),
      failed: '请刷新订单后重试',
    });
    if (end?.is === 'done') notice.set(end.text);
    else if (end?.isSeen) outside.showSystemAlert(failureTitle(end, failure), end.text);
  }

  async function confirmReceived() {
    const end = await deeds.run('receiving', {
      send: () => outside.confirmMallOrderReceived(orderNo),
      isDone: () => hasStatus(RECEIVED),
      failed: '请刷新订单后重试',
    });
    if (end?.isSeen && end.is !== 'done') outside.showSystemAlert(failureTitle(end, '确认收货失败'), end.text);
  }

  return {
    orderNo,
    loader,
    notice,
    deeds,
    parcels,
    shown,
    amend,

    /** Reads the order for a screen that has come into sight; returns what to call when it leaves. */
    focus() {
      const leave = deeds.attend(() => ({ get: loader.get, readAgain: () => read('quiet') }));
      const order = shown();
      if (order) {
        parcels.readSentBack();
        // Cut off at the last blur, it would spin for ever should the order's read fail.
        if (parcels.delivery.get().is === 'loading') parcels.readDelivery(order);
      }
      void read('first');
      return () => {
        leave();
        if (runningStep(loader.get()) === 'first') loader.stop();
        parcels.stop();
      };
    },

    /** The reload that the user asks for, and sees: whatever was in doubt has been looked at. */
    async refresh() {
      const order = await read('refresh');
      if (!order) return null;
      // The words of a failure go with it.
      const { end } = deeds.get();
      if (end && end.is !== 'done' && end.text === notice.get()) notice.set('');
      deeds.forget();
      return order;
    },

    payOrder,

    requestCancelOrder() {
      const variant = shown()?.status === PENDING_SHIPMENT ? REFUNDING_UNSHIPPED : CANCELLING;
      outside.showSystemAlert(variant.title, variant.question, [
        { text: variant.no, style: 'cancel' },
        { text: variant.yes, style: 'destructive', onPress: () => void cancel(variant) },
      ]);
    },

    requestConfirmReceived() {
      outside.showSystemAlert('确认收货', '确认已收到此订单的全部商品吗？确认后可在 7 天内申请售后。', [
        { text: '再看看', style: 'cancel' },
        { text: '确认收货', onPress: () => void confirmReceived() },
      ]);
    },
  };
}
