/*
 * Checks where a start leads for each kind of visitor and link, with the visitor, the inviter's
 * storage and the home prefetch mocked. The login route is built by the real function, so its
 * parameters are compared as well.
 */
import { captureInviteReferrerId } from '@/core/account/invite-referrer';
import { waitForHomePrefetch } from '@/core/home/prefetch';

import { readVisitor } from '../access/access';
import { HOME, type StartLink, findFirstRoute } from './first-route';
import { privacyConsent } from './privacy-consent';

jest.mock('@/core/account/invite-referrer');
jest.mock('@/core/home/prefetch');
jest.mock('../access/access');

const visitors = {
  guest: { signedIn: false, teenMode: false },
  player: { signedIn: true, teenMode: false },
  teenager: { signedIn: true, teenMode: true },
};

beforeEach(() => {
  // Drops return values and call counts alike, so that each case counts its own prefetch calls.
  jest.resetAllMocks();
  privacyConsent.set('accepted');
});

// A code of one blank is trimmed to nothing and a list of two counts as none, so both players
// reach home. Only that way waits for the prefetch.
it.each<[keyof typeof visitors, StartLink, unknown]>([
  ['guest', {}, '/login'],
  ['guest', { state: 's' }, { pathname: '/login', params: { state: 's' } }],
  ['player', { state: 's' }, HOME],
  ['player', { code: 'c', state: 's' }, { pathname: '/login', params: { code: 'c', state: 's' } }],
  ['player', { code: ' ' }, HOME],
  ['player', { code: ['c', 'd'] }, HOME],
  ['teenager', {}, '/events'],
])('a %s who starts with %j comes to %j', async (visitor, link, route) => {
  jest.mocked(readVisitor).mockResolvedValue(visitors[visitor]);
  expect(await findFirstRoute(link)).toEqual(route);
  expect(waitForHomePrefetch).toHaveBeenCalledTimes(route === HOME ? 1 : 0);
});

it('keeps who invited, and leads to the login when that fails', async () => {
  jest.mocked(readVisitor).mockResolvedValue(visitors.player);
  jest.mocked(captureInviteReferrerId).mockRejectedValue(new Error('locked'));
  expect(await findFirstRoute({ daren_id: '7' })).toBe('/login');
  expect(captureInviteReferrerId).toHaveBeenCalledWith('7');
});

it('keeps nothing of a link for whoever declined', async () => {
  // `readVisitor` is given no answer here, as a decline returns before it is asked.
  privacyConsent.set('declined');
  expect(await findFirstRoute({ daren_id: '7', code: 'c' })).toBe(HOME);
  expect(captureInviteReferrerId).not.toHaveBeenCalled();
});
