import { randomUuid } from '@/core/platform/random-uuid';

import { type ImageSaveResult, createSavedImageFileName, isSaveableImageUri } from './saved-image';

type FileSystem = typeof import('@/core/platform/downloads');

type SaveImageOptions = {
  fileSystem: FileSystem;
  mediaLibrary: Pick<typeof import('expo-media-library/legacy'), 'saveToLibraryAsync'>;
  requestPermission: () => Promise<boolean>;
  uri: string;
  /** In place of the name that the picture has at its address. */
  fileName?: string;
};

/** The album refuses a file whose name doesn't say what picture it is. */
function nameForAlbum(ownName: string, contentType: string): string {
  // Up to Android 10 no type is found in a name with one of these, which an address leaves unescaped.
  const name = ownName.replace(/[!~*']/g, '_');
  if (/\.(jpe?g|png|gif|webp|bmp|heic|heif)$/i.test(name)) return name;
  const [, type = 'jpg'] = /^image\/(png|gif|webp|bmp|heic|heif)\b/i.exec(contentType) ?? [];
  return `${name}.${type.toLowerCase()}`;
}

/** Every picture goes through a folder of its own, so that no two saves and no source can meet. */
export async function saveNativeImage(options: SaveImageOptions): Promise<ImageSaveResult['result']> {
  const { fileSystem, mediaLibrary, requestPermission } = options;
  const uri = options.uri.trim();
  if (!isSaveableImageUri(uri) || !fileSystem.cacheDirectory) return 'unavailable';
  if (!(await requestPermission())) return 'permission-denied';

  const folder = `${fileSystem.cacheDirectory}${randomUuid()}`;
  await fileSystem.makeFolder(folder);
  try {
    const fetched = `${folder}/fetched`;
    const file = await fileSystem.startDownload(uri, fetched).file;
    if (!file) throw new Error('图片下载未返回有效本地地址');
    const name = nameForAlbum(options.fileName ?? createSavedImageFileName(uri), file.contentType);
    const picture = `${folder}/${encodeURIComponent(name)}`;
    await fileSystem.moveFile(fetched, picture);
    await mediaLibrary.saveToLibraryAsync(picture);
    return 'saved';
  } finally {
    await fileSystem.deleteFile(folder).catch(() => undefined);
  }
}
