import { beginAccountWork } from '@/core/account/work';
import { describeUpload, uploadUserImage } from '@/core/api/upload';

import { submitGameCertification, uploadGameCertificationVoice } from '../api';
import { type GameCertificationForm, UNCHOSEN } from './application';

export type Sending = 'image' | 'voice' | 'form';

type Watcher = {
  onStep: (step: Sending) => void;
  /** Each upload goes into the form at once, so that another try sends no file twice. */
  update: (change: (form: GameCertificationForm) => GameCertificationForm) => void;
};

const normalizeOptionalValue = (value: string) => (value === UNCHOSEN ? '' : value);

async function uploadFiles(form: GameCertificationForm, { onStep, update }: Watcher) {
  const { token } = await beginAccountWork();
  let { bgImg, voiceUploadedUrl: voc } = form;

  if (form.picked) {
    console.log('[game-certification-upload] params', describeUpload(form.picked, token));
    onStep('image');
    bgImg = await uploadUserImage({ ...form.picked, token });
    update((now) => (now.picked === form.picked ? { ...now, bgImg, picked: null } : now));
  }
  if (!voc) {
    onStep('voice');
    voc = await uploadGameCertificationVoice({ uri: form.voiceUrl, token });
    // Also where it was cleared meanwhile: the form shows what is sent.
    update((now) => ({ ...now, voiceUrl: voc, voiceUploadedUrl: voc, voiceSeconds: form.voiceSeconds }));
  }
  onStep('form');
  return { bgImg, voc, token };
}

/** Uploads first what the application needs. */
export const sendApplication = (gameId: string, form: GameCertificationForm, watcher: Watcher) => ({
  prepare: () => uploadFiles(form, watcher),
  send: (uploaded: Awaited<ReturnType<typeof uploadFiles>>) =>
    submitGameCertification({
      ...uploaded,
      gameId,
      city: form.city,
      jineng: normalizeOptionalValue(form.jineng),
      daqu: normalizeOptionalValue(form.daqu),
      weizhi: normalizeOptionalValue(form.weizhi),
      leixing: normalizeOptionalValue(form.leixing),
      dec: form.dec.trim(),
      moneyList: form.moneyList,
      vocsen: form.voiceSeconds,
    }),
});
