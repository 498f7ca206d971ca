/*
 * Exercises the venue list hook against a mocked api: what shows when some calls fail, how a
 * further page joins the first, and what becomes of replies still under way when the region or the
 * account changes. The hook loads as it mounts, and a test then drives it by refreshing, asking
 * for more or passing a new region. Held requests let a test choose the order in which replies
 * arrive.
 */
import { act, renderHook } from '@testing-library/react-native';

import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { loginPrompt } from '@/shell/access/login-prompt';

import { getNetbarAds, getNetbarEnrollmentStatus, getNetbarVenues } from '../api';
import { EMPTY_NETBAR_REGION } from '../regions';
import { useNetbarList } from './use-netbar-list';

// Plays focus as a plain effect: it runs on mount, and a new callback, as for a new region, cleans
// up and runs it again.
jest.mock('expo-router', () => ({
  useFocusEffect: (effect: () => void) => jest.requireActual('react').useEffect(effect, [effect]),
}));
jest.mock('../api');

const calls = {
  venues: getNetbarVenues as jest.Mock,
  status: getNetbarEnrollmentStatus as jest.Mock,
  ads: getNetbarAds as jest.Mock,
};
/**
 * The item names its place and page, as in 'wuhan1', and `regions` holds the page number, so a
 * test can tell where each part came from.
 */
const pageOf = (page: number, place = '') => ({ items: [place + page], page, total: 9, regions: [page] });
const open = () => renderHook(useNetbarList, { initialProps: EMPTY_NETBAR_REGION });

/** The next request for venues waits for the returned function. */
function holdVenues() {
  // A promise runs its executor at once, so `answer` is set before anyone can call it.
  let answer!: (page: unknown) => void;
  calls.venues.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  return (page: unknown) => act(async () => answer(page));
}

beforeEach(() => {
  allowAccountSessionAccess();
  loginPrompt.set(null);
  calls.venues.mockReset().mockImplementation(async (page, region) => pageOf(page, region.city_code));
  calls.status.mockResolvedValue({ applicant: { talvo_id: '7' } });
  calls.ads.mockResolvedValue({ items: [{}] });
});

// The first failure goes by the order of the calls, not of the replies: venues, status, ads. A
// lost status leaves the venues on show but closed.
it.each([
  [['venues', 'ads'], { page: undefined, ads: undefined, canOpen: true, error: 'venues' }],
  [['status', 'ads'], { page: pageOf(1), canOpen: false, error: 'status' }],
  [['ads'], { page: pageOf(1), ads: undefined, canOpen: true, error: 'ads' }],
] as const)('a refresh in which %j fail shows the rest and the first failure', async (failing, shown) => {
  const { result } = await open();
  for (const name of failing) calls[name].mockRejectedValue(new ApiError(name));
  await act(async () => result.current.refresh());
  expect(result.current).toMatchObject({ ...shown, busy: false });
});

it('keeps its rows through a lost page and a refresh, which leaves page 1 alone', async () => {
  const { result } = await open();
  calls.venues.mockRejectedValueOnce(new ApiError('请求超时'));
  await act(async () => result.current.more());
  // A lost further page is told by `load` alone, and `error` stays empty.
  expect(result.current).toMatchObject({ page: pageOf(1), error: '', load: { failed: { step: 'more' } } });
  await act(async () => result.current.more());
  expect(result.current).toMatchObject({ page: { items: ['1', '2'], regions: [1] }, canOpen: true, error: '' });

  const answer = holdVenues();
  await act(async () => result.current.refresh());
  // Asking for page 3 during the refresh adds nothing to the two items.
  await act(async () => result.current.more());
  expect(result.current).toMatchObject({ page: { items: ['1', '2'] }, busy: true });
  await answer(pageOf(1));
  expect(result.current.page).toEqual(pageOf(1));
});

it('empties for a new region, and a late page of the one before never shows', async () => {
  const { result, rerender } = await open();
  // The first hold goes to page 2 of the old region, the second to page 1 of the new one; they are
  // answered in reverse.
  const [answerEarlier, answerNew] = [holdVenues(), holdVenues()];
  await act(async () => result.current.more());
  await rerender({ ...EMPTY_NETBAR_REGION, city_code: 'wuhan' });
  expect(result.current).toMatchObject({ page: undefined, ads: undefined, canOpen: false, busy: true });
  await answerNew(pageOf(1, 'wuhan'));
  await answerEarlier(pageOf(2));
  expect(result.current.page).toEqual(pageOf(1, 'wuhan'));
});

it('asks for a login in place of the reply for an earlier account', async () => {
  const answer = holdVenues();
  const { result } = await open();
  // Allowing access anew starts another session, so the held reply belongs to the one before.
  allowAccountSessionAccess();
  await answer(pageOf(1));
  expect(result.current).toMatchObject({ page: undefined, busy: false, error: '' });
  expect(loginPrompt.get()).toEqual({ returnUrl: '/home' });
});
