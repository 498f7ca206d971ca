/*
 * Runs useVoiceClip with a real controller and a faked expo-audio, whose players record what they
 * are told. The tests act as the phone by calling the status listener that the hook has registered
 * with a player.
 */
import { act, renderHook } from '@testing-library/react-native';
import { createAudioPlayer } from 'expo-audio';

import { showAppToast } from '../overlay/toast';
import { useVoiceClip } from './use-voice-clip';
import { createSingleVoicePlaybackController } from './voice-clip';

jest.mock('../overlay/toast');
// The fake has no seekTo, so the jump to the beginning throws. The controller swallows that and
// plays all the same.
jest.mock('expo-audio', () => ({
  setAudioModeAsync: async () => {},
  createAudioPlayer: jest.fn(() => ({ play: jest.fn(), pause: jest.fn(), release() {}, addListener: jest.fn() })),
}));

const players = () => jest.mocked(createAudioPlayer).mock.results.map(({ value }) => value);

it('loads a clip at its first press, plays one at a time and falls silent with its row', async () => {
  const controller = createSingleVoicePlaybackController();
  const first = await renderHook(() => useVoiceClip(controller, 'a', 'https://files/a'));
  const second = await renderHook(() => useVoiceClip(controller, 'b', 'https://files/b'));
  expect(players()).toEqual([]);

  await act(async () => first.result.current.toggle());
  await act(async () => second.result.current.toggle());
  expect([first.result.current.isPlaying, second.result.current.isPlaying]).toEqual([false, true]);
  expect(players()[0].pause).toHaveBeenCalled();

  await second.unmount();
  expect(players()[1].pause).toHaveBeenCalled();

  // The first clip was only paused, so its player is still there and is used again: the count
  // below stays at 2.
  await act(async () => first.result.current.toggle());
  await act(async () => players()[0].addListener.mock.calls[0][1]({ didJustFinish: true }));
  expect([first.result.current.isPlaying, controller.getActiveId(), players().length]).toEqual([false, null, 2]);
});

it('says that a clip can not be played, at each press anew', async () => {
  const controller = createSingleVoicePlaybackController();
  const { result } = await renderHook(() => useVoiceClip(controller, 'a', 'https://files/a'));
  // The error releases the player, so the second press makes another, which at(-1) picks. That
  // press also sets hasFailed back to false; otherwise the second failure would change nothing and
  // show no toast.
  for (const times of [1, 2]) {
    await act(async () => result.current.toggle());
    await act(async () => players().at(-1).addListener.mock.calls[0][1]({ error: 'gone' }));
    expect(result.current.isPlaying).toBe(false);
    expect(showAppToast).toHaveBeenCalledTimes(times);
  }
});
