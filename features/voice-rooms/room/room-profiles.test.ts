/*
 * Tests following somebody from a room profile, through double taps, lost requests and changes
 * made elsewhere. A small pretend service holds is_follow, which reads copy and each follow call
 * flips. Tests can change it behind the profile's back and then compare what the profile shows
 * with what the service holds.
 */
import { ApiError } from '@/core/api/api-error';

import { createRoomProfiles } from './room-profiles';

const LOST = new ApiError('网络请求失败');
/**
 * A timer fires after the pending promise callbacks, so the mocked calls have been answered by
 * then.
 */
const settle = () => new Promise((done) => setTimeout(done));

/** The button says "关注" until the profile has told that the person is followed. */
function open(is_follow = 0) {
  const service = { is_follow };
  const calls = {
    getHomeUserProfile: jest.fn(async (): Promise<unknown> => ({ userinfo: { ...service } })),
    followHomeUser: jest.fn(async (): Promise<object | null> => {
      service.is_follow = 1 - service.is_follow;
      return { ...service };
    }),
  };
  const setRoomError = jest.fn();
  const person = createRoomProfiles(calls, setRoomError).of('2');
  person.follows.attend(() => person.onShow);
  // Null means not loaded, which keeps it apart from a loaded "not followed".
  const isFollowed = () => {
    const load = person.profile.get();
    return load.is === 'ready' ? load.data.is_follow : null;
  };
  return { service, calls, setRoomError, person, isFollowed };
}

test('follows once on a double tap, and never while it reads', async () => {
  const { calls, person, isFollowed } = open();
  // The load is not awaited, so the press below lands while the profile is still being read.
  person.load();
  await person.toggleFollowMember();
  expect(calls.followHomeUser).not.toHaveBeenCalled();

  await settle();
  // A second call would flip the follow back to 0, so both checks below would fail.
  await Promise.all([person.toggleFollowMember(), person.toggleFollowMember()]);
  expect(calls.followHomeUser).toHaveBeenCalledTimes(1);
  expect(isFollowed()).toBe(true);
});

test.each([
  ['follows whom it finds not followed', 0, 1],
  ['leaves a follow that it finds', 1, 0],
])('after a lost profile a press reads it, and %s', async (_, is_follow, follows) => {
  const { calls, setRoomError, person, isFollowed } = open(is_follow);
  // The first loss is spent on the load and the second on the first press, so the second press is
  // the one that reads successfully.
  calls.getHomeUserProfile.mockRejectedValueOnce(LOST).mockRejectedValueOnce(LOST);
  person.load();
  await settle();
  await person.toggleFollowMember();
  expect(setRoomError).toHaveBeenCalledWith('网络请求失败');

  await person.toggleFollowMember();
  expect(calls.followHomeUser).toHaveBeenCalledTimes(follows);
  expect(isFollowed()).toBe(true);
});

test('a press that undoes the follow of another device shows so', async () => {
  const { service, person, isFollowed } = open();
  person.load();
  await settle();
  // The profile still shows 0 while the service holds 1, so the press flips the service to 0 and
  // the answer must be shown, not the opposite of the old value.
  service.is_follow = 1;
  await person.toggleFollowMember();
  expect([isFollowed(), service.is_follow]).toEqual([false, 0]);
});

test('after a lost answer it shows what the service holds', async () => {
  const { service, calls, setRoomError, person, isFollowed } = open();
  person.load();
  await settle();
  // This call fails before anything flips, so the service stays at 0 and the error is reported.
  calls.followHomeUser.mockRejectedValueOnce(LOST);
  await person.toggleFollowMember();
  expect([isFollowed(), setRoomError.mock.calls]).toEqual([false, [['网络请求失败']]]);

  // Here the follow is stored and only the answer is lost. The profile must end as followed, with
  // no second error, because the press did what was wanted.
  calls.followHomeUser.mockImplementationOnce(async () => {
    service.is_follow = 1;
    throw LOST;
  });
  await person.toggleFollowMember();
  expect([isFollowed(), setRoomError.mock.calls.length]).toEqual([true, 1]);
});
