import { createDownloadProgress } from './app-update-package';
import { createAppUpdater, transitionDownloadState } from './app-updater';

jest.mock('expo-intent-launcher', () => ({}));
jest.mock('@/core/platform/downloads', () => ({}));
jest.mock('@/ui/overlay/toast');

type Calls = Awaited<ReturnType<Parameters<typeof createAppUpdater>[1]>>;
type Report = Parameters<Calls['startAndroidApkDownload']>[0]['onProgress'];

const half = createDownloadProgress({ totalBytesWritten: 512, totalBytesExpectedToWrite: 1024 });

/** An updater with an offer, whose downloads end when the test says so. */
async function offered({ isForced = false, resultCode = -1 } = {}) {
  const downloads: { report: Report; end: (file: string) => void; fail: (error: Error) => void }[] = [];
  const calls = {
    startAndroidApkDownload: jest.fn<Promise<string>, Parameters<Calls['startAndroidApkDownload']>>(
      ({ onProgress }) =>
        new Promise((end, fail) => {
          downloads.push({ report: onProgress, end, fail });
        }),
    ),
    cancelAndroidApkDownload: jest.fn(async () => {}),
    openAndroidApkInstaller: jest.fn(async () => ({ resultCode })),
  };
  const update = { description: '更快', url: 'https://files.example/58.apk', isForced };
  const updater = createAppUpdater(
    async () => update,
    async () => calls,
  );
  expect(await updater.check()).toEqual({ hasUpdate: true });
  return { updater, calls, downloads, update };
}

const settle = () => new Promise((resolve) => setImmediate(resolve));

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

it('downloads once, then hands the package to the installer', async () => {
  const { updater, calls, downloads } = await offered();
  const started = updater.start();
  void updater.start();
  await settle();
  expect(calls.startAndroidApkDownload).toHaveBeenCalledTimes(1);

  downloads[0]!.report(half);
  updater.dismiss();
  expect(updater.get()).toMatchObject({ download: 'downloading', progress: { percentage: 50 } });

  downloads[0]!.end('file:///a.apk');
  await started;
  expect(calls.openAndroidApkInstaller).toHaveBeenCalledWith('file:///a.apk');
  expect(updater.get().download).toBe('installing');
});

it.each([0, 1])('offers another try when the installer ends with %s', async (resultCode) => {
  const { updater, downloads } = await offered({ isForced: true, resultCode });
  const started = updater.start();
  await settle();
  downloads[0]!.end('file:///a.apk');
  await started;
  expect(updater.get()).toMatchObject({ download: 'error', error: '安装未完成，请点击重试' });
  updater.dismiss();
  expect(updater.get().update).not.toBeNull();
});

it('starts afresh after a failure, and can be put off', async () => {
  const { updater, downloads } = await offered();
  const started = updater.start();
  await settle();
  downloads[0]!.report(half);
  downloads[0]!.fail(new Error('Download answered with 404'));
  await started;
  expect(updater.get().error).toContain('应用更新下载或安装失败');

  void updater.start();
  expect(updater.get()).toMatchObject({ download: 'downloading', progress: null, error: '' });
  await settle();
  downloads[1]!.fail(new Error('offline'));
  await settle();
  updater.dismiss();
  expect(updater.get()).toEqual({ update: null, download: 'idle', progress: null, error: '' });
});

it('hears nothing more of a download that was stopped', async () => {
  const { updater, calls, downloads } = await offered();
  const started = updater.start();
  await settle();
  await updater.stop();
  expect(calls.cancelAndroidApkDownload).toHaveBeenCalled();
  await updater.check();
  void updater.start();
  await settle();
  downloads[0]!.report(half);
  downloads[0]!.end('file:///old.apk');
  await started;
  expect(updater.get()).toMatchObject({ download: 'downloading', progress: null });
  expect(calls.openAndroidApkInstaller).not.toHaveBeenCalled();
});

it('refuses a step that does not follow', () => {
  expect(() => transitionDownloadState('installing', { type: 'completed' })).toThrow(
    '非法的应用更新下载状态转换：installing -> completed',
  );
});

it.each([
  [512, -1, { fraction: null, percentage: null, totalBytesExpectedToWrite: null, isIndeterminate: true }],
  [2048, 1024, { fraction: 1, percentage: 100, totalBytesExpectedToWrite: 1024, isIndeterminate: false }],
])('reports %s of %s bytes', (totalBytesWritten, totalBytesExpectedToWrite, expected) => {
  const progress = createDownloadProgress({ totalBytesWritten, totalBytesExpectedToWrite });
  expect(progress).toEqual({ totalBytesWritten, ...expected });
});
