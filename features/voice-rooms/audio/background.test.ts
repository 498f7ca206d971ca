import { createEmitter } from '@/core/emitter';

import { createVoiceRoomBackground } from './background';

function setUp() {
  const { on, emit } = createEmitter<{ onHeartbeat: { sessionId: string }; change: string }>();
  const removed = jest.fn();
  const subscribe = (event: 'onHeartbeat' | 'change', listener: (value: any) => void) => {
    on(event, listener);
    return { remove: () => removed(event) };
  };
  const call = () => jest.fn().mockResolvedValue(undefined);
  const module = { start: call(), stop: call(), setMicrophoneEnabled: call(), addListener: subscribe };
  const maintainConnection = call();
  const background = createVoiceRoomBackground({
    module,
    appState: { addEventListener: subscribe },
    maintainConnection,
  });
  return { ...background, module, maintainConnection, emit, removed };
}

test('its own heartbeat and the return of the app check the connection, until it is stopped', async () => {
  const { module, maintainConnection, emit, ...background } = setUp();
  const session = await background.startVoiceRoomBackground(12);
  function happenings() {
    for (const sessionId of ['voice-room-12-1', 'voice-room-12-2']) emit('onHeartbeat', { sessionId });
    for (const state of ['background', 'active']) emit('change', state);
  }
  happenings();
  expect(maintainConnection).toHaveBeenCalledTimes(2);

  await background.stopVoiceRoomBackground(session);
  await background.stopVoiceRoomBackground(session);
  await background.setVoiceRoomBackgroundMicrophone(session, true);
  happenings();
  expect(maintainConnection).toHaveBeenCalledTimes(2);
  expect(module.stop.mock.calls).toEqual([['voice-room-12-1']]);
  expect(module.setMicrophoneEnabled).not.toHaveBeenCalled();
});

test('a failed start is stopped, and has used up its number', async () => {
  const { module, removed, startVoiceRoomBackground } = setUp();
  module.start.mockRejectedValueOnce(new Error('系统不允许后台运行'));
  await expect(startVoiceRoomBackground(12)).rejects.toThrow('系统不允许后台运行');
  expect(removed.mock.calls).toEqual([['onHeartbeat'], ['change']]);
  expect(module.stop).toHaveBeenCalledWith('voice-room-12-1');
  expect((await startVoiceRoomBackground(12)).id).toBe('voice-room-12-2');
});
