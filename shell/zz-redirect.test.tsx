
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Stack, usePathname, router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { Text } from 'react-native';

import { IndexRedirect } from './zz-index';

jest.mock('./first-route', () => ({ HOME: '/(tabs)/home', findFirstRoute: async () => '/(tabs)/home' }));
jest.mock('./splash-ad', () => ({ loadStartupAd: async () => ({ id: 1, image_url: '/a', duration_seconds: 5, skip_after_seconds: 1, click_action: { type: 'native_route', value: '/events' } }), recordSplashAdEvent: async () => {} }));
jest.mock('@/core/account/device-id', () => ({ getOrCreateDeviceId: async () => 'device' }));
jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'token' }));

it('x', async () => {
  const Page = () => <Text>{usePathname()}</Text>;
  await renderRouter({ _layout: { default: () => <Stack />, unstable_settings: { anchor: '(tabs)' } } as never, index: IndexRedirect, '(tabs)/_layout': () => <Stack />, '(tabs)/home': Page, events: Page } as never, { initialUrl: '/' });
  await act(async () => {});
  await fireEvent.press(screen.getByRole('button', { name: '开屏广告' }));
  await act(async () => {});
  console.log((screen as any).getPathname());
  await act(async () => router.back());
  await act(async () => {});
  console.log((screen as any).getPathname(), JSON.stringify((screen as any).getRouterState?.()));
});
