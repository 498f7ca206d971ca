import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { errorText } from '@/core/errors';
import { createStore, updaterOf } from '@/core/store';

import type { MallOrder } from '../records';
import { MALL_ORDER_STATUS, getMallCancellationNotice } from '../rules';
import type { Outside } from './outside';
import { createParcels } from './parcels';

const { PENDING_PAYMENT, PENDING_SHIPMENT, REFUNDING, REFUNDED } = MALL_ORDER_STATUS;

/** Before the second and the third read of a payment's check. */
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

type Action = 'paying' | 'cancelling' | 'receiving' | 'returning' | 'sending back';

export type OrderPageState = {
  order: MallOrder | null;
  isLoading: boolean;
  /** Of the last read. */
  error: string;
  busy: Action | null;
  notice: string;
  /** Some read has said so. A payment is never undone, whichever read is on show. */
  isKnownAsPaid: boolean;
};

export type OrderPage = ReturnType<typeof createOrderPage>;

const awaitsPayment = (order: MallOrder | null) => order?.status === PENDING_PAYMENT && order.payment_status !== 1;

export const isPayable = ({ order, isKnownAsPaid }: OrderPageState) => awaitsPayment(order) && !isKnownAsPaid;

function noticeFor(order: MallOrder, before: string) {
  if (order.status === PENDING_PAYMENT) return before;
  return order.status === REFUNDING || order.status === REFUNDED ? getMallCancellationNotice(order) : '';
}

/** One order as the service holds it, and what the buyer does to it, one thing at a time. */
export function createOrderPage(orderNo: string, outside: Outside) {
  const state = createStore<OrderPageState>({
    order: null,
    isLoading: true,
    error: '',
    busy: null,
    notice: '',
    isKnownAsPaid: false,
  });
  const set = updaterOf(state);
  const notify = (notice: string) => set({ notice });
  const parcels = createParcels(orderNo, outside);

  // Reads are numbered by their start: an earlier one never replaces a later one's order, nor its failure.
  let started = 0;
  let shown = 0;
  let reported = 0;
  let indicated = 0;

  type Read = { indicator: boolean; isOnFocus?: boolean; isWanted?: () => boolean };

  /** Every caller gets its own answer, shown or not; null where the read failed or brought no order. */
  async function read({ indicator, isOnFocus = false, isWanted = () => true }: Read): Promise<MallOrder | null> {
    if (!orderNo) {
      set({ error: '订单编号无效', isLoading: false });
      return null;
    }
    const own = ++started;
    const mayShow = () => own > shown && isWanted();
    function report(error: string) {
      if (own < reported || !mayShow()) return;
      reported = own;
      set({ error });
    }
    const fallback = isOnFocus ? '订单详情加载失败，请重试' : '订单状态读取失败，请重试';
    if (indicator) {
      indicated = own;
      set({ isLoading: true });
    }
    try {
      const order = await outside.getMallOrder(orderNo);
      if (!order) {
        report(state.get().order ? fallback : '');
        return null;
      }
      if (order.payment_status === 1) set({ isKnownAsPaid: true });
      report('');
      if (mayShow()) {
        shown = own;
        parcels.readDelivery(order);
        parcels.followReturn(order.after_sale, { anyway: !isOnFocus });
        set({ order, notice: noticeFor(order, state.get().notice) });
      }
      return order;
    } catch (error) {
      report(errorText(error, fallback));
      return null;
    } finally {
      if (indicated === own && isWanted()) set({ isLoading: false });
    }
  }

  // An action outlives its screen. Once its account has gone, it reads nothing and tells nothing.
  let actor = beginAccountSessionRead();

  const reload = async () => (isAccountSessionReadCurrent(actor) ? read({ indicator: false }) : null);

  /** Lays an action's reply, which may be short, over the order. It is newer than every read still on its way. */
  function amend(changes: Partial<MallOrder>) {
    const order = { ...state.get().order!, ...changes };
    shown = ++started;
    parcels.followReturn(order.after_sale);
    set({ order });
    return order;
  }

  /** Takes the flag before anything is awaited, and keeps it until the work has read the order again. */
  async function act(busy: Action, work: (order: MallOrder) => Promise<void>) {
    const { order, busy: running } = state.get();
    if (!order || running) return;
    actor = beginAccountSessionRead();
    set({ busy });
    try {
      await work(order);
    } finally {
      set({ busy: null });
    }
  }

  async function verifyPaymentWithServer() {
    let last = await reload();
    for (const pause of PAYMENT_CHECK_PAUSES_MS) {
      if (!awaitsPayment(last)) break;
      await outside.wait(pause);
      last = await reload();
    }
    if (last?.payment_status === 1) notify('支付状态已由服务端确认');
    // Another read may know more by now.
    else if (awaitsPayment(last) && isPayable(state.get())) notify('服务端暂未确认支付结果，请稍后刷新订单状态');
  }

  async function payOrder() {
    if (!isPayable(state.get())) return;
    await act('paying', async ({ order_no }) => {
      notify('');
      try {
        const { status } = await outside.requestMallWechatPayment(order_no);
        notify(status === 'cancelled' ? '已取消支付，订单仍待付款' : '微信已返回支付结果，正在向服务端核实');
        await verifyPaymentWithServer();
      } catch (error) {
        notify(errorText(error, '微信支付未完成'));
        await reload();
      }
    });
  }

  function tellFailure(title: string, error: unknown) {
    if (isAccountSessionReadCurrent(actor)) outside.showSystemAlert(title, errorText(error, '请刷新订单后重试'));
  }

  const cancel = ({ reason, failure }: typeof CANCELLING) =>
    act('cancelling', async ({ order_no }) => {
      notify('');
      try {
        const told = amend(await outside.cancelMallOrder(order_no, reason));
        notify(getMallCancellationNotice((await reload()) ?? told));
      } catch (error) {
        tellFailure(failure, error);
        await reload();
      }
    });

  const confirmReceived = () =>
    act('receiving', async ({ order_no }) => {
      await outside.confirmMallOrderReceived(order_no).catch((error: unknown) => tellFailure('确认收货失败', error));
      await reload();
    });

  return {
    get: state.get,
    subscribe: state.subscribe,
    parcels,

    /** Reads the order for a screen that has come into sight; returns what to call when it leaves. */
    focus() {
      let hasFocus = true;
      const { order } = state.get();
      if (order) {
        parcels.readSentBack();
        // Cut off at the last blur, it would spin for ever should the order's read fail.
        if (parcels.delivery.get().is === 'loading') parcels.readDelivery(order);
      }
      void read({ indicator: true, isOnFocus: true, isWanted: () => hasFocus });
      return () => {
        hasFocus = false;
        parcels.stop();
      };
    },

    /** The reload that the user asks for, and sees. */
    refresh: () => void read({ indicator: true }),

    payOrder,

    requestCancelOrder() {
      const variant = state.get().order?.status === PENDING_SHIPMENT ? REFUNDING_UNSHIPPED : CANCELLING;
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

    // For the two forms of a return.
    act,
    amend,
    notify,
    reload,
  };
}
