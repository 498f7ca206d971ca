/*
 * Checks how volume reports become a list of speakers, and which seats light up for it. The
 * tracker runs on fake timers, and track collects each list that it tells, so a test compares the
 * whole history and not just the last state.
 */
import type { VoiceVolume } from '@/core/platform/voice/types';

import { readSnapshot } from '../records';
import { createVoiceRoomSpeakerTracker, isVoiceRoomSeatSpeaking } from './speakers';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const report = (volumes: Record<string, unknown>) =>
  Object.entries(volumes).map(([userId, volume]) => ({ userId, volume }) as VoiceVolume);

function track() {
  const told: string[][] = [];
  return { told, ...createVoiceRoomSpeakerTracker({ localUserId: 'user_77', onChange: (uids) => told.push(uids) }) };
}

// An empty userId means the local user, here 77. The forms user_12 and 12 fall together, while
// user_12a does not fit the pattern and stays whole. Sorting goes by text, so 10 stands before 9.
// In the last case 9.99 is too quiet and the others are no finite numbers.
test.each([
  [{ '': 10 }, [['77']]],
  [{ user_12: 30, 12: 30, user_12a: 30 }, [['12', 'user_12a']]],
  [{ 9: 50, 10: 50 }, [['10', '9']]],
  [{ 1: 9.99, 2: NaN, 3: Infinity, 4: '50' }, []],
])('the report %j tells %j, and nothing more in another order', (volumes, expected) => {
  const { told, updateVolumes } = track();
  updateVolumes(report(volumes));
  updateVolumes(report(volumes).reverse());
  expect(told).toEqual(expected);
});

// The second report restarts the wait, so the end falls at 600 + 800 = 1400 ms. Taking out the
// local user changes the list but leaves that timer alone.
test('when the reports stop, nobody speaks 800 ms after the last', () => {
  const { told, updateVolumes, removeLocalUser, dispose } = track();
  updateVolumes(report({ '': 40, 3: 40 }));
  jest.advanceTimersByTime(600);
  updateVolumes(report({ '': 40, 3: 40 }));
  removeLocalUser();
  jest.advanceTimersByTime(799);
  expect(told).toEqual([['3', '77'], ['3']]);
  jest.advanceTimersByTime(1);
  expect(told.at(-1)).toEqual([]);

  dispose();
  updateVolumes(report({ 3: 40 }));
  expect(told).toHaveLength(3);
});

test.each([
  [{}, true],
  [{ uid: 4 }, false],
  [{ uid: 0 }, false],
  [{ mic_enabled: 0 }, false],
  [{ mic_muted: 1 }, false],
  [{ mic_forced_muted: 1 }, false],
  [{ connection_status: 'away' }, false],
])('a seat with %j speaks: %s', (fields, speaks) => {
  const { seats } = readSnapshot({
    type: 'voice.room.snapshot_changed',
    seats: [{ uid: 3, mic_enabled: 1, ...fields }],
  })!;
  expect(isVoiceRoomSeatSpeaking(seats[0]!, ['', '0', '3'])).toBe(speaks);
});
