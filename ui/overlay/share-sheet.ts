import { Share, type ShareContent } from 'react-native';

import { pageAddress } from '@/core/platform/browser-page';

/** The system's share sheet. Closing it is no failure; a browser that has none rejects. */
export async function openShareSheet(content: ShareContent): Promise<void> {
  try {
    await Share.share(content);
  } catch (error) {
    if (!isCancel(error)) throw error;
  }
}

/** In a browser the address of the page follows on a line of its own. */
export const withPageAddress = (text: string) => [text, pageAddress()].filter(Boolean).join('\n');

function isCancel(error: unknown): boolean {
  const { name, message } = (error ?? {}) as Partial<Error>;
  // A browser's word for it, and a phone's.
  return name === 'AbortError' || message === 'User did not share';
}
