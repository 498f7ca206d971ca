import { processPublishWebVideoSelection, readPublishWebVideoMetadata } from './web-video.web';

function open(found: object) {
  const canvas = { getContext: () => ({ drawImage: () => {} }), toDataURL: () => 'data:poster' };
  const video = { load: jest.fn(), removeAttribute: jest.fn(), ...found } as unknown as HTMLVideoElement;
  const metadata = readPublishWebVideoMetadata('blob:1', {
    createVideoElement: () => video,
    createCanvasElement: () => canvas as unknown as HTMLCanvasElement,
    timeoutMilliseconds: 20,
  });
  const tell = (event: 'onloadedmetadata' | 'onseeked') => video[event]?.({} as Event);
  return { video, metadata, tell };
}

it('takes the poster near the start, also of a very short video', async () => {
  const { video, metadata, tell } = open({ duration: 0.05, videoWidth: 1440, videoHeight: 720 });
  tell('onloadedmetadata');
  expect(video.currentTime).toBeCloseTo(0.04);
  tell('onseeked');
  expect(await metadata).toEqual({ duration: 0.05, width: 1440, height: 720, posterUri: 'data:poster' });
});

it('goes without a poster when there is no picture, or none in time', async () => {
  const sound = open({ duration: 3, videoWidth: 0, videoHeight: 0 });
  sound.tell('onloadedmetadata');
  sound.tell('onseeked');
  expect(await sound.metadata).toMatchObject({ duration: 3, posterUri: '' });
  expect(await open({}).metadata).toMatchObject({ duration: NaN, posterUri: '' });
});

it.each([
  ['at once', { onInitialResult: () => false }, false],
  ['once it is read', { onMetadataResult: () => false }, false],
  ['as unreadable', { readMetadata: () => Promise.reject(new Error()), onMetadataError: () => false }, false],
  ['never', {}, true],
])('frees the address of a video dropped %s', async (_when, answers, kept) => {
  const revokeObjectUrl = jest.fn();
  const selection = processPublishWebVideoSelection({
    file: new File([], 'a.mp4'),
    createObjectUrl: () => 'blob:1',
    revokeObjectUrl,
    readMetadata: async () => ({ duration: 1, width: 1, height: 1, posterUri: '' }),
    onInitialResult: () => {},
    onMetadataResult: () => {},
    onMetadataError: () => {},
    ...answers,
  });
  expect(await selection).toBe(kept);
  expect(revokeObjectUrl).toHaveBeenCalledTimes(kept ? 0 : 1);
});
