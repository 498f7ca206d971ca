import * as FileSystem from 'expo-file-system/legacy';

export type DownloadBytes = FileSystem.DownloadProgressData;

type DownloadedFile = { uri: string; contentType: string };

export type Download = {
  /** Null when it ended without one, as after a cancel. Fails when it was cut off, and for an error page. */
  file: Promise<DownloadedFile | null>;
  /** Ends the download and removes what it wrote. */
  cancel: () => Promise<void>;
};

/** Ends with a slash; null in a browser. */
export const cacheDirectory = FileSystem.cacheDirectory;

/** The address under which another app may read the file. */
export const getContentAddress = FileSystem.getContentUriAsync;

export const makeFolder = (uri: string) => FileSystem.makeDirectoryAsync(uri, { intermediates: true });
export const moveFile = (from: string, to: string) => FileSystem.moveAsync({ from, to });

/** A folder goes with its files; what is missing is no error. */
export const deleteFile = (uri: string) => FileSystem.deleteAsync(uri, { idempotent: true });

export function startDownload(url: string, target: string, onProgress?: (bytes: DownloadBytes) => void): Download {
  const download = FileSystem.createDownloadResumable(url, target, {}, onProgress);

  async function finish(): Promise<DownloadedFile | null> {
    const result = await download.downloadAsync();
    if (!result?.uri) return null;
    if (result.status >= 200 && result.status < 300) {
      return { uri: result.uri, contentType: new Headers(result.headers).get('content-type') ?? '' };
    }
    await deleteFile(target);
    throw new Error(`Download answered with ${result.status}`);
  }

  return {
    file: finish(),
    cancel: async () => {
      await download.pauseAsync().catch(() => undefined);
      await deleteFile(target);
    },
  };
}
