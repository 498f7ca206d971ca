import { type ImageSaveResult, SAVE_FAILED_MESSAGE, createSavedImageFileName, isSaveableImageUri } from './saved-image';

type Page = Pick<typeof globalThis, 'document' | 'location'>;

const MESSAGES = {
  downloaded: '图片已在浏览器中下载或打开',
  unavailable: SAVE_FAILED_MESSAGE,
};

export function downloadWebImage(uri: string, page: Page, fileName?: string): 'downloaded' | 'unavailable' {
  if (!isSaveableImageUri(uri)) return 'unavailable';
  const link = page.document.createElement('a');
  link.href = uri.trim();
  link.download = fileName ?? createSavedImageFileName(uri);
  link.rel = 'noopener';
  // Browsers open a picture of another host instead of saving it: not in place of the app.
  if (new URL(link.href).origin !== page.location.origin) link.target = '_blank';
  page.document.body.append(link);
  link.click();
  link.remove();
  return 'downloaded';
}

/** A page has no album and needs no permission: the browser saves the picture. */
export async function saveImageUri(
  uri: string,
  _requestAppPermission: unknown,
  fileName?: string,
): Promise<ImageSaveResult> {
  const result = downloadWebImage(uri, globalThis, fileName);
  return { result, message: MESSAGES[result] };
}
