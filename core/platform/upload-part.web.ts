import type { UploadSource } from '@/core/api/upload-source';

/** Whether a file can be sent from its address alone. */
export const supportsNativeUriUpload = false;

/** A browser sends only what it holds: the picked file, or what lies behind a `blob:` address. */
export async function createFetchPart({ file, uri = '', name, type }: UploadSource): Promise<Blob> {
  if (file) return file;
  const blob = await (await fetch(uri)).blob();
  const extension = /\/([\w-]+)/.exec(blob.type)?.[1] ?? 'bin';
  return new File([blob], name || `file.${extension}`, { type: type || blob.type });
}

export const createXhrPart = createFetchPart;
