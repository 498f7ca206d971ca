/*
 * Checks which token a request carries, how a deleted post is recognized, and how loosely typed
 * fields are read. `answer` fakes the stored token and the network for the request tests, while
 * the remaining tests call the readers directly.
 */
import { getSessionToken } from '@/core/account/session';

import { getSquareGoodsDetail, getSquareGoodsList, getSquareTagsList } from './api';
import { readRow } from './records';
import { isLockedPost } from './rules';

jest.mock('@/core/account/session');

/**
 * Call it before each request, since the body of a `Response` can be read only once. The function
 * it returns looks up the last request's token header, which is null if none was sent.
 */
function answer(reply: object) {
  jest.mocked(getSessionToken).mockResolvedValue('stored');
  const fetch = jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(JSON.stringify(reply)));
  return () => new Headers(fetch.mock.lastCall?.[1]?.headers).get('token');
}

// Leaving the token out falls back to the stored one, while an empty text means a guest and sends
// no header.
test.each([
  ['a list without a token', () => getSquareGoodsList(), 'stored'],
  ["a guest's list", () => getSquareGoodsList({ token: '' }), null],
  ['the topics', () => getSquareTagsList(), null],
])('the token that goes with %s', async (_, call, token) => {
  const sentToken = answer({ code: '200' });
  await call();
  expect(sentToken()).toBe(token);
});

// Only the type of `msg` differs: the number 0 means deleted, while the text "0" without data is a
// failed load.
test('a deleted post is told apart from a reply that lacks its post', async () => {
  answer({ code: 1, msg: 0 });
  expect((await getSquareGoodsDetail({ id: 1 })).data).toBeNull();
  answer({ code: 1, msg: '0' });
  await expect(getSquareGoodsDetail({ id: 1 })).rejects.toThrow('动态详情加载失败');
});

// An `is_buy` of null counts as not bought and locks a priced post, but a missing field does not.
// A price of 0 never locks in these cases.
test.each([
  [{ price_is: '5', is_buy: '0' }, true],
  [{ price_is: 5, is_buy: null }, true],
  [{ price_is: 5, is_buy: 1 }, false],
  [{ price_is: 5 }, false],
  [{ price_is: '0', is_buy: 0 }, false],
])('is %j locked in a list? %p', (post, isLocked) => expect(isLockedPost(readRow(post))).toBe(isLocked));

// The unusable first picture becomes an empty text, so `a.png` stays at index 1. A numeric 0 reads
// as unset, unlike the text "0".
test('a picture that is no address keeps its place, and the text "0" is set', () => {
  expect(readRow({ mainImage: [{}, ' a.png '], cate_id: '0', user_id: 0 })).toMatchObject({
    mainImage: ['', 'a.png'],
    cate_id: '0',
    user_id: '',
  });
});
