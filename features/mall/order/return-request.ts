import { errorText } from '@/core/errors';
import { releasePicked } from '@/core/platform/pick-picture';
import { createStore, updaterOf } from '@/core/store';

import type { MallReturnRequest } from '../api';
import { canApplyMallReturn } from '../rules';
import type { OrderPage } from './order-page';
import type { Outside } from './outside';

export const MALL_RETURN_EVIDENCE_LIMIT = 3;
const SUBMITTED = '退货退款申请已提交，等待平台审核';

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
    try {
      const { token, ensureSameAccount } = await outside.beginAccountWork();
      for (const picture of await outside.pickPicture({ limit, quality: 0.82 })) {
        ensureSameAccount();
        const url = await outside.uploadUserImage({
          ...picture,
          token,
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

  async function submitReturnRequest() {
    const { reasonType, evidence, isUploading } = state.get();
    const reason = state.get().reason.trim();
    if (isUploading) return;
    if (!reason) return set({ error: '请说明申请退货的原因' });

    const evidenceImages = evidence.map(({ url }) => url);
    const end = await page.deeds.run('returning', {
      send: async () => {
        set({ error: '' });
        await outside.applyMallReturn({ orderNo: page.orderNo, reasonType, reason, evidenceImages });
        page.notice.set(SUBMITTED);
      },
      isDone: () => !!page.shown()?.after_sale && !canApplyMallReturn(page.shown()),
      done: () => SUBMITTED,
      failed: '退货申请提交失败，请重试',
    });
    if (end?.is === 'done') {
      set({ isOpen: false, reason: '', evidence: [] });
      evidence.forEach(releasePicked);
    } else if (end) {
      set({ error: end.text, isOpen: state.get().isOpen && canApplyMallReturn(page.shown()) });
      // A failure must not leave with the sheet, whoever has closed it.
      if (!state.get().isOpen) page.notice.set(end.text);
    }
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
