/*
 * Runs the real root layout, route guards and account lifecycle over a small set of screens, to
 * check what the root stack holds after log-outs, logins, barred routes, links and errors. Storage
 * is an in-memory map that `start` fills before it renders, since the app reads its consent,
 * session and teen mode from there. The tests then move with `go` or the router, let timers run
 * with `settle`, and compare the names from `stack` or the text on show.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { type Href, Stack, router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';

import { TEEN_MODE_KEY, completeAccountLogin } from '@/core/account/lifecycle';
import { LoginRequired } from '@/core/errors';
import { platformStorage } from '@/core/platform/keyed-storage';
import { Text } from '@/ui/text';

import { leaveLogin, logOut } from './access/account-on-show';
import { tellFailure } from './access/failures';
import { getRootRoutes } from './access/root-stack';
import { goBack } from './go-back';
import { ErrorBoundary, RootLayout, unstable_settings } from './root-layout';

/**
 * Jest lifts `jest.mock` above the imports and lets a factory use outer variables only if their
 * names start with "mock"; the same holds for `mockSlip`. The map is read when a storage function
 * is called, by which time it exists.
 */
const mockStored = new Map<string, string>();
jest.mock('@/core/platform/storage', () => ({
  getPlatformStorageItem: async (key: string) => mockStored.get(key) ?? null,
  setPlatformStorageItem: async (key: string, value: string) => void mockStored.set(key, value),
  deletePlatformStorageItem: async (key: string) => void mockStored.delete(key),
}));
jest.mock('@/core/profile/mine', () => ({ getMineSettings: async () => ({ is_qsn: 0 }) }));
jest.mock('./start/start-up-work');
jest.mock('./update/update-dialog', () => ({ UpdateDialog: () => mockSlip('root') }));

const ada = { loginToken: 'ada', userId: 1, nickname: '', avatar: '', openId: '' };
/**
 * Names the one place that throws while it renders: "root", "screen" or "layout". Empty, it
 * matches none of them.
 */
let broken = '';

function mockSlip(where: string) {
  if (broken === where) throw new Error('a slip');
  return null;
}

/**
 * Clears the map first, so that no session of an earlier test is left, and starts with consent
 * given and ada signed in. Teen mode is stored as text, "1" for on.
 */
async function start(initialUrl: string, teenMode = '0') {
  mockStored.clear();
  mockStored.set('privacy_consent_v1', 'accepted').set('talvo_session', JSON.stringify(ada));
  mockStored.set(TEEN_MODE_KEY, teenMode);
  const routes = {
    _layout: { default: RootLayout, ErrorBoundary, unstable_settings },
    '(tabs)/_layout': () => <Stack />,
    '(tabs)/home': () => <Text>首页</Text>,
    'policy-detail': () => <Text>协议</Text>,
    'login/index': () => null,
    events: () => <Text>赛事中心</Text>,
    'mall/_layout': () => <Stack />,
    'mall/index': () => <Text>商城</Text>,
    'mall/cart': () => mockSlip('screen') ?? <Text>购物车</Text>,
    'teams/_layout': () => mockSlip('layout') ?? <Stack />,
    'teams/index': () => <Text>战队</Text>,
  };
  await renderRouter(routes, { initialUrl });
  await settle();
}

