import { startActivityAsync } from 'expo-intent-launcher';

import {
  type Download,
  type DownloadBytes,
  cacheDirectory,
  deleteFile,
  getContentAddress,
  startDownload,
} from '@/core/platform/downloads';
import type { DownloadProgress } from '@/ui/overlay/dialog-progress';

const FILE_NAME = 'talvo-app-update.apk';

/** Lets the installer read a file of this app. */
const GRANT_READ_PERMISSION = 1;

export function createDownloadProgress(bytes: DownloadBytes): DownloadProgress {
  const written = Math.max(0, Math.floor(bytes.totalBytesWritten) || 0);
  const expected = bytes.totalBytesExpectedToWrite > 0 ? Math.floor(bytes.totalBytesExpectedToWrite) : null;
  const fraction = expected && Math.min(written / expected, 1);
  return {
    fraction,
    percentage: fraction === null ? null : Math.round(fraction * 100),
    totalBytesWritten: written,
    totalBytesExpectedToWrite: expected,
    isIndeterminate: expected === null,
  };
}

let running: Download | null = null;

export async function cancelAndroidApkDownload(): Promise<void> {
  const download = running;
  running = null;
  await download?.cancel();
}

type ApkDownload = { url: string; onProgress: (progress: DownloadProgress) => void };

/** Resolves with the address of the package; one download runs at a time. */
export async function startAndroidApkDownload({ url, onProgress }: ApkDownload): Promise<string> {
  if (!url.trim()) throw new Error('缺少应用更新下载地址');
  await cancelAndroidApkDownload();
  if (!cacheDirectory) throw new Error('无法获取应用更新缓存目录');
  const target = cacheDirectory + FILE_NAME;
  await deleteFile(target);

  const download = startDownload(url, target, (bytes) => onProgress(createDownloadProgress(bytes)));
  running = download;
  try {
    const file = await download.file;
    if (!file) throw new Error('应用更新包下载结果无效');
    return file.uri;
  } finally {
    if (running === download) running = null;
  }
}

export async function openAndroidApkInstaller(file: string) {
  if (!file.trim()) throw new Error('缺少已下载的应用更新包');
  return startActivityAsync('android.intent.action.VIEW', {
    data: await getContentAddress(file),
    type: 'application/vnd.android.package-archive',
    flags: GRANT_READ_PERMISSION,
  });
}
