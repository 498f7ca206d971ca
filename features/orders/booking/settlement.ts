import { formatAmount } from '@/core/amount';
import { wasRefused } from '@/core/api/api-error';
import { Refusal, errorText } from '@/core/errors';
import { type LoadAccount, createLoader } from '@/core/loading/loader';
import { createStore } from '@/core/store';
import type { ServicePrice } from '@/features/companions/service-prices';

import type { GameOrderSubmission } from '../api';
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

/** The buyer's choice while it is still on offer, else the second price, or the only one. */
export function findChosenPrice({ id, prices }: GameServiceInfo, choice: OrderForm['choice']): Price | undefined {
  const isChosen = ({ unit, price }: Price) =>
    choice?.serviceId === id && unit === choice.unit && price === choice.price;
  return prices.find(isChosen) ?? prices[1] ?? prices[0];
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

export type Payment =
  | { is: 'idle' | 'running' | 'paid' }
  /** `mayStand`: no answer came, so the order may have been placed all the same. */
  | { is: 'failed'; message: string; mayStand: boolean };

function describeFailure(error: unknown): Payment {
  const text = errorText(error, '下单失败');
  const mayStand = !(error instanceof Refusal || wasRefused(error));
  return { is: 'failed', message: text === '余额不足' ? '余额不足，请先充值' : text, mayStand };
}

type SettlementMeans = {
  askService: typeof askService;
  submit: (order: GameOrderSubmission) => Promise<unknown>;
  account?: LoadAccount;
};

/** Loading a service and paying for it. An order has no request id, so nothing here ever repeats one. */
export function createSettlement(firstId: string, { askService, submit, account }: SettlementMeans) {
  const loader = createLoader<GameServiceInfo>(account);
  const payment = createStore<Payment>({ is: 'idle' });
  let wantedId = firstId;

  function held() {
    const load = loader.get();
    return load.is === 'ready' ? load.data : null;
  }

  function load(step: 'first' | 'quiet') {
    if (payment.get().is === 'failed') payment.set({ is: 'idle' });
    const isFirst = step === 'first';
    const id = wantedId;
    return loader.load(step, () => askService(id, { maySwitch: isFirst }), { drop: isFirst ? 'now' : 'if it fails' });
  }

  return {
    loader,
    payment,

    /** At every showing: the balance may have grown. */
    reload: () => {
      wantedId = held()?.id ?? wantedId;
      return load(held() ? 'quiet' : 'first');
    },

    chooseService: async (id: string) => {
      if (payment.get().is === 'running' || id === held()?.id) return;
      wantedId = id;
      await load('first');
    },

    /** Takes the order as it was drawn. */
    pay: async (order: GameOrderSubmission) => {
      const { is } = payment.get();
      if (is === 'running' || is === 'paid' || order.id !== held()?.id) return;
      const missing = findMissing(order);
      if (missing) return payment.set({ is: 'failed', message: missing, mayStand: false });
      payment.set({ is: 'running' });
      try {
        await submit(order);
        payment.set({ is: 'paid' });
      } catch (error) {
        payment.set(describeFailure(error));
      }
    },

    closeSuccess: () => {
      if (payment.get().is === 'paid') payment.set({ is: 'idle' });
    },
  };
}
