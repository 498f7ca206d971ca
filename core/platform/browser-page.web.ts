export const pageAddress = (): string => window.location.href;

export const pageUserAgent = (): string => navigator.userAgent;

export function reloadPage(): void {
  window.location.reload();
}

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

/** The router names its entries "LOAD:NUMBER", and counts up for as long as the page stays loaded. */
function readEntry(state: { id?: unknown } | null) {
  const [, load, number] = /^(.*):(\d+)$/.exec(String(state?.id)) ?? [];
  return { load, number: Number(number) };
}

/**
 * The router writes a new entry once more when its screen's stack has been drawn, onto whichever entry is current
 * by then. After a quick "back" on a busy page that is the one before, which would lead to the new screen for good.
 */
export function guardHistoryEntries(): void {
  const { history } = window;
  const replaceState = history.replaceState.bind(history);
  history.replaceState = (state, unused, address) => {
    const written = readEntry(state);
    const current = readEntry(history.state);
    const isLeft = written.load === current.load && written.number > current.number;
    if (!isLeft) replaceState(state, unused, address);
  };
}
