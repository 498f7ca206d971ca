import { openBrowserAsync } from 'expo-web-browser';

import { parseWebAddress } from '@/core/platform/wechat-browser';

/** The one way to somebody else's page. Fails for anything but http and https, and when no browser opens. */
export async function openWebPage(address: string): Promise<void> {
  const url = parseWebAddress(address);
  if (!url) throw new Error('Not a web address');
  // In a browser the opened page could otherwise send the app's own tab wherever it likes.
  await openBrowserAsync(url.href, { windowFeatures: { noopener: true } });
}
