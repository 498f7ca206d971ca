import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { readText } from '@/core/api/envelope';
import { asNumberOrText } from '@/core/api/readers';
import { type Deed, createDeeds } from '@/core/deeds';
import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getVerificationInfo, normalizeVerificationStatus } from '@/core/profile/verification';
import { useStore } from '@/core/store';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { submitVerification, withdrawVerification } from '../api';
import { useIdPhoto } from './use-id-photo';

export const STATUS = { none: -1, reviewing: 0, passed: 1, rejected: 3 } as const;

async function readApplication() {
  const info = await getVerificationInfo();
  return { status: normalizeVerificationStatus(info), id: asNumberOrText(info?.id), reason: readText(info?.body) };
}
type Application = Awaited<ReturnType<typeof readApplication>>;

const NO_APPLICATION: Application = { status: STATUS.none, id: '', reason: '' };
const NO_TEXTS = { name: '', idNumber: '' };

/** They outlive the page: whoever comes back while an application is on its way finds it sent, and no empty form. */
const deeds = createDeeds<'submit' | 'withdraw'>(toastEnd);

export type Verification = ReturnType<typeof useVerification>;

export function useVerification() {
  const [load, loader] = useLoader<Application>(accountSessionGuard);
  const readAgain = () => loader.load('quiet', readApplication);
  const [running, run] = useDeeds({ get: loader.get, readAgain }, deeds);
  const [texts, setTexts] = useState(NO_TEXTS);
  // Also of what was set going before the page was left and opened again.
  const { end } = useStore(deeds);
  const [isWithdrawn, setIsWithdrawn] = useState(false);
  /** The form stands in the place of a rejection, however often that is read again. */
  const [isApplyingAnew, setIsApplyingAnew] = useState(false);
  const photo = useIdPhoto();

  const held = load.is === 'ready' ? load.data : NO_APPLICATION;
  const application = isApplyingAnew && held.status === STATUS.rejected ? NO_APPLICATION : held;
  const name = texts.name.trim();
  const idNumber = texts.idNumber.trim();

  const reload = useCallback(() => {
    deeds.forget();
    void loader.load('first', readApplication, { drop: 'now' });
  }, [loader]);
  useFocusEffect(reload);

  function emptyForm() {
    setTexts(NO_TEXTS);
    deeds.forget();
    photo.clear();
  }

  /** A slow answer may be lost after the review has ended. */
  const isTaken = () => {
    const now = loader.get();
    return now.is === 'ready' && (now.data.status === STATUS.reviewing || now.data.status === STATUS.passed);
  };

  /** A rejection gives its reason; it may have come before the withdrawal. */
  function wasJudged() {
    const now = loader.get();
    return now.is === 'ready' && now.data.reason !== '';
  }

  async function attempt(action: 'submit' | 'withdraw', deed: Deed<unknown>, onDone: () => void) {
    if ((await run(action, deed))?.is === 'done') onDone();
  }

  return {
    ...application,
    isLoading: load.is === 'loading',
    loadError: failureText(load, '认证信息加载失败'),
    errorMessage: end && end.is !== 'done' ? end.text : '',
    submitting: running === 'submit',
    withdrawing: running === 'withdraw',
    isBusy: running !== null,
    texts,
    photo,
    isWithdrawn,
    canSubmit: !!(name && idNumber && photo.url) && !photo.isUploading,
    reload,
    type: (change: Partial<typeof texts>) => setTexts((now) => ({ ...now, ...change })),
    hideWithdrawn: () => setIsWithdrawn(false),

    handlePickImage: () => {
      deeds.forget();
      void photo.pick();
    },

    handleSubmit: () => {
      const send = () => submitVerification({ name, idNumber, image: photo.url });
      void attempt('submit', { send, isDone: isTaken, failed: '提交认证失败' }, () => {
        setIsApplyingAnew(false);
        emptyForm();
      });
    },

    handleWithdraw: () => {
      const deed: Deed<unknown> = {
        send: () => withdrawVerification({ id: application.id }),
        take: () => loader.change((held) => ({ ...held, status: STATUS.rejected, reason: '' })),
        isDone: () => !isTaken() && !wasJudged(),
        failed: '撤回申请失败',
      };
      void attempt('withdraw', deed, () => setIsWithdrawn(true));
    },

    handleRetry: () => {
      setIsApplyingAnew(true);
      emptyForm();
    },
  };
}
