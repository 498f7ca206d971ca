import { act, renderHook } from '@testing-library/react-native';

import { accountPost } from '@/core/api/account-call';
import { ApiError } from '@/core/api/api-error';
import { uploadUserImage, uploadUserVideo } from '@/core/api/upload';
import { pickPicture } from '@/core/platform/pick-picture';

import { useFeedbackForm } from './use-feedback-form';
import { useFeedbackHistory } from './use-feedback-history';

jest.mock('expo-router', () => ({ useFocusEffect: () => {} }));
jest.mock('@/core/account/work', () => ({
  beginAccountWork: async () => ({ token: 'token', ensureSameAccount: () => {} }),
  callAsAccount: (call: (token: string) => unknown) => call('token'),
}));
jest.mock('@/core/api/account-call', () => ({ accountPost: jest.fn() }));
jest.mock('@/core/api/upload', () => ({ uploadUserImage: jest.fn(), uploadUserVideo: jest.fn() }));
jest.mock('@/core/platform/pick-picture');

const NO_HISTORY = { get: () => ({ is: 'loading', step: 'first' }) as const, readAgain: async () => {} };

test('a video stands alone, images go up to three, and what was uploaded before a failure stays', async () => {
  jest.mocked(uploadUserImage).mockImplementation(async ({ name }) => {
    if (name === 'huge') throw new ApiError('文件太大');
    return `/uploads/${name}`;
  });
  jest.mocked(uploadUserVideo).mockResolvedValue('/uploads/clip');
  const { result: form } = await renderHook(() => useFeedbackForm(NO_HISTORY, () => {}));
  async function pick(type: string, ...names: string[]) {
    jest.mocked(pickPicture).mockResolvedValue(names.map((name) => ({ kind: 'image', uri: name, name, type })));
    await act(() => form.current.pick());
    return jest.mocked(pickPicture).mock.lastCall?.[0];
  }

  expect(await pick('video/mp4', 'clip')).toMatchObject({ kinds: ['image', 'video'], limit: 1 });
  expect(form.current.canAdd).toBe(false);
  await act(async () => form.current.remove(form.current.attachments[0]!));

  await pick('', 'a');
  expect(await pick('image/png', 'b', 'huge')).toMatchObject({ kinds: ['image'], limit: 2 });
  expect(form.current).toMatchObject({ attachments: [{ name: 'a', type: 'image' }, { name: 'b' }], error: '文件太大' });
  await pick('image/png', 'c');
  expect(form.current).toMatchObject({ canAdd: false, error: '' });
});

test('a running load drops a pull, but gives way to the load after a submit', async () => {
  const answers: ((page: unknown) => void)[] = [];
  jest.mocked(accountPost).mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const { result: history } = await renderHook(useFeedbackHistory);
  await act(async () => history.current.reload());
  await act(async () => history.current.reload('refresh'));
  await act(async () => void history.current.onShow.readAgain());
  expect(answers).toHaveLength(2);

  await act(async () => answers[1]!({ data: [{ content: '新的' }] }));
  await act(async () => answers[0]!({ data: [] }));
  expect(history.current.held.rows).toMatchObject([{ content: '新的' }]);
});
