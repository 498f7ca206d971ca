import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback, useRef, useState } from 'react';

import { getSessionToken } from '@/core/account/session';
import { errorText } from '@/core/errors';
import { VERIFICATION_PASSED, getVerificationInfo, normalizeVerificationStatus } from '@/core/profile/verification';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { openRoute } from '@/ui/page/open-route';

const CERTIFICATION = '/me/game-certification';

/** The way to the expert certification: the agreements first, then the real name. */
export function useExpertGate() {
  const router = useRouter();
  const [shown, setShown] = useState<'agreement' | 'checking' | 'notice' | null>(null);
  // What a dialog says outlasts its showing, or it would go blank while it fades.
  const [agreement, setAgreement] = useState({ ticked: false, error: '' });
  const [notice, setNotice] = useState({ message: '', canGoVerification: false });
  const latestStep = useRef(0);

  const close = useCallback(() => {
    latestStep.current += 1;
    setShown(null);
  }, []);
  useFocusEffect(useCallback(() => close, [close]));

  /** `counts` answers false once a newer step has begun or the tab has been left. */
  async function withSession(step: (token: string, counts: () => boolean) => unknown) {
    const own = ++latestStep.current;
    const counts = () => own === latestStep.current;
    const token = await getSessionToken().catch(() => '');
    if (!counts()) return;
    if (token) return step(token, counts);
    close();
    await pushProtectedRoute(router, CERTIFICATION);
  }

  function tell(message: string, canGoVerification: boolean) {
    setNotice({ message, canGoVerification });
    setShown('notice');
  }

  async function checkExpertVerification(token: string, counts: () => boolean) {
    try {
      const status = normalizeVerificationStatus(await getVerificationInfo({ token }));
      if (!counts()) return;
      if (status !== VERIFICATION_PASSED) return tell('请先完成实名认证后再申请大神认证', true);
      close();
      openRoute(CERTIFICATION);
    } catch (error) {
      if (counts()) tell(errorText(error, '认证状态获取失败'), false);
    }
  }

  return {
    shown,
    agreement,
    notice,
    close,

    openExpertAgreement: () =>
      void withSession(() => {
        setAgreement({ ticked: false, error: '' });
        setShown('agreement');
      }),

    toggleAgreement: () => setAgreement(({ ticked }) => ({ ticked: !ticked, error: '' })),

    confirmExpertAgreement: () => {
      if (!agreement.ticked) return setAgreement({ ticked: false, error: '请先勾选同意相关协议' });
      setShown('checking');
      void withSession(checkExpertVerification);
    },
  };
}

export type ExpertGate = ReturnType<typeof useExpertGate>;
