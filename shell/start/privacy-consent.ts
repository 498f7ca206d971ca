import { getPlatformStorageItem, setPlatformStorageItem } from '@/core/platform/storage';
import { createStore } from '@/core/store';

export const PRIVACY_CONSENT_STORAGE_KEY = 'privacy_consent_v1';

const ACCEPTED = 'accepted';

/**
 * The user's answer to the start-up question. "declined" counts for this start only and is what a
 * browser, which can't be closed, makes of a no.
 */
type ConsentAnswer = 'not read' | 'none' | 'accepted' | 'declined';

export const privacyConsent = createStore<ConsentAnswer>('not read');

export const isConsentAnswered = (answer: ConsentAnswer) => answer === 'accepted' || answer === 'declined';

export async function readPrivacyConsent(): Promise<boolean> {
  const stored = await getPlatformStorageItem(PRIVACY_CONSENT_STORAGE_KEY).catch(() => null);
  privacyConsent.set(stored === ACCEPTED ? 'accepted' : 'none');
  return stored === ACCEPTED;
}

/** Rejects, and changes nothing, when the answer can't be stored. */
export async function acceptPrivacyConsent(): Promise<void> {
  await setPlatformStorageItem(PRIVACY_CONSENT_STORAGE_KEY, ACCEPTED);
  privacyConsent.set('accepted');
}

export const declinePrivacyConsent = () => privacyConsent.set('declined');
