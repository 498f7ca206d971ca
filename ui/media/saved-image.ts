export type ImageSaveResult = {
  result: 'saved' | 'permission-denied' | 'unavailable' | 'downloaded';
  /** For the user. */
  message: string;
};

export const SAVE_FAILED_MESSAGE = '图片保存失败，请检查网络后重试';

const DEFAULT_NAME = 'image.jpg';

/** Only a picture of the web: others choose most addresses, and could name a file of the app for the public album. */
export const isSaveableImageUri = (uri: unknown): uri is string =>
  typeof uri === 'string' && /^https?:\/\//i.test(uri.trim());

function pathOf(address: string): string {
  try {
    return new URL(address).pathname;
  } catch {
    return address.replace(/[?#].*$/s, '');
  }
}

function decode(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}

/** The name that the picture has at its address, safe to use in a folder of one's own. */
export function createSavedImageFileName(uri: unknown): string {
  if (typeof uri !== 'string') return DEFAULT_NAME;
  const segment = pathOf(uri.trim()).split('/').findLast(Boolean) ?? '';
  const name = decode(segment)
    // oxlint-disable-next-line no-control-regex -- a file name can't hold them
    .replace(/[\\/\u0000-\u001f]/g, '')
    .trim();
  return ['', '.', '..'].includes(name) ? DEFAULT_NAME : name;
}
