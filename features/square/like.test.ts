/*
 * Checks toggleLike from the outside: what it tells through squareChanges, in which order, and how
 * often it sends. The service calls, toasts and session are mocked, while the queue, the deeds and
 * the account guard are the real ones.
 */
import { allowAccountSessionAccess } from '@/core/account/guard';
import { showAppToast } from '@/ui/overlay/toast';

import { getSquareGoodsDetail, likeSquareGoods } from './api';
import { squareChanges } from './changes';
import { toggleLike } from './like';
import { readDetail, readRow } from './records';

jest.mock('./api');
jest.mock('@/ui/overlay/toast');
jest.mock('@/core/account/session', () => ({ readSession: async () => ({ loginToken: 't', avatar: 'me.png' }) }));

const post = readRow({ id: 7, likeCount: '12', viewUser: { latestUserAvatar: [{ src: 'a.png' }] } });

/**
 * Runs one toggle against the given answer and returns the fields of each 'changed' event in
 * order. Session access is allowed before the toggle takes its ticket, and the listener is taken
 * off afterwards.
 */
async function toldDuring(call: typeof likeSquareGoods) {
  jest.mocked(showAppToast).mockClear();
  allowAccountSessionAccess();
  jest.mocked(likeSquareGoods).mockImplementation(call);
  const told: unknown[] = [];
  const stop = squareChanges.on('changed', ({ fields }) => told.push(fields));
  await toggleLike(post);
  stop();
  return told;
}

// The rollback sends the original values, hence the string '12' after the computed number 13.
test('a like shows at once, with the own avatar last, and a refusal puts all of it back', async () => {
  expect(await toldDuring(() => Promise.reject(new Error()))).toMatchObject([
    { is_like: true, likes: 13, viewUser: { latestUserAvatar: [{ src: 'a.png' }, { src: 'me.png' }] } },
    { is_like: false, likes: '12', viewUser: post.viewUser },
  ]);
});

test.each([
  ['one whose answer was lost', () => Promise.reject(new Error()), { is_like: 1, like_num: 13 }],
  ["one that has taken another device's back", async () => ({ msg: '已取消点赞', data: null }), { like_num: 12 }],
])('%s ends as the post itself tells', async (_, call, told) => {
  jest.mocked(getSquareGoodsDetail).mockResolvedValueOnce({ data: readDetail(told) });
  const shown = (await toldDuring(call)).at(-1);
  expect(shown).toMatchObject({ is_like: 'is_like' in told, likes: told.like_num });
  expect(jest.mocked(showAppToast).mock.calls.flatMap(([toast]) => toast?.type)).not.toContain('error');
});

test("its end does not reach the next account's lists", async () => {
  const told = await toldDuring(() => {
    // Allowing access anew while the like is under way makes its ticket outdated, so the rollback
    // isn't emitted and the first event remains the only one.
    allowAccountSessionAccess();
    return Promise.reject(new Error());
  });
  expect(told).toHaveLength(1);
});

test.each([
  ['taken back in turn', async () => ({ msg: '', data: null }), { is_like: false, likes: 12 }, 2],
  ['gone with it when it fails', () => Promise.reject(new Error()), { is_like: false, likes: '12' }, 1],
])('a like that is taken back before its answer shows so at once, and is %s', async (_, outcome, shown, calls) => {
  allowAccountSessionAccess();
  let answer!: () => void;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  // The reset also drops the calls counted in earlier tests, which would spoil the count at the
  // end.
  const send = jest
    .mocked(likeSquareGoods)
    .mockReset()
    .mockImplementation(() => answered.then(outcome));
  const held = { ...post };
  // held plays the post in a list: it takes in each change, and each press passes a copy of it as
  // it stands at that moment.
  const stop = squareChanges.on('changed', ({ fields }) => Object.assign(held, fields));
  const liked = toggleLike({ ...held });
  // Gives the press time to show its change. Without the wait the second press would still see an
  // unliked post, want the same as the first and be ignored.
  await new Promise((drawn) => setTimeout(drawn, 10));
  const unliked = toggleLike({ ...held });
  await new Promise((drawn) => setTimeout(drawn, 10));
  expect(held).toMatchObject({ is_like: false, likes: 12 });
  // Up to here the first request is held open. If it succeeds, the second press sends its own, two
  // in all; if it fails, the second is dropped unsent.
  answer();
  await Promise.all([liked, unliked]);
  stop();
  expect(held).toMatchObject(shown);
  expect(send).toHaveBeenCalledTimes(calls);
});
