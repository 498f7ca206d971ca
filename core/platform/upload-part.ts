import { File } from 'expo-file-system';

import type { UploadSource } from '@/core/api/upload-source';

/** Whether a file can be sent from its address alone. */
export const supportsNativeUriUpload = true;

/** Spelled out because the type check for browsers knows nothing of a phone's files. */
type LocalFile = Blob & { uri: string; name: string; bytes(): Promise<Uint8Array> };
const openFile = (uri = '') => new File(uri) as unknown as LocalFile;

/** The phone's `fetch` asks a part for its name, type and bytes; it refuses `{uri, name, type}`. */
export async function createFetchPart({ file, uri, name, type }: UploadSource): Promise<Blob> {
  if (file) return file;
  const local = openFile(uri);
  const part = { name: name || local.name, type: type || local.type, bytes: () => local.bytes() };
  return part as unknown as Blob;
}

/** The phone's XMLHttpRequest reads the address itself, and fails without a type. */
export async function createXhrPart({ file, uri, name, type }: UploadSource): Promise<Blob> {
  const local = (file as LocalFile | undefined) ?? openFile(uri);
  const part = {
    uri: local.uri,
    name: name || local.name,
    type: type || local.type || 'application/octet-stream',
  };
  return part as unknown as Blob;
}
