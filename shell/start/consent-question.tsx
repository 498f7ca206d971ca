import { usePathname } from 'expo-router';
import { useEffect, useState } from 'react';

import { useStore } from '@/core/store';

import { TABS_ROUTE, setRootRoutes } from '../access/root-stack';
import {
  acceptPrivacyConsent,
  declinePrivacyConsent,
  isConsentAnswered,
  privacyConsent,
  readPrivacyConsent,
} from './privacy-consent';
import { StartupPrivacyConsent } from './startup-privacy-consent';

/** Lies over whatever the app was opened at until the user has answered; a policy page may be read meanwhile. */
export function ConsentQuestion() {
  const path = usePathname();
  const answer = useStore(privacyConsent);
  const [error, setError] = useState('');

  useEffect(() => void readPrivacyConsent(), []);

  async function accept() {
    setError('');
    await acceptPrivacyConsent().catch(() => setError('隐私政策同意状态保存失败，请重试'));
  }

  function decline() {
    // First away from the link: once the question is answered, a screen that needs a login asks for one.
    if (path !== '/') setRootRoutes([{ name: TABS_ROUTE }]);
    declinePrivacyConsent();
  }

  if (isConsentAnswered(answer) || path === '/policy-detail') return null;
  return (
    <StartupPrivacyConsent visible={answer === 'none'} errorMessage={error} onAccept={accept} onDecline={decline} />
  );
}
