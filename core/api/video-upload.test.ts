import {
  createPublishVideoAsset,
  getPublishVideoDurationMilliseconds,
  getPublishVideoMimeType,
  getUploadResponseErrorMessage,
  uploadPublishVideoFormDataWithProgress,
} from './video-upload';

function start(onProgress = jest.fn()) {
  const request = { open: jest.fn(), send: jest.fn(), upload: {} } as unknown as jest.Mocked<XMLHttpRequest>;
  const reply = uploadPublishVideoFormDataWithProgress({
    url: 'https://api.test/up',
    formData: new FormData(),
    onProgress,
    createRequest: () => request,
  });
  return { request, reply, onProgress };
}

const event = (fields: object = {}) => fields as ProgressEvent;

it('reports what it can measure and resolves with a reply of any status', async () => {
  const { request, reply, onProgress } = start();
  expect(request).toMatchObject({ timeout: 300_000, withCredentials: false });
  request.upload.onprogress?.call(request, event({ lengthComputable: false, loaded: 1, total: 3 }));
  request.upload.onprogress?.call(request, event({ lengthComputable: true, loaded: 1, total: 3 }));
  expect(onProgress.mock.calls).toEqual([[{ loadedBytes: 1, totalBytes: 3, percent: 33 }]]);

  Object.assign(request, { status: 413, responseText: 'too large' });
  request.onload?.(event());
  const { ok, status, text } = await reply;
  expect([ok, status, await text()]).toEqual([false, 413, 'too large']);
  expect([request.onload, request.onerror, request.onabort]).toEqual([null, null, null]);
});

it.each([
  ['onerror', '视频上传失败，请检查网络后重试'],
  ['ontimeout', '视频上传超时，请检查网络后重试'],
  ['onabort', '视频上传已取消'],
] as const)('rejects on %s', async (handler, message) => {
  const { request, reply } = start();
  request[handler]?.(event());
  await expect(reply).rejects.toThrow(message);
});

it('reads the video of a phone and of a browser', () => {
  const picked = { uri: 'file:///a', fileName: ' 决赛.MOV ', duration: 15 };
  expect(createPublishVideoAsset(picked, 'library')).toMatchObject({
    name: '决赛.MOV',
    displayName: '决赛.MOV',
    type: 'video/quicktime',
    size: NaN,
    source: 'library',
  });
  const file = new File(['12345'], 'b.mp4', { type: 'video/mp4' });
  expect(createPublishVideoAsset({ ...picked, file }, 'camera')).toMatchObject({
    name: 'b.mp4',
    type: 'video/mp4',
  });
  expect(getPublishVideoMimeType({ fileName: 'a.avi' })).toBe('');
  expect(getPublishVideoDurationMilliseconds({ duration: 15, platform: 'web' })).toBe(15_000);
  expect(getPublishVideoDurationMilliseconds({ duration: 15, platform: 'android' })).toBe(15);
});

it.each([
  [413, '太大', '太大'],
  [415, '', '服务器不支持该视频格式'],
  [504, '', '视频上传超时，请检查网络后重试'],
  [500, '', '视频上传失败'],
])('words status %i with the message "%s"', (status, payloadMessage, text) => {
  expect(getUploadResponseErrorMessage({ status, payloadMessage })).toBe(text);
});
