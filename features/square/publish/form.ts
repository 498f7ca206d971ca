import { type AccountReadTicket, beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { wasRefused } from '@/core/api/api-error';
import { asId } from '@/core/api/readers';
import { uploadUserAudio, uploadUserImage, uploadUserVideo } from '@/core/api/upload';
import { withTimeLimit } from '@/core/async';
import { AccountChanged, Refusal, errorText } from '@/core/errors';
import { createStore, updaterOf } from '@/core/store';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';

import { addSquareGoods } from '../api';
import { squareChanges } from '../changes';
import { type Draft, EMPTY_DRAFT, type Uploaded, buildPublishRequest, hasContent } from './draft';
import { recheckTools } from './tools';

const UPLOAD_PATIENCE_MS = 300_000;

export type FormState = {
  draft: Draft;
  /** The error line. */
  error: string;
  isSubmitting: boolean;
  isUploadingVideo: boolean;
  /** Whether to publish again, although the last red packet may be out. */
  isAskingToRepeat: boolean;
  hasGoneToVerify: boolean;
};

export type PublishForm = ReturnType<typeof createPublishForm>;

/** An upload has no time-out of its own, and would keep the form locked for good. */
const patiently = (upload: Promise<string>, givenUp: string) =>
  withTimeLimit(upload, UPLOAD_PATIENCE_MS, new Refusal(givenUp));

/** Lives outside React: a browser's back unmounts the screen, and neither a draft nor a submit may end with it. */
export function createPublishForm() {
  const state = createStore<FormState>({
    draft: EMPTY_DRAFT,
    error: '',
    isSubmitting: false,
    isUploadingVideo: false,
    isAskingToRepeat: false,
    hasGoneToVerify: false,
  });
  const set = updaterOf(state);

  /** The service takes no request id with a post, so only the user can rule out paying twice. */
  let packetMayBeOut = false;

  async function upload({ images, clip, video }: Draft, tokenNow: () => string): Promise<Uploaded> {
    const uploaded: Uploaded = { images: [], voc: '', vod: '' };
    for (const { uri, file, name, type } of images) {
      const image = uploadUserImage({ uri, file, name, type, token: tokenNow() });
      uploaded.images.push(await patiently(image, '图片上传失败'));
    }
    if (clip)
      uploaded.voc = await patiently(uploadUserAudio({ uri: clip.localUri, token: tokenNow() }), '语音上传失败');
    if (video) {
      const { uri, file, name, type } = video;
      const sent = uploadUserVideo({ uri, file, name, type, token: tokenNow() });
      set({ isUploadingVideo: true });
      uploaded.vod = await patiently(sent, '视频上传失败').finally(() => set({ isUploadingVideo: false }));
    }
    return uploaded;
  }

  /** Resolves with the service's word on it. */
  async function send(draft: Draft, tokenNow: () => string): Promise<string> {
    // The top item goes with this attempt, however it ends.
    let left: Draft = { ...draft, topItem: null };
    try {
      const request = { ...buildPublishRequest(draft, await upload(draft, tokenNow)), token: tokenNow() };
      const { msg } = await addSquareGoods(request).catch((error: unknown) => {
        packetMayBeOut = draft.tools.redPacketEnabled && !wasRefused(error);
        throw error;
      });
      packetMayBeOut = false;
      left = EMPTY_DRAFT;
      return msg;
    } finally {
      set({ draft: left });
    }
  }

  async function publish(ticket: AccountReadTicket, draft: Draft, balance: unknown, isRepeatWanted: boolean) {
    const token = (await readSession())?.loginToken;
    if (!token) {
      showGlobalLoginPrompt('/publish');
      return false;
    }
    const problem = recheckTools(draft.tools, balance);
    if (problem) throw new Refusal(problem);
    if (packetMayBeOut && !isRepeatWanted) {
      set({ isAskingToRepeat: true });
      return false;
    }

    const message = await send(draft, () => {
      if (!isAccountSessionReadCurrent(ticket)) throw new AccountChanged();
      return token;
    });
    if (!isAccountSessionReadCurrent(ticket)) return false;
    showAppToast({ message, type: 'success' });
    squareChanges.emit('published', undefined);
    return true;
  }

  return {
    get: state.get,
    subscribe: state.subscribe,

    /** Refused during a submit, whose success would wipe the change. */
    edit: (change: Partial<Draft> | ((draft: Draft) => Partial<Draft>)) => {
      const { draft, isSubmitting } = state.get();
      if (!isSubmitting) set({ draft: { ...draft, ...(typeof change === 'function' ? change(draft) : change) } });
    },

    setError: (error: string) => set({ error }),
    declineRepeat: () => set({ isAskingToRepeat: false }),
    goToVerify: () => set({ hasGoneToVerify: true }),

    /** True once the post is out, for the account that is still signed in. */
    submit: async ({ balance, isRepeatWanted = false }: { balance?: unknown; isRepeatWanted?: boolean } = {}) => {
      const { draft, isSubmitting } = state.get();
      if (isSubmitting) return false;
      if (!hasContent(draft)) {
        showAppToast({ message: '说点啥呗', type: 'error' });
        return false;
      }
      set({ isSubmitting: true, isAskingToRepeat: false, error: '' });
      const ticket = beginAccountSessionRead();
      try {
        return await publish(ticket, draft, balance, isRepeatWanted);
      } catch (error) {
        // The screen that was left would show it as a toast, to whoever is signed in by now.
        if (isAccountSessionReadCurrent(ticket)) set({ error: errorText(error, '发布失败') });
        return false;
      } finally {
        set({ isSubmitting: false });
      }
    },
  };
}

let kept: { owner: string; form: PublishForm } | undefined;

/** The form of whoever is signed in. It outlives their log-out, and goes when somebody else begins one. */
export async function openPublishForm(): Promise<PublishForm> {
  const owner = asId((await readSession().catch(() => null))?.userId);
  if (!owner) return createPublishForm();
  if (kept?.owner !== owner) kept = { owner, form: createPublishForm() };
  return kept.form;
}
