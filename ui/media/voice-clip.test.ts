/*
 * Checks the controller by a log of what two faked players were told, and the length of a clip by
 * plain numbers.
 */
import { createSingleVoicePlaybackController, getVoiceDurationSeconds, isVoiceDurationTooShort } from './voice-clip';

function setup() {
  const log: string[] = [];
  const player = (name: string) => ({
    play: () => log.push(`${name} plays`),
    pause: () => log.push(`${name} pauses`),
    seekTo: async (seconds: number) => {
      log.push(`${name} to ${seconds}`);
      // A seek that fails must not keep the clip from playing, so the tests let each one fail.
      throw new Error('not loaded yet');
    },
  });
  return { log, a: player('a'), b: player('b'), voices: createSingleVoicePlaybackController() };
}

it('pauses the clip before and starts each from its beginning', async () => {
  const { log, a, b, voices } = setup();
  await voices.play('a', a);
  await voices.play('b', b);
  // The active clip is b, so clearing a must change nothing.
  voices.clear('a');
  expect(voices.getActiveId()).toBe('b');
  voices.pause('b', b);
  expect(voices.getActiveId()).toBeNull();
  await voices.play('a', a);
  voices.pauseActive();
  expect(voices.getActiveId()).toBeNull();
  const plays = ['a to 0', 'a plays', 'a pauses'];
  expect(log).toEqual([...plays, 'b to 0', 'b plays', 'b pauses', ...plays]);
});

it('does not start a clip that another overtook while the phone switched to playback', async () => {
  const { log, a, b, voices } = setup();
  let ready = () => {};
  // Holds a back until ready is called, which leaves b the time to become the active clip.
  const first = voices.play('a', a, { beforePlay: () => new Promise<void>((resolve) => (ready = resolve)) });
  await voices.play('b', b);
  ready();
  await first;
  expect(log).not.toContain('a plays');
});

// 2499 - 1000 = 1499 ms rounds to 1 s, under the minimum of 2, while one more millisecond rounds
// up to 2. In the fourth case the end lies before the start and NaN counts as 0, so the 4000 ms
// win.
it.each([
  [{ startedAtMs: 1000, endedAtMs: 2499 }, 1, true],
  [{ startedAtMs: 1000, endedAtMs: 2500 }, 2, false],
  [{ startedAtMs: 0, endedAtMs: 9000, recorderDurationMillis: 3000 }, 3, false],
  [{ startedAtMs: 9000, endedAtMs: 1000, stateDurationMillis: 4000, recorderDurationMillis: NaN }, 4, false],
  [{}, 1, true],
])('measures %o as %s s, too short: %s', (times, seconds, tooShort) => {
  expect(getVoiceDurationSeconds(times)).toBe(seconds);
  expect(isVoiceDurationTooShort(seconds)).toBe(tooShort);
});
