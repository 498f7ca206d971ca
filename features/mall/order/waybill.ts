import { createStore, updaterOf } from '@/core/store';

import type { MallExpressCompany } from '../shipments';
import type { OrderPage } from './order-page';
import type { Outside } from './outside';

/** The buyer names it; the service can't track it. */
export const OTHER_CARRIER: MallExpressCompany = { code: '', name: '其他承运' };

type Typed = { otherName: string; trackingNo: string };
type State = Typed & { carrier: MallExpressCompany | null; error: string };

const SENT_BACK = '退货物流已提交，寄回运费由买家承担';

const BLANK: State = { carrier: null, otherName: '', trackingNo: '', error: '' };

export function findCarriers(carriers: MallExpressCompany[], search: string) {
  const query = search.trim().toLowerCase();
  return carriers.filter(({ name, code }) => name.toLowerCase().includes(query) || code.toLowerCase().includes(query));
}

/** The carrier and number with which the goods of one approved return go back. */
export function createWaybill(page: OrderPage, outside: Outside) {
  const state = createStore(BLANK);
  const set = updaterOf(state);

  async function submitReturnShipping() {
    if (page.deeds.get().running) return;
    const { carrier } = state.get();
    const company = state.get().otherName.trim();
    const trackingNo = state.get().trackingNo.trim();
    if (!carrier) return set({ error: '请选择退货承运公司' });
    if (!carrier.code && !company) return set({ error: '请填写其他承运公司名称' });
    if (!trackingNo) return set({ error: '请填写退货运单号' });

    const { orderNo } = page;
    const end = await page.deeds.run('sending back', {
      send: async () => {
        set({ error: '' });
        const reply = await (carrier.code
          ? outside.submitMallTrackedReturnLogistics({ orderNo, companyCode: carrier.code, trackingNo })
          : outside.submitMallReturnLogistics({ orderNo, company, trackingNo }));
        const held = page.shown()?.after_sale;
        if (held) page.amend({ after_sale: { ...held, ...reply } });
        page.notice.set(SENT_BACK);
      },
      isDone: () => page.shown()?.after_sale?.return_tracking_no === trackingNo,
      done: () => SENT_BACK,
      failed: '退货物流提交失败，请检查填写内容',
    });
    if (end?.is === 'done') return state.set(BLANK);
    if (!end) return;
    set({ error: end.text });
    // The form goes with its error where the return has moved on.
    if (page.shown()?.after_sale?.status !== 'approved') page.notice.set(end.text);
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    edit: (change: Partial<Typed>) => set(change),
    selectReturnCompany: (carrier: MallExpressCompany) => set({ carrier, error: '' }),
    submitReturnShipping,
  };
}
