// The page that the client runs in. A phone has none.

export type StoredChange = { key: string | null; oldValue: string | null; newValue: string | null };

export const pageAddress = (): string => '';

export const entryAddress = '';

export const pageUserAgent = (): string => '';

export function reloadPage(): void {}

export const hasLine = (): boolean => true;

/** Tells of every value that another tab changes or takes out of the shared storage; returns how to stop. */
export function onChangeByOtherTab(_listener: (change: StoredChange) => void): () => void {
  return () => {};
}

/** Tells of every Escape key that no window takes; returns how to stop. */
export function onEscapeKey(_listener: () => void): () => void {
  return () => {};
}

/**
 * A window that closes gives the focus back to what opened it. The page must not scroll there: by then a list may show
 * another row in its place, far away. Called when the window opens.
 */
export function keepPlaceForOpener(): void {}

/** Before anything is drawn, once. */
export function setUpPage(): void {}
