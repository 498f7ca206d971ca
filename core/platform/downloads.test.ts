import * as FileSystem from 'expo-file-system/legacy';

import { startDownload } from './downloads';

jest.mock('expo-file-system/legacy', () => ({
  createDownloadResumable: jest.fn(),
  deleteAsync: jest.fn(async () => {}),
}));

const target = 'file:///cache/app.apk';

function answer(result: { status: number } | undefined) {
  const headers = { 'Content-Type': 'image/png' };
  jest.mocked(FileSystem.createDownloadResumable).mockReturnValue({
    downloadAsync: async () => result && { uri: target, headers, ...result },
    pauseAsync: async () => Promise.reject(new Error('nothing to pause')),
  } as unknown as FileSystem.DownloadResumable);
}

it('takes no error page for the file', async () => {
  answer({ status: 200 });
  const { file } = startDownload('https://a.example', target);
  expect(await file).toEqual({ uri: target, contentType: 'image/png' });
  expect(FileSystem.deleteAsync).not.toHaveBeenCalled();

  answer({ status: 404 });
  await expect(startDownload('https://a.example', target).file).rejects.toThrow('404');
  expect(FileSystem.deleteAsync).toHaveBeenCalledWith(target, { idempotent: true });
});

it('removes the file when cancelled, although nothing ran any more', async () => {
  answer(undefined);
  const { file, cancel } = startDownload('https://a.example', target);
  expect(await file).toBeNull();
  await cancel();
  expect(FileSystem.deleteAsync).toHaveBeenCalledTimes(1);
});

beforeEach(() => jest.mocked(FileSystem.deleteAsync).mockClear());
