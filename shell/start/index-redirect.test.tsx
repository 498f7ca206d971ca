import { act, fireEvent, screen } from '@testing-library/react-native';
import { Stack, router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';

import { IndexRedirect } from './index-redirect';

jest.mock('./first-route', () => ({ HOME: '/(tabs)/home', findFirstRoute: async () => '/(tabs)/home' }));
jest.mock('./splash-ad', () => ({
  recordSplashAdEvent: async () => {},
  loadStartupAd: async () => ({ image_url: '/a.png', click_action: { type: 'native_route', value: '/events' } }),
}));

it('opens the screen that a tapped ad is for above the home tab', async () => {
  const routes = {
    _layout: { default: () => <Stack />, unstable_settings: { anchor: '(tabs)' } },
    index: IndexRedirect,
    '(tabs)/_layout': () => <Stack />,
    '(tabs)/home': () => null,
    events: () => null,
  };
  await renderRouter(routes, { initialUrl: '/' });
  await fireEvent.press(await screen.findByRole('button', { name: '开屏广告' }));
  expect(screen).toHavePathname('/events');
  await act(async () => router.back());
  expect(screen).toHavePathname('/home');
});
