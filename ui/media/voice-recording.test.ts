import { createVoiceRecording } from './voice-recording';

function open() {
  let isRecording = false;
  const recorder = {
    prepareToRecordAsync: jest.fn(async () => {}),
    record: jest.fn(() => void (isRecording = true)),
    stop: jest.fn(async () => void (isRecording = false)),
    getStatus: () => ({ isRecording, durationMillis: 0 }) as never,
  };
  const allowRecording = jest.fn(async () => {});
  return { recorder, allowRecording, recording: createVoiceRecording({ recorder, allowRecording, limitSeconds: 60 }) };
}

beforeEach(() => jest.useFakeTimers());

it('starts and stops once for double presses, and measures until the press', async () => {
  const { recorder, recording, allowRecording } = open();
  await Promise.all([recording.start(), recording.start()]);
  jest.advanceTimersByTime(3000);
  expect(recording.state.get()).toEqual({ isRecording: true, durationMillis: 3000 });
  await Promise.all([recording.stop(), recording.stop()]);
  jest.advanceTimersByTime(2000);

  expect(recording.finish('file:clip')).toEqual({ localUri: 'file:clip', seconds: 3 });
  expect([recorder.record.mock.calls.length, recorder.stop.mock.calls.length]).toEqual([1, 1]);
  expect(allowRecording.mock.calls).toEqual([[true], [false]]);
});

it('keeps the clip of a recording that ends at the limit', async () => {
  const { recording } = open();
  await recording.start();
  jest.advanceTimersByTime(60_700);
  expect(recording.finish('file:clip')).toEqual({ localUri: 'file:clip', seconds: 60 });
  expect(recording.state.get().isRecording).toBe(false);
});

it.each(['stop', 'discard'] as const)('frees the microphone when %s comes during the start', async (end) => {
  const { recorder, recording } = open();
  await Promise.all([recording.start(), recording[end]()]);
  expect(recorder.getStatus()).toMatchObject({ isRecording: false });
  expect(recording.finish('file:clip')).toBeNull();
});

it('can start again after a failed start', async () => {
  const { recorder, recording } = open();
  recorder.prepareToRecordAsync.mockRejectedValueOnce(new Error('busy'));
  await expect(recording.start()).rejects.toThrow('busy');
  expect(recorder.stop).toHaveBeenCalled();
  await recording.start();
  expect(recording.state.get().isRecording).toBe(true);
});

it('tells of a recorder that has stopped without a word', async () => {
  const { recorder, recording } = open();
  await recording.start();
  await recorder.stop();
  await expect(recording.stop()).rejects.toThrow('录音状态异常，请重新录制');
  expect(recording.state.get().isRecording).toBe(false);
});
