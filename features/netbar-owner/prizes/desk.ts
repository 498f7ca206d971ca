import { asRecord, asText } from '@/core/api/readers';
import { createLoader, lastFailure } from '@/core/loading/loader';
import { createStore } from '@/core/store';
import type * as api from '@/features/home-netbar/api';
import {
  EMPTY_NETBAR_PRIZE,
  type NetbarPrizeForm,
  netbarPrizeForm,
  validateNetbarPoolDraft,
} from '@/features/home-netbar/lottery-rules';

import type { OwnerPanelProps } from '../panel';
import { type Guard, type OperationMeans, createOperations } from './operations';
import {
  type NetbarPrizeState,
  type NetbarPrizeVersion,
  fitsThanksLimit,
  prizeImageForDraft,
  readNetbarPrizeState,
} from './pool';
import { type RedemptionMeans, createRedemption } from './redemption';
import { type RestockMeans, createRestock } from './restock';

export type DeskSubject = OwnerPanelProps & { view: 'prizes' | 'redeem' | 'all' };

export type DeskMeans = OperationMeans &
  RestockMeans &
  RedemptionMeans & {
    calls: Pick<
      typeof api,
      'getNetbarPrizeState' | 'saveNetbarPrizeDraft' | 'submitNetbarPrizeDraft' | 'setNetbarLotteryPaused'
    >;
    /** Picks and uploads: the picture's address, or none. */
    choosePicture: (isCurrent: Guard) => Promise<string | null>;
  };

export type PrizeField = Exclude<keyof NetbarPrizeForm, 'id'>;

export type Desk = ReturnType<typeof createDesk>;

/** All that an owner does with the prizes of the venue: the pool and its versions, the stock, the counter. */
export function createDesk({ venueId, accountKey, view }: DeskSubject, means: DeskMeans) {
  const { calls } = means;
  const operations = createOperations(means);
  const loader = createLoader<NetbarPrizeState>(means.account);
  const isEditing = createStore(false);
  /** Apart from the rest, so that a key press draws only the editor. */
  const forms = createStore<NetbarPrizeForm[]>([]);
  /** The draft that the owner is asked to submit. */
  const chosen = createStore<NetbarPrizeVersion | null>(null);

  function loaded() {
    const load = loader.get();
    return load.is === 'ready' ? load.data : null;
  }

  const isLimited = () => !!loaded()?.management_limited;

  async function reload() {
    await loader.load('refresh', () => calls.getNetbarPrizeState().then(readNetbarPrizeState));
    const failed = lastFailure(loader.get());
    if (failed) throw failed.error;
  }

  const stock = createRestock({ venueId, accountKey, operations, isLimited, reload }, means);
  const counter = createRedemption(operations, means);

  /** The controls stay locked until the pool has been read again. */
  const changePool = <Reply>(send: () => Promise<Reply>, conclude: (reply: Reply) => void) =>
    operations.run(async (isCurrent) => {
      const reply = await send();
      if (!isCurrent()) return;
      conclude(reply);
      await reload();
    });

  const patch = (index: number, field: PrizeField, value: string) =>
    forms.set(forms.get().map((form, at) => (at === index ? { ...form, [field]: value } : form)));

  function stop() {
    operations.stop();
    loader.stop();
  }

  return {
    operations,
    loader,
    isEditing,
    forms,
    chosen,
    stock,
    counter,
    patch,
    /** A restock that was on its way stays in the store, for the next visit. */
    stop,

    start: () => {
      stop();
      operations.errorLine.set('');
      counter.reset();
      if (view === 'redeem') return;
      void operations.read(stock.restore);
      void operations.read(reload);
    },

    refresh: () => operations.run(reload),

    setPaused: (paused: boolean) =>
      changePool(
        () => calls.setNetbarLotteryPaused(paused),
        () => operations.confirm('抽奖状态已更新'),
      ),

    edit: (version?: NetbarPrizeVersion) => {
      if (isLimited()) return;
      forms.set(version ? version.prizes.map(netbarPrizeForm) : [{ ...EMPTY_NETBAR_PRIZE }]);
      isEditing.set(true);
      chosen.set(null);
    },

    addPrize: () => forms.set([...forms.get(), { ...EMPTY_NETBAR_PRIZE }]),

    removePrize: (index: number) => forms.set(forms.get().filter((_, at) => at !== index)),

    chooseImage: (index: number) =>
      operations.run(async (isCurrent) => {
        const image = await means.choosePicture(isCurrent);
        if (!image || !isCurrent()) return;
        patch(index, 'image', image);
        operations.confirm('图片已上传');
      }, '图片上传失败，请稍后重试'),

    save: async () => {
      if (isLimited()) return;
      const draft = validateNetbarPoolDraft(
        forms.get().map((form) => ({ ...form, image: prizeImageForDraft(form.image) })),
      );
      if ('error' in draft) return operations.complain(draft.error);
      await changePool(
        () => calls.saveNetbarPrizeDraft(draft.prizes),
        (reply) => {
          isEditing.set(false);
          operations.confirm(`草稿已保存，版本${asText(asRecord(reply)?.version_id)}。尚未生效，请提交平台审核。`);
        },
      );
    },

    submit: async () => {
      const version = chosen.get();
      if (!version || isLimited()) return;
      if (!fitsThanksLimit(version, loaded()?.rules.thanks_max_basis_points ?? null))
        return operations.complain('此版本概率不符合平台当前上限，请刷新并编辑后提交');
      await changePool(
        () => calls.submitNetbarPrizeDraft(version.id),
        () => {
          chosen.set(null);
          operations.confirm('已提交平台审核，原生效奖池继续使用。');
        },
      );
    },
  };
}
