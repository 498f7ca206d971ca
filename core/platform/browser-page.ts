// The page that the client runs in. A phone has none.

export const pageAddress = (): string => '';

export const pageUserAgent = (): string => '';

export function reloadPage(): void {}

/** Tells of every key that another tab takes out of the shared storage; returns how to stop. */
export function onKeyRemovedByOtherTab(_listener: (key: string) => void): () => void {
  return () => {};
}

/** Tells of every Escape key that no window takes; returns how to stop. */
export function onEscapeKey(_listener: () => void): () => void {
  return () => {};
}

/** Before anything is drawn, once. */
export function setUpPage(): void {}
