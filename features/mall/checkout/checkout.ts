import type { Href } from 'expo-router';

import { errorText } from '@/core/errors';
import { createLoader, lastFailure, runningStep } from '@/core/loading/loader';
import { createStore, updaterOf } from '@/core/store';
import type { showSystemAlert } from '@/ui/overlay/system-alert';

import type * as api from '../api';
import type { MallQuote } from '../records';
import { buildMallCheckoutItems } from '../rules';
import {
  type AddressCalls,
  type AddressDeeds,
  type Addresses,
  type CheckedAddress,
  checkAddresses,
  createAddressBook,
  keepSelected,
} from './address-book';
import { type CheckoutLines, type LineCalls, type MallCheckoutRouteParams, loadLines } from './lines';
import { type OrderOutcome, createOrderAttempt } from './order-attempt';

type Reads = 'getMallAddresses' | 'getMallRegions' | 'getMallCheckoutQuote';

type CheckoutMeans = {
  calls: AddressCalls & LineCalls & Pick<typeof api, Reads | 'createMallOrder'>;
  addressDeeds: AddressDeeds;
  makeId: () => string;
  alert: typeof showSystemAlert;
  /** Puts a route in the checkout's place. */
  replace: (href: Href) => void;
  open: (href: Href) => void;
};

export type CheckoutState = {
  /** Always that of the selected address and the lines on show. */
  quote: MallQuote | null;
  isQuoting: boolean;
  /** The last failure of a load, a quote or an order; only a load that succeeds takes it away. */
  error: string;
};

const SEE_ORDERS = '请到订单中心查看订单状态';

const orderPage = (orderNo: string) => ({ pathname: '/mall/order/[orderNo]', params: { orderNo } }) as const;

export type Checkout = ReturnType<typeof createCheckout>;

/**
 * Lines, address, quote and order of one checkout page. From the press until the service has answered,
 * the page stays as it was sent: the order may exist, and must be the one on show.
 */
export function createCheckout({ calls, addressDeeds, makeId, alert, replace, open }: CheckoutMeans) {
  const page = createLoader<CheckoutLines & Addresses>();
  const state = createStore<CheckoutState>({ quote: null, isQuoting: false, error: '' });
  const update = updaterOf(state);

  let params: MallCheckoutRouteParams = {};
  let isInFront = false;
  let newestQuote = 0;

  const attempt = createOrderAttempt(calls.createMallOrder, makeId);
  const isLocked = () => attempt.get() !== 'free';
  const book = createAddressBook({ calls, alert, deeds: addressDeeds, page, select, isLocked });

  function select(selected: CheckedAddress) {
    const load = page.get();
    if (load.is !== 'ready' || load.data.selected === selected) return;
    page.change((held) => ({ ...held, selected }));
    void askForQuote();
  }

  /** What is quoted and ordered; null while something is missing for it. */
  function goodsOnShow(): api.MallCheckout | null {
    const load = page.get();
    if (load.is !== 'ready') return null;
    const { lines, keys, selected } = load.data;
    const items = buildMallCheckoutItems(lines, keys);
    return selected?.id && selected.region_valid && items.length > 0 ? { addressId: selected.id, items } : null;
  }

  async function askForQuote() {
    const own = ++newestQuote;
    const goods = goodsOnShow();
    update({ quote: null, isQuoting: !!goods });
    if (!goods) return;
    const answer = await calls.getMallCheckoutQuote(goods).then(
      (quote) => ({ quote }),
      (error) => ({ error: errorText(error, '商品报价更新失败，请重新选择地址或商品') }),
    );
    if (own === newestQuote) update({ ...answer, isQuoting: false });
  }

  async function read(...[step, ask]: Parameters<typeof page.load>) {
    await page.load(step, ask, { join: keepSelected });
    if (page.busy) return;
    const failure = lastFailure(page.get());
    update({ error: failure ? errorText(failure.error, '结算资料加载失败，请重试') : '' });
    if (!failure) void askForQuote();
  }

  async function readAll() {
    const [lines, addresses, regions] = await Promise.all([
      loadLines(params, calls),
      calls.getMallAddresses(),
      calls.getMallRegions(),
    ]);
    return { ...lines, ...checkAddresses(addresses, regions.items) };
  }

  const loadCheckout = async () => {
    if (!isLocked()) await read('refresh', readAll);
  };

  /** The goods are as they were, unless they are just being read. */
  function reloadAddresses() {
    const load = page.get();
    if (load.is !== 'ready' || load.running) return read('quiet', readAll);
    const { data } = load;
    return read('quiet', async () => ({ ...data, ...checkAddresses(await calls.getMallAddresses(), data.provinces) }));
  }

  async function placeOrder() {
    const goods = goodsOnShow();
    // A load or an address deed that is under way is about to change what is on show.
    if (!goods || !state.get().quote || runningStep(page.get()) || addressDeeds.get().running) return;
    // The order names its address by id alone, so the user first sees what that id stands for.
    if (book.isStale()) {
      await reloadAddresses();
      return book.isStale()
        ? alert('地址读取失败', '订单尚未提交，请检查网络后重试')
        : alert('收货地址已更新', '请核对后再次提交订单');
    }
    book.closeSheets();
    const outcome = await attempt.send(goods);
    if (outcome) await (isInFront ? follow(outcome) : tellFromAfar(outcome));
  }

  async function follow(outcome: OrderOutcome) {
    if (outcome.is === 'created') {
      if (outcome.orderNo) replace(orderPage(outcome.orderNo));
      else alert('订单已提交', SEE_ORDERS, [{ text: '查看订单', onPress: () => replace('/mall/orders') }]);
    } else if (outcome.is === 'open') {
      alert(
        '订单结果待确认',
        `${errorText(outcome.error, '订单创建失败')}。请再次提交，继续确认同一笔订单，或先到订单中心核对。`,
      );
    } else {
      update({ error: errorText(outcome.error, '订单创建失败，请重新确认商品和地址') });
      await loadCheckout();
      if (isInFront) alert('订单未创建', errorText(outcome.error, '商品、地址或库存可能已变化，请检查后重试'));
    }
  }

  /** The user has moved on: the screen on top stays, and only an order that may exist is worth a word. */
  function tellFromAfar({ is }: OrderOutcome) {
    if (is === 'refused') return;
    alert(is === 'created' ? '订单已提交' : '订单结果待确认', SEE_ORDERS, [
      { text: '知道了', style: 'cancel' },
      { text: '查看订单', onPress: () => open('/mall/orders') },
    ]);
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    page,
    book,
    attempt,
    loadCheckout,
    askForQuote,
    placeOrder,

    /** The page has come to the front; returns what to call when it leaves it. */
    attend(routeParams: MallCheckoutRouteParams) {
      params = routeParams;
      isInFront = true;
      attempt.startOver();
      const leave = addressDeeds.attend(() => ({ get: page.get, readAgain: reloadAddresses }));
      void loadCheckout();
      return () => {
        isInFront = false;
        leave();
      };
    },
  };
}
