import { getSessionToken } from '@/core/account/session';
import { describeUpload, uploadUserImage } from '@/core/api/upload';
import { Refusal } from '@/core/errors';

import { submitGameCertification, uploadGameCertificationVoice } from '../api';
import { type GameCertificationForm, UNCHOSEN } from './application';

export type Sending = 'image' | 'voice' | 'form';

type Watcher = {
  /** False once the form has gone, as it has after a change of account: nothing more is sent then. */
  isHere: () => boolean;
  onStep: (step: Sending) => void;
  /** Each upload goes into the form at once, so that another try sends no file twice. */
  update: (change: (form: GameCertificationForm) => GameCertificationForm) => void;
};

const normalizeOptionalValue = (value: string) => (value === UNCHOSEN ? '' : value);

export async function sendApplication(
  gameId: string,
  form: GameCertificationForm,
  { isHere, onStep, update }: Watcher,
) {
  const token = await getSessionToken();
  if (!token) throw new Refusal('请先登录');
  let { bgImg, voiceUploadedUrl: voc } = form;

  if (form.picked && isHere()) {
    console.log('[game-certification-upload] params', describeUpload(form.picked, token));
    onStep('image');
    bgImg = await uploadUserImage({ ...form.picked, token });
    update((now) => (now.picked === form.picked ? { ...now, bgImg, picked: null } : now));
  }
  if (!voc && isHere()) {
    onStep('voice');
    voc = await uploadGameCertificationVoice({ uri: form.voiceUrl, token });
    // Also where it was cleared meanwhile: the form shows what is sent.
    update((now) => ({ ...now, voiceUrl: voc, voiceUploadedUrl: voc, voiceSeconds: form.voiceSeconds }));
  }
  if (!isHere()) return;
  onStep('form');
  await submitGameCertification({
    gameId,
    city: form.city,
    jineng: normalizeOptionalValue(form.jineng),
    daqu: normalizeOptionalValue(form.daqu),
    weizhi: normalizeOptionalValue(form.weizhi),
    leixing: normalizeOptionalValue(form.leixing),
    dec: form.dec.trim(),
    bgImg,
    moneyList: form.moneyList,
    voc,
    vocsen: form.voiceSeconds,
    token,
  });
}
