import { pressBySpace, shieldPressedPlaces } from './press-rules.web';
import { closeBeforeLeaving, guardHistoryEntries } from './way-back.web';

export const pageAddress = (): string => window.location.href;

export const pageUserAgent = (): string => navigator.userAgent;

export function reloadPage(): void {
  window.location.reload();
}

export function onKeyRemovedByOtherTab(listener: (key: string) => void): () => void {
  const follow = ({ key, newValue }: StorageEvent) => {
    if (key !== null && newValue === null) listener(key);
  };
  window.addEventListener('storage', follow);
  return () => window.removeEventListener('storage', follow);
}

/** A window hears the key's release at the document, and lets it go no further. */
export function onEscapeKey(listener: () => void): () => void {
  const follow = ({ key }: KeyboardEvent) => {
    if (key === 'Escape') listener();
  };
  window.addEventListener('keyup', follow);
  return () => window.removeEventListener('keyup', follow);
}

/** What a browser lacks to behave as a phone does. */
export function setUpPage(): void {
  guardHistoryEntries();
  closeBeforeLeaving();
  shieldPressedPlaces();
  pressBySpace();
}
