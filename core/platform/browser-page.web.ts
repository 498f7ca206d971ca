import { tellOnlyNewLayouts } from './layout-rules.web';
import { askAgainForPictures, drawBeforePictures } from './picture-rules.web';
import { goOnByTab, pressByKey, shieldPressedPlaces } from './press-rules.web';
import { closeBeforeLeaving, guardHistoryEntries } from './way-back.web';

export const pageAddress = (): string => window.location.href;

/** Where the page was opened, wherever the router has gone since. */
export const entryAddress = window.location.href;

export const pageUserAgent = (): string => navigator.userAgent;

let isReloading = false;

export function reloadPage(): void {
  isReloading = true;
  window.location.reload();
}

/** A step in the history, such as a screen that closes meanwhile, takes the place of the reload. */
const reloadAfterStep = () => window.addEventListener('popstate', () => isReloading && window.location.reload(), true);

/** False is certain; true may also mean a line that leads nowhere. */
export const hasLine = (): boolean => navigator.onLine;

export type StoredChange = StorageEvent;

export function onChangeByOtherTab(listener: (change: StoredChange) => void): () => void {
  window.addEventListener('storage', listener);
  return () => window.removeEventListener('storage', listener);
}

/** A window hears the key's release at the document, and lets it go no further. */
export function onEscapeKey(listener: () => void): () => void {
  const follow = ({ key }: KeyboardEvent) => {
    if (key === 'Escape') listener();
  };
  window.addEventListener('keyup', follow);
  return () => window.removeEventListener('keyup', follow);
}

export function keepPlaceForOpener(): void {
  const opener = document.activeElement as HTMLElement | null;
  if (!opener) return;
  opener.focus = () => {
    Reflect.deleteProperty(opener, 'focus');
    opener.focus({ preventScroll: true });
  };
}

/** What a browser lacks to behave as a phone does. */
export function setUpPage(): void {
  // First, since others keep some steps to themselves.
  reloadAfterStep();
  guardHistoryEntries();
  closeBeforeLeaving();
  shieldPressedPlaces();
  pressByKey();
  goOnByTab();
  askAgainForPictures();
  drawBeforePictures();
  tellOnlyNewLayouts();
}
