import { tellOnlyNewLayouts } from './layout-rules.web';
import { pressBySpace, shieldPressedPlaces } from './press-rules.web';
import { closeBeforeLeaving, guardHistoryEntries } from './way-back.web';

export const pageAddress = (): string => window.location.href;

export const pageUserAgent = (): string => navigator.userAgent;

export function reloadPage(): void {
  window.location.reload();
}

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

/**
 * A view that hears of a picture's failure gives it up for good. So nobody hears of it while there is no line, nor
 * before the picture has been asked for again: the line may have come back, or changed, in between.
 */
function askAgainForPictures(): void {
  const missing = new Set<HTMLImageElement>();
  const askedAgain = new WeakSet<HTMLImageElement>();

  function hold(failure: Event) {
    const picture = failure.target;
    if (!(picture instanceof HTMLImageElement) || (navigator.onLine && askedAgain.has(picture))) return;
    failure.stopPropagation();
    if (navigator.onLine) {
      askedAgain.add(picture);
      ask(picture);
    } else {
      missing.add(picture);
      // The browser would draw its own sign of a broken picture.
      picture.style.visibility = 'hidden';
    }
  }
  function ask(picture: HTMLImageElement) {
    picture.style.visibility = '';
    picture.setAttribute('src', picture.src);
  }
  window.addEventListener('error', hold, true);
  window.addEventListener('online', () => {
    missing.forEach(ask);
    missing.clear();
  });
}

/** What a browser lacks to behave as a phone does. */
export function setUpPage(): void {
  guardHistoryEntries();
  closeBeforeLeaving();
  shieldPressedPlaces();
  pressBySpace();
  askAgainForPictures();
  tellOnlyNewLayouts();
}
