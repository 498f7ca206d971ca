import { readSession } from '@/core/account/session';
import { type AccountWork, beginAccountWork } from '@/core/account/work';
import { asId } from '@/core/api/readers';
import { uploadUserAudio, uploadUserImage, uploadUserVideo } from '@/core/api/upload';
import { createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { reminderOf } from '@/core/reminder';
import { createStore, updaterOf } from '@/core/store';
import { promptLoginFor } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd } from '@/ui/page/use-deeds';

import { addSquareGoods } from '../api';
import { squareChanges } from '../changes';
import { createArrival } from './arrival';
import { type Draft, EMPTY_DRAFT, type Uploaded, buildPublishRequest, hasContent } from './draft';
import { recheckTools } from './tools';

type FormState = {
  draft: Draft;
  /** The error line. */
  error: string;
  isUploadingVideo: boolean;
  /** Whether to publish again, although the last post may be out. */
  isAskingToRepeat: boolean;
  hasGoneToVerify: boolean;
};

export type PublishForm = ReturnType<typeof createPublishForm>;

type Submission = { balance?: unknown; isRepeatWanted?: boolean };

/** Lives outside React: a browser's back unmounts the screen, and neither a draft nor a submit may end with it. */
export function createPublishForm() {
  const state = createStore<FormState>({
    draft: EMPTY_DRAFT,
    error: '',
    isUploadingVideo: false,
    isAskingToRepeat: false,
    hasGoneToVerify: false,
  });
  const set = updaterOf(state);
  const deeds = createDeeds<'publish', string>(toastEnd, { openReminder: reminderOf('publish') });
  const arrival = createArrival();
  const isSubmitting = () => deeds.get().running !== null;

  /** The service takes no request id with a post, so only the user can rule out a second one, and its red packet. */
  let mayBeOut = false;
  // Also what the app left open when it ended.
  deeds.subscribe(() => {
    const { end } = deeds.get();
    if (end?.is !== 'unknown') return;
    mayBeOut = true;
    set({ error: end.text });
  });

  async function upload({ images, clip, video }: Draft, { token, ensureSameAccount }: AccountWork): Promise<Uploaded> {
    const uploaded: Uploaded = { images: [], voc: '', vod: '' };
    for (const { uri, file, name, type } of images) {
      uploaded.images.push(await uploadUserImage({ uri, file, name, type, token }));
      ensureSameAccount();
    }
    if (clip) uploaded.voc = await uploadUserAudio({ uri: clip.localUri, token });
    ensureSameAccount();
    if (video) {
      const { uri, file, name, type } = video;
      set({ isUploadingVideo: true });
      uploaded.vod = await uploadUserVideo({ uri, file, name, type, token }).finally(() =>
        set({ isUploadingVideo: false }),
      );
    }
    return uploaded;
  }

  async function submit({ balance, isRepeatWanted = false }: Submission = {}) {
    const { draft } = state.get();
    if (isSubmitting()) return null;
    if (!hasContent(draft)) {
      showAppToast({ message: '说点啥呗', type: 'error' });
      return null;
    }
    set({ isAskingToRepeat: mayBeOut && !isRepeatWanted, error: '' });
    if (state.get().isAskingToRepeat) return null;

    let hasBegun = false;
    const end = await deeds.run('publish', {
      prepare: async () => {
        const work = await beginAccountWork();
        const problem = recheckTools(draft.tools, balance);
        if (problem) throw new Refusal(problem);
        hasBegun = true;
        const [uploaded] = await Promise.all([upload(draft, work), arrival.begin(draft, work)]);
        return { ...buildPublishRequest(draft, uploaded), token: work.token };
      },
      send: async (request) => {
        const { msg } = await addSquareGoods(request);
        // Also where the account has gone meanwhile, and no end is told.
        set({ draft: EMPTY_DRAFT });
        return msg;
      },
      isDone: () => arrival.hasCome(draft),
      done: (said = '发布成功') => said,
      failed: '发布失败',
      doubt: `${draft.tools.redPacketEnabled ? '红包' : '帖子'}可能已经发出，请核对后再试`,
    });

    // Whoever doubts looks into the feed.
    if (end && end.is !== 'refused') squareChanges.emit('published', undefined);
    // The top item went with the attempt, however that has ended.
    if (hasBegun) set({ draft: { ...state.get().draft, topItem: null } });
    if (end?.is === 'done') {
      mayBeOut = false;
      set({ draft: EMPTY_DRAFT });
    }
    if (end?.is === 'refused' && !(end.isSeen && promptLoginFor(end.error, '/publish'))) set({ error: end.text });
    return end;
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    deeds,
    isSubmitting,

    /** Refused during a submit, whose success would wipe the change. */
    edit: (change: Partial<Draft> | ((draft: Draft) => Partial<Draft>)) => {
      const { draft } = state.get();
      if (!isSubmitting()) set({ draft: { ...draft, ...(typeof change === 'function' ? change(draft) : change) } });
    },

    setError: (error: string) => set({ error }),
    declineRepeat: () => set({ isAskingToRepeat: false }),
    goToVerify: () => set({ hasGoneToVerify: true }),
    /** Null for a press that sent nothing, or was one too many. */
    submit,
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
