/*
 * Checks that following a person and loading their profile don't upset each other, against a small
 * fake service that holds one is_follow flag. The tests compare what the profiles show with what
 * that service holds.
 */
import { ApiError } from '@/core/api/api-error';

import { createRoomProfiles } from './room-profiles';

const settle = () => new Promise((done) => setTimeout(done));

function open() {
  const service = { is_follow: 0 };
  const calls = {
    getHomeUserProfile: jest.fn(async (): Promise<unknown> => ({ userinfo: { ...service } })),
    followHomeUser: jest.fn(async () => {
      // Like the real call, this one toggles, so a second call would undo the first.
      service.is_follow = 1 - service.is_follow;
      return null;
    }),
  };
  const setRoomError = jest.fn();
  return { service, calls, setRoomError, profiles: createRoomProfiles(calls, setRoomError) };
}

test('follows only from a known state, and once on a double tap', async () => {
  const { calls, profiles } = open();
  void profiles.toggleFollowMember('2');
  profiles.load('2');
  void profiles.toggleFollowMember('2');
  await settle();
  // The first press found no profile, the second a load still under way.
  expect(calls.followHomeUser).not.toHaveBeenCalled();

  await Promise.all([profiles.toggleFollowMember('2'), profiles.toggleFollowMember('2')]);
  expect(calls.followHomeUser).toHaveBeenCalledTimes(1);
  expect(profiles.of('2').profileRecord?.is_follow).toBe(true);
});

test('after a lost answer it shows what the service holds', async () => {
  const { service, calls, setRoomError, profiles } = open();
  profiles.load('2');
  await settle();
  calls.followHomeUser.mockImplementationOnce(async () => {
    // The service has changed although the call fails, so only the reload after the error can show
    // true.
    service.is_follow = 1;
    throw new ApiError('网络请求失败');
  });
  await profiles.toggleFollowMember('2');
  expect(setRoomError).toHaveBeenCalledWith('网络请求失败');
  expect(profiles.of('2').profileRecord?.is_follow).toBe(true);
});

test('an older load does not undo a follow', async () => {
  const { calls, profiles } = open();
  let answerLate = (_reply: unknown) => {};
  calls.getHomeUserProfile.mockReturnValueOnce(new Promise((answer) => (answerLate = answer)));
  profiles.load('2');
  profiles.load('2');
  await settle();
  await profiles.toggleFollowMember('2');
  // The second load replaced the first one's waiting entry, so this late answer is dropped.
  answerLate({ is_follow: 0 });
  await settle();
  expect(profiles.of('2').profileRecord?.is_follow).toBe(true);
});
