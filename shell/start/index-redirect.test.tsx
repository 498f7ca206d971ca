/*
 * Checks that the address "/" gives way to the home tab, with the ad's target above it. The first
 * route and the ad are fixed by mocks, and every test begins with the ad on show.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Stack, router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';

import { IndexRedirect } from './index-redirect';

jest.mock('./first-route', () => ({ HOME: '/(tabs)/home', findFirstRoute: async () => '/(tabs)/home' }));
jest.mock('./splash-ad', () => ({
  recordSplashAdEvent: async () => {},
  loadStartupAd: async () => ({ image_url: '/a.png', click_action: { type: 'native_route', value: '/events' } }),
}));

const routes = {
  _layout: { default: () => <Stack />, unstable_settings: { anchor: '(tabs)' } },
  index: IndexRedirect,
  '(tabs)/_layout': () => <Stack />,
  '(tabs)/home': () => null,
  events: () => null,
};

beforeEach(async () => {
  await renderRouter(routes, { initialUrl: '/' });
  await screen.findByRole('button', { name: '开屏广告' });
});

/**
 * After a tap, going back takes the events off the home tab. After a link, it uncovers "/" itself,
 * which gets the focus and only then leads on to home; either way the user ends there.
 */
async function expectEventsOverHome() {
  expect(screen).toHavePathname('/events');
  await act(async () => router.back());
  expect(screen).toHavePathname('/home');
}

it('opens the screen that a tapped ad is for above the home tab', async () => {
  await fireEvent.press(screen.getByRole('button', { name: '开屏广告' }));
  await expectEventsOverHome();
});

it('leads on only when it is on show, although the ad ends beneath a screen that a link opened', async () => {
  await act(async () => router.push('/events'));
  await act(async () => jest.advanceTimersByTime(3000));
  await expectEventsOverHome();
});
