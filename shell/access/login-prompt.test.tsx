import { act, screen } from '@testing-library/react-native';
import { type Href, Stack, router } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { renderRouter } from 'expo-router/testing-library';

import { openRoute } from '@/ui/page/open-route';

import { readVisitor } from './access';
import { leaveLogin } from './account-on-show';
import { loginPrompt, pushProtectedRoute } from './login-prompt';

jest.mock('./access', () => ({ ...jest.requireActual('./access'), readVisitor: jest.fn() }));

const visitors = {
  guest: { signedIn: false, teenMode: false },
  player: { signedIn: true, teenMode: false },
  teenager: { signedIn: true, teenMode: true },
};

const TabLayout = () => (
  <Tabs backBehavior="history">
    {['home', 'me', 'publish'].map((name) => (
      <Tabs.Screen key={name} name={name} />
    ))}
  </Tabs>
);

async function start(as: keyof typeof visitors, initialUrl = '/home') {
  jest.mocked(readVisitor).mockResolvedValue(visitors[as]);
  loginPrompt.set(null);
  const routes = {
    _layout: { default: () => <Stack />, unstable_settings: { anchor: '(tabs)' } },
    '(tabs)/_layout': { default: TabLayout, unstable_settings: { anchor: 'home' } },
    '(tabs)/home': () => null,
    '(tabs)/me': () => null,
    '(tabs)/publish': () => null,
    'login/index': () => null,
    'teams/_layout': () => <Stack />,
    'teams/index': () => null,
    events: () => null,
  };
  await renderRouter(routes, { initialUrl });
}

const open = (...hrefs: Href[]) => act(() => Promise.all(hrefs.map((href) => pushProtectedRoute(router, href))));
const back = () => act(async () => router.back());
const team = (teamId: number): Href => ({ pathname: '/teams', params: { teamId } });

it.each([
  ['guest', '/me', true, '/me', null],
  ['guest', team(7), false, '/home', { returnUrl: '/teams?teamId=7' }],
  ['player', team(7), true, '/teams', null],
  ['teenager', team(7), false, '/events', null],
] as const)('a %s who asks for %j', async (visitor, href, opened, path, prompt) => {
  await start(visitor);
  expect(await open(href)).toEqual([opened]);
  expect(screen).toHavePathname(path);
  expect(loginPrompt.get()).toEqual(prompt);
});

it('opens a screen once, whether the second tap comes before it shows or after, and again after back', async () => {
  await start('player');
  await open(team(1), team(1));
  await open(team(1));
  await back();
  expect(screen).toHavePathname('/home');
  await open(team(1));
  expect(screen).toHavePathname('/teams');
});

it('opens the same route with other parameters as a new screen', async () => {
  await start('player');
  for (const id of [1, 2, 1]) await open(team(id));
  for (const id of [1, 2, 1]) {
    expect(screen).toHavePathnameWithParams(`/teams?teamId=${id}`);
    await back();
  }
});

it.each<Href>(['/me', '/(tabs)/me', '/me?from=ad'])('goes back to the tabs that are there for %s', async (tab) => {
  await start('player');
  await open(team(1));
  await open(tab);
  expect(screen).toHavePathname('/me');
  expect(router.canDismiss()).toBe(false);
});

it.each([
  ['/me', '/me'],
  ['/teams', '/home'],
])('leads back from publishing to the tab beneath, after a visit that began at %s', async (initialUrl, tab) => {
  await start('player', initialUrl);
  await open(team(1));
  await act(async () => openRoute('/publish'));
  expect(screen).toHavePathname('/publish');
  expect(router.canDismiss()).toBe(false);
  await back();
  expect(screen).toHavePathname(tab);
});

it('leads back to the tab that a login was asked for on, and from there to 首页', async () => {
  await start('guest');
  await open('/me');
  await act(async () => openRoute('/login'));
  await act(async () => leaveLogin('/teams'));
  for (const path of ['/teams', '/me', '/home']) {
    expect(screen).toHavePathname(path);
    if (path !== '/home') await back();
  }
});

it('leads back from publishing after the login that it asked for', async () => {
  await start('guest', '/login');
  await act(async () => leaveLogin('/publish'));
  expect(screen).toHavePathname('/publish');
  expect(router.canDismiss()).toBe(false);
  await back();
  expect(screen).toHavePathname('/home');
});
