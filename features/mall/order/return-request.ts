import { holdToAccount } from '@/core/account/guard';
import { errorText } from '@/core/errors';
import { releasePicked } from '@/core/platform/pick-picture';
import { createStore, updaterOf } from '@/core/store';

import type { MallReturnRequest } from '../api';
import { canApplyMallReturn } from '../rules';
import type { OrderPage } from './order-page';
import type { Outside } from './outside';

export const MALL_RETURN_EVIDENCE_LIMIT = 3;

/** `url` is the stored picture, `uri` the picked one for the preview. */
type Evidence = { url: string; uri: string };

type Draft = Pick<MallReturnRequest, 'reasonType' | 'reason'>;
type State = Draft & { isOpen: boolean; evidence: Evidence[]; isUploading: boolean; error: string };

export type ReturnRequest = ReturnType<typeof createReturnRequest>;

/** The request to send an order back. What was entered outlives its sheet, and goes only once it is booked. */
export function createReturnRequest(page: OrderPage, outside: Outside) {
  const state = createStore<State>({
    isOpen: false,
    reasonType: 'quality',
    reason: '',
    evidence: [],
    isUploading: false,
    error: '',
  });
  const set = updaterOf(state);

  async function chooseReturnEvidence() {
    const limit = MALL_RETURN_EVIDENCE_LIMIT - state.get().evidence.length;
    if (state.get().isUploading || limit < 1) return;
    set({ isUploading: true, error: '' });
    const ensureSameAccount = holdToAccount();
    try {
      for (const picture of await outside.pickPicture({ limit, quality: 0.82 })) {
        ensureSameAccount();
        const url = await outside.uploadUserImage({
          ...picture,
          emptyMessage: '请选择退货凭证图片',
          fallbackMessage: '退货凭证上传失败',
        });
        set({ evidence: [...state.get().evidence, { url, uri: picture.uri }] });
      }
    } catch (error) {
      set({ error: errorText(error, '凭证图片上传失败，请重试') });
    } finally {
      set({ isUploading: false });
    }
  }

  /** A lost answer may hide a booked return, which would refuse every further try. */
  async function settleFailure(error: string) {
    set({ error });
    const order = await page.reload();
    if (order && !canApplyMallReturn(order)) set({ isOpen: false });
    // A failure must not leave with the sheet, whoever has closed it.
    const isBooked = !!order?.after_sale && order.after_sale.status !== 'rejected';
    if (!state.get().isOpen && !isBooked) page.notify(error);
  }

  async function submitReturnRequest() {
    const { reasonType, evidence, isUploading } = state.get();
    const reason = state.get().reason.trim();
    if (isUploading) return;
    if (!reason) return set({ error: '请说明申请退货的原因' });

    await page.act('returning', async ({ order_no: orderNo }) => {
      set({ error: '' });
      try {
        await outside.applyMallReturn({ orderNo, reasonType, reason, evidenceImages: evidence.map(({ url }) => url) });
      } catch (error) {
        return settleFailure(errorText(error, '退货申请提交失败，请重试'));
      }
      set({ isOpen: false, reason: '', evidence: [] });
      evidence.forEach(releasePicked);
      page.notify('退货退款申请已提交，等待平台审核');
      await page.reload();
    });
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    open: () => set({ isOpen: true, error: '' }),
    close: () => set({ isOpen: false }),
    edit: (change: Partial<Draft>) => set(change),
    chooseReturnEvidence,
    removeEvidence(picture: Evidence) {
      set({ evidence: state.get().evidence.filter((other) => other !== picture) });
      releasePicked(picture);
    },
    submitReturnRequest,
  };
}
