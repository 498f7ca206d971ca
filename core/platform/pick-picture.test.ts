import * as Picker from 'expo-image-picker';
import { Platform } from 'react-native';

import { type PickOptions, isPickerMissing, pickPicture, takePendingPick } from './pick-picture';

jest.mock('./picker-module', () => ({ loadImagePickerModule: async () => jest.requireMock('expo-image-picker') }));
jest.mock('expo-image-picker', () => ({
  launchImageLibraryAsync: jest.fn(),
  launchCameraAsync: jest.fn(),
  getPendingResultAsync: jest.fn(),
}));

const library = jest.mocked(Picker.launchImageLibraryAsync);
const picked = (...assets: object[]) => ({ canceled: false, assets }) as Picker.ImagePickerResult;
const photo = (uri: string) => ({ uri, type: 'image' });
const clip = { uri: 'clip', fileName: 'a.mp4', mimeType: 'video/mp4', fileSize: 7, duration: 12 };

afterEach(() => jest.restoreAllMocks());

it.each<[PickOptions, string[]]>([
  [{}, ['a']],
  [{ limit: 2 }, ['a', 'b']],
  [{ limit: 0 }, []],
  [{ limit: 2, kinds: ['video'] }, ['clip']],
  [{ limit: 2, kinds: ['image', 'video'] }, ['clip', 'a']],
])('cuts what a browser lets through to %j', async (options, uris) => {
  library.mockResolvedValue(picked(clip, photo(''), photo('a'), photo('b'), photo('c')));
  expect((await pickPicture(options)).map(({ uri }) => uri)).toEqual(uris);
});

it.each([
  ['android', 12],
  ['web', 12_000],
] as const)('tells the length of a video in milliseconds on %s', async (platform, durationMs) => {
  jest.replaceProperty(Platform, 'OS', platform);
  library.mockResolvedValue(picked(clip));
  expect(await pickPicture({ kinds: ['video'] })).toEqual([
    { kind: 'video', uri: 'clip', name: 'a.mp4', type: 'video/mp4', size: 7, durationMs },
  ]);
});

it('opens the camera with a crop, and gives nothing for a cancel', async () => {
  const camera = jest.mocked(Picker.launchCameraAsync).mockResolvedValue({ canceled: true, assets: null });
  expect(await pickPicture({ source: 'camera', crop: [16, 9], quality: 0.8 })).toEqual([]);
  expect(camera.mock.lastCall![0]).toMatchObject({ mediaTypes: ['images'], allowsEditing: true, aspect: [16, 9] });
});

it.each([
  ["Cannot find native module 'ExponentImagePicker'", true],
  ['The method or property ImagePicker.launchCameraAsync is not available on android', true],
  ['User rejected permissions', false],
])('passes on %j; the picker is missing: %s', async (message, missing) => {
  const error = new Error(message);
  library.mockRejectedValue(error);
  await expect(pickPicture()).rejects.toBe(error);
  expect(isPickerMissing(error)).toBe(missing);
});

it('hands over the pick, or its failure, that outlived the app', async () => {
  const pending = jest.mocked(Picker.getPendingResultAsync);
  pending.mockResolvedValueOnce(null).mockResolvedValueOnce(picked(clip));
  pending.mockResolvedValueOnce({ code: 'ERR', message: 'unreadable' });
  expect(await takePendingPick()).toEqual([]);
  expect(await takePendingPick()).toMatchObject([{ kind: 'video' }]);
  await expect(takePendingPick()).rejects.toThrow('unreadable');
});
