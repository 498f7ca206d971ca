import { File } from 'expo-file-system';

import { createFetchPart as createWebPart } from '@/core/platform/upload-part.web';

import { uploadUserAudio, uploadUserImage, uploadUserVideo } from './upload';

jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'stored' }));

// The forms of a phone, which differ from those of the machine that runs the tests.
const { convertFormDataAsync } = jest.requireActual('expo/src/winter/fetch/convertFormData');
const { installFormDataPatch } = jest.requireActual('expo/src/winter/FormData');
globalThis.FormData = installFormDataPatch(jest.requireActual('react-native/Libraries/Network/FormData').default);

const fetched = jest.spyOn(globalThis, 'fetch');
const logged = jest.spyOn(console, 'log').mockImplementation();
const stored = { code: 1, msg: '上传成功', data: { file: 'https://files.test/1.png' } };

/** What a phone's request object was given: it reads a file from its address while it sends. */
let streamed: { uri?: string; string?: string }[] = [];

function answer(reply: unknown, status = 200) {
  const responseText = JSON.stringify(reply);
  fetched.mockImplementation(async () => new Response(responseText, { status }));
  const request = { open() {}, upload: {}, status, responseText, onload() {} };
  const send = (form: { getParts: () => typeof streamed }) => {
    streamed = form.getParts();
    request.onload();
  };
  globalThis.XMLHttpRequest = jest.fn(() => Object.assign(request, { send })) as never;
}

async function sentForm(): Promise<string> {
  const { body } = await convertFormDataAsync(fetched.mock.lastCall?.[1]?.body);
  return new TextDecoder().decode(body);
}

type LocalFile = { uri: string; create: () => void; write: (text: string) => void };
const picture = new File('file:///mock/cache/me.png') as unknown as LocalFile;

beforeAll(() => {
  picture.create();
  picture.write('pixels');
});
beforeEach(() => fetched.mockReset());

it('sends the token, then the file, and gives the address of what was stored', async () => {
  answer(stored);
  expect(await uploadUserImage({ uri: picture.uri })).toBe('https://files.test/1.png');
  expect(await sentForm()).toMatch(/name="token"\s+stored\r[^]+name="file"; filename="me.png"\s+pixels\r/);

  await uploadUserImage({
    uri: picture.uri,
    name: 'a.jpg',
    type: 'image/jpeg',
    token: 'own',
    nativeUriUpload: false,
  });
  expect(await sentForm()).toMatch(/\s+own\r[^]+filename="a.jpg"\r\ncontent-type: image\/jpeg\s+pixels\r/);
  expect(JSON.stringify(logged.mock.calls)).not.toMatch(/stored|own/);
});

it('streams a video, which a small phone could not hold in memory', async () => {
  answer(stored);
  expect(await uploadUserVideo({ uri: picture.uri, type: 'video/mp4' })).toBe('https://files.test/1.png');
  expect(streamed).toMatchObject([{ string: 'stored' }, { uri: picture.uri, name: 'me.png', type: 'video/mp4' }]);
  expect(fetched).not.toHaveBeenCalled();
});

it('asks for a file before it sends anything', async () => {
  await expect(uploadUserImage({})).rejects.toThrow('请选择图片');
  await expect(uploadUserImage({ file: new Blob() })).rejects.toThrow('请选择图片');
  await expect(uploadUserAudio({ emptyMessage: '没有录音' })).rejects.toThrow('没有录音');
  await expect(uploadUserVideo({})).rejects.toThrow('请选择视频');
  expect(fetched).not.toHaveBeenCalled();
});

it.each([
  ['a success without a file', uploadUserImage, { code: 200, msg: '上传成功' }, 200, '图片上传失败'],
  ['a refusal', uploadUserImage, { code: 0, msg: '图片过大' }, 200, '图片过大'],
  ['a stored file with an error status', uploadUserImage, stored, 500, '图片上传失败'],
  ['a page', uploadUserAudio, '<p>', 200, '语音上传失败'],
  ['a video too large for the server', uploadUserVideo, '', 413, '视频文件超过服务器上传限制'],
])('fails on %s', async (_what, upload, reply, status, message) => {
  answer(reply, status);
  await expect(upload({ uri: picture.uri })).rejects.toMatchObject({ name: 'ApiError', message });
});

it('says in its own words that the network failed', async () => {
  fetched.mockRejectedValue(new TypeError('Failed to fetch'));
  await expect(uploadUserImage({ uri: picture.uri })).rejects.toMatchObject({
    name: 'ApiError',
    message: '图片上传失败',
  });
});

it('ends an upload that hangs, which would lock its form for good', async () => {
  jest.useFakeTimers();
  fetched.mockReturnValue(new Promise(() => {}));
  const upload = uploadUserImage({ uri: picture.uri });
  void jest.advanceTimersByTimeAsync(120_000);
  await expect(upload).rejects.toThrow('请求超时');
  jest.useRealTimers();
});

it('finds the file behind an address of the browser', async () => {
  fetched.mockResolvedValue(new Response(new Blob(['sound'], { type: 'audio/webm;codecs=opus' })));
  const part = await createWebPart({ uri: 'blob:1' });
  expect(part).toMatchObject({ name: 'file.webm', size: 5 });
  expect(await createWebPart({ file: part, uri: 'blob:2' })).toBe(part);
});
