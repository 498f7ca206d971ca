export const pageAddress = (): string => window.location.href;

export const pageUserAgent = (): string => navigator.userAgent;

export function reloadPage(): void {
  window.location.reload();
}

export function addScript(address: string): Promise<void> {
  return new Promise((resolve) => {
    const script = document.createElement('script');
    script.src = address;
    script.onload = script.onerror = () => resolve();
    document.head.append(script);
  });
}

export function onKeyRemovedByOtherTab(listener: (key: string) => void): () => void {
  const follow = ({ key, newValue }: StorageEvent) => {
    if (key !== null && newValue === null) listener(key);
  };
  window.addEventListener('storage', follow);
  return () => window.removeEventListener('storage', follow);
}
