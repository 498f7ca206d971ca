import { act, renderHook } from '@testing-library/react-native';

import { type PickedFile, pickPicture } from '@/core/platform/pick-picture';

import { uploadVerificationImage } from '../api';
import { useIdPhoto } from './use-id-photo';

jest.mock('@/core/platform/pick-picture');
jest.mock('../api');

test('the address belongs to the photo on show, whichever upload ends last', async () => {
  const finish = new Map<string | undefined, (url: string) => void>();
  jest.mocked(uploadVerificationImage).mockImplementation(({ uri }) => new Promise((done) => finish.set(uri, done)));
  const { result } = await renderHook(useIdPhoto);
  // The last pick is cancelled.
  for (const uris of [['a'], ['b'], ['c'], []]) {
    jest.mocked(pickPicture).mockResolvedValueOnce(uris.map((uri) => ({ uri }) as PickedFile));
    await act(async () => void result.current.pick());
  }

  await act(async () => finish.get('a')!('/a.png'));
  expect(result.current).toMatchObject({ url: '', isUploading: true });
  await act(async () => finish.get('c')!('/c.png'));
  await act(async () => finish.get('b')!('/b.png'));
  expect(result.current).toMatchObject({ preview: { uri: 'c' }, url: '/c.png', isUploading: false });
});
