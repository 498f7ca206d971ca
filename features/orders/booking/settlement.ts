import { formatAmount } from '@/core/amount';
import { ApiError } from '@/core/api/api-error';
import type { Deeds } from '@/core/deeds';
import { errorText } from '@/core/errors';
import { type LoadAccount, createLoader } from '@/core/loading/loader';
import { createStore } from '@/core/store';

import type { GameOrderSubmission } from '../api';
import type { ServicePrice } from '../service-prices';
import type { GameServiceInfo, askService } from './service-info';

export const IN_PERSON = 1;

type Price = ServicePrice<number>;

export type OrderForm = {
  /** A price that the buyer picked, with the service that offered it. */
  choice: (Price & { serviceId: string }) | null;
  count: number;
  time: string;
  address: string;
  remark: string;
};

/** The unit that the buyer chose, also at a new price; else the second one, or the only one. */
export function findChosenPrice({ id, prices }: GameServiceInfo, choice: OrderForm['choice']): Price | undefined {
  const chosen = prices.filter(({ unit }) => choice?.serviceId === id && unit === choice.unit);
  return chosen.find(({ price }) => price === choice?.price) ?? chosen[0] ?? prices[1] ?? prices[0];
}

/** Digits only, and none of a fraction: a pasted "2.5" must not buy 25. */
export const readCount = (typed: string): number => Math.max(1, Number(typed.replace(/\..*|\D/g, '')));

/** The travel fee counts once. */
export const totalOf = ({ price, num, lufei }: GameOrderSubmission): number => Math.max(0, price * num + lufei);

export const formatPrice = formatAmount;

/** What the page shows and what a press sends, from one source; null where there is no price. */
export function draftOrder(service: GameServiceInfo, form: OrderForm): GameOrderSubmission | null {
  const chosen = findChosenPrice(service, form.choice);
  if (!chosen) return null;
  return {
    id: service.id,
    danwei: chosen.unit,
    price: chosen.price,
    yutime: form.time.trim(),
    remark: form.remark.trim(),
    num: form.count,
    type: service.type,
    address: form.address.trim(),
    lat: '',
    lng: '',
    lufei: service.lufei,
    juli: service.juli,
    discount_id: 0,
  };
}

function findMissing({ type, address, yutime }: GameOrderSubmission): string {
  if (type !== IN_PERSON) return '';
  if (!address) return '请填写见面地址';
  return yutime ? '' : '请选择预约时间';
}

const FAILED = '下单失败';

/** Even a refusal tells nothing of the payment before it, whose order may still be there. */
function stayInDoubt(error: unknown): never {
  throw new ApiError(`${errorText(error, FAILED)}。上次支付没有收到结果`);
}

type SettlementMeans = {
  askService: typeof askService;
  submit: (order: GameOrderSubmission) => Promise<unknown>;
  /** Shared with the other settlements of the same companion, as one may be left and another opened while it pays. */
  payments: Deeds<'pay'>;
  account?: LoadAccount;
};

/** Loading a service and paying for it. An order has no request id, so nothing here ever repeats one. */
export function createSettlement(firstId: string, { askService, submit, payments, account }: SettlementMeans) {
  const loader = createLoader<GameServiceInfo>(account);
  /** What is missing in the form. */
  const missing = createStore('');
  let wantedId = firstId;
  let hasLooked = false;

  function held() {
    const load = loader.get();
    return load.is === 'ready' ? load.data : null;
  }

  function load(step: 'first' | 'quiet') {
    const isFirst = step === 'first';
    const id = wantedId;
    return loader.load(step, () => askService(id, { maySwitch: isFirst }), { drop: isFirst ? 'now' : 'if it fails' });
  }

  /** A doubt stays: there may be an order. */
  function dropRefusal() {
    if (payments.get().end?.is === 'refused') payments.forget();
  }

  return {
    loader,
    missing,

    /** At every showing: the balance may have grown. */
    reload: async () => {
      missing.set('');
      wantedId = held()?.id ?? wantedId;
      const isRead = await load(held() ? 'quiet' : 'first');
      // Without a line the orders told nothing either.
      if (isRead && hasLooked) payments.forget();
      hasLooked = false;
    },

    /** The buyer leaves to see whether there is an order after all. */
    lookUp: () => {
      hasLooked = true;
    },

    refresh: () => load('quiet'),

    chooseService: async (id: string) => {
      if (payments.get().running || id === held()?.id) return;
      missing.set('');
      dropRefusal();
      wantedId = id;
      await load('first');
    },

    /** Takes the order as it was drawn. */
    pay: async (order: GameOrderSubmission) => {
      const { running, end } = payments.get();
      if (running || end?.is === 'done' || order.id !== held()?.id) return;
      missing.set(findMissing(order));
      if (missing.get()) return dropRefusal();
      await payments.run('pay', {
        send: () => submit(order).then(() => order.id, end?.is === 'unknown' ? stayInDoubt : undefined),
        done: () => '订单支付成功',
        failed: FAILED,
        // Only the buyer can tell the new order from one that another device has placed.
        doubt: '订单可能已经提交，请到“我的订单”核对',
      });
    },
  };
}