/**
 * Moves the fake clock on by 100 ms inside `act`. The async variant also lets promises run between
 * timers, so chains of storage reads and redirects come to their end.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(100));
const stack = () => getRootRoutes().map(({ name }) => name);

async function go(move: 'push' | 'replace', href: Href) {
  await act(async () => router[move](href));
  await settle();
}

beforeEach(() => {
  broken = '';
  // The stack names routes that this small app lacks, and React reports what a boundary caught.
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.spyOn(console, 'error').mockImplementation(() => {});
});
// Takes back the spies, among them the storage removal that one test makes fail.
afterEach(() => jest.restoreAllMocks());

it('leaves only the tabs for the account that follows a teenager', async () => {
  await start('/home', '1');
  // A teenager starts without tabs beneath; the log-out must then bring them in, with the login on
  // top.
  expect(stack()).toEqual(['events']);
  await act(logOut);
  await settle();
  expect(stack()).toEqual(['(tabs)', 'login/index']);

  // The new session differs from the old one in its token alone.
  await act(() => completeAccountLogin({ ...ada, loginToken: 'bo' }));
  await act(async () => leaveLogin('/home'));
  await settle();
  expect(stack()).toEqual(['(tabs)']);
  expect(screen.getByText('首页')).toBeVisible();
});

it('keeps a teenager where he is when he opens what teen mode bars', async () => {
  await start('/events', '1');
  const beneath = getRootRoutes();
  // The tabs would lie beneath, and the first way back lead to them.
  expect(stack()).toEqual(['events']);
  await go('push', '/policy-detail');
  // The barred route must not enter the stack, so only the policy page is added and a message
  // tells why.
  await go('push', '/teams');
  expect(stack()).toEqual(['events', 'policy-detail']);
  expect(screen.getByText('青少年模式下仅开放赛事中心')).toBeOnTheScreen();
  await act(async () => goBack(router));
  await settle();
  expect(getRootRoutes()).toEqual(beneath);
});

it('lets a teenager whom the service no longer knows stay, or sign in again', async () => {
  await start('/events', '1');
  const routes = getRootRoutes();
  // Raises the login prompt as a failed request would, then presses the named button.
  const answerPrompt = async (name: string) => {
    await act(async () => tellFailure(new LoginRequired(), '加载失败'));
    await fireEvent.press(screen.getByRole('button', { name }));
    await settle();
  };
  await answerPrompt('先逛首页');
  expect(getRootRoutes()).toEqual(routes);
  await answerPrompt('去登录');
  expect(screen).toHavePathnameWithParams('/login?returnUrl=%2Fevents');
});

it('keeps the screen whose log-out failed, and none of that account once it is left', async () => {
  await start('/mall');
  await go('push', '/mall/cart');
  // The session can't be removed, so `logOut` rejects and the user stays on the cart he was
  // reading.
  jest.spyOn(platformStorage, 'remove').mockRejectedValue(new Error('locked'));
  await act(() => expect(logOut()).rejects.toThrow('locked'));
  await settle();
  expect(screen.getByText('购物车')).toBeVisible();

  await act(async () => router.back());
  await settle();
  // The mall's first page, where this start began, must be gone too, and no request to log in may
  // stand in its place.
  expect(stack()).toEqual(['(tabs)']);
  expect(screen.queryByText('登录后查看')).toBeNull();
});

it('leads a login that a failure asked for back to the route on show, unless told where else', async () => {
  // The query must survive: the first round expects "/mall/cart?from=ad", encoded as a single
  // `returnUrl`. Going back at the end of a round puts the cart on show again for the next.
  await start('/mall/cart?from=ad');
  for (const [returnTo, returnUrl] of [
    [undefined, '/mall/cart?from=ad'],
    ['/mall', '/mall'],
  ] as const) {
    await act(async () => tellFailure(new LoginRequired(), '加载失败', returnTo));
    await fireEvent.press(screen.getByRole('button', { name: '去登录' }));
    await settle();
    expect(screen).toHavePathnameWithParams(`/login?returnUrl=${encodeURIComponent(returnUrl)}`);
    await act(async () => router.back());
    await settle();
  }
});

it('leads back from a link to where its screen belongs, and from one opened in the app to where that was', async () => {
  const back = async () => {
    await act(async () => goBack(router, '/mall'));
    await settle();
  };
  // Opened from a link, the cart has no mall page before it, so `goBack` takes the given "/mall".
  // Pushed from the home tab later, it must return there and leave "/mall" unused.
  await start('/mall/cart');
  await back();
  expect(screen.getByText('商城')).toBeVisible();
  await act(async () => router.back());
  await settle();
  await go('push', '/mall/cart');
  await back();
  expect(screen.getByText('首页')).toBeVisible();
});

// A plain push would lay a second set of tabs above the mall, and a replace could leave two sets
// as well.
it.each(['push', 'replace'] as const)('holds one set of tabs, at the bottom, after a %s to a tab', async (move) => {
  await start('/mall');
  await go(move, '/(tabs)/home');
  expect(stack()).toEqual(['(tabs)']);
  expect(screen.getByText('首页')).toBeVisible();
});

// The cart throws inside the mall's own stack, while the layout of the teams throws before any
// stack of theirs exists; both must be caught without losing the mall beneath.
it.each([
  ['screen', '/mall/cart', '购物车'],
  ['layout', '/teams', '战队'],
] as const)('offers another try and the way back from a %s that threw', async (where, path, text) => {
  await start('/mall');
  broken = where;
  await go('push', path);
  expect(screen.getByText('页面出错了')).toBeVisible();
  await fireEvent.press(screen.getByRole('button', { name: '返回' }));
  expect(screen.getByText('商城')).toBeVisible();

  await go('push', path);
  // Mended before the press, since the retry renders the same component again and would otherwise
  // throw once more.
  broken = '';
  await fireEvent.press(screen.getByRole('button', { name: '重新加载' }));
  expect(screen.getByText(text)).toBeVisible();
});

// The dialog is drawn by the root layout itself, so no boundary around a screen can catch it; the
// exported `ErrorBoundary` takes the place of the whole root.
it('offers another try when the root itself threw', async () => {
  broken = 'root';
  await start('/mall');
  expect(screen.getByText('页面出错了')).toBeVisible();
  broken = '';
  await fireEvent.press(screen.getByRole('button', { name: '重新加载' }));
  await settle();
  expect(screen.getByText('商城')).toBeVisible();
});
