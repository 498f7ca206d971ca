import { act, render, screen, userEvent } from '@testing-library/react-native';
import { Image } from 'expo-image';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { openWebPage } from '@/ui/open-web-page';

import { type SplashAd, recordSplashAdEvent } from './splash-ad';
import { StartupSplashAd } from './startup-splash-ad';

jest.mock('./splash-ad');
jest.mock('@/ui/open-web-page');
jest.mock('expo-image', () => ({ Image: jest.fn(() => null) }));
jest.mock('@/core/account/device-id', () => ({ getOrCreateDeviceId: async () => 'device' }));
jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'token' }));

const ad = {
  id: 3,
  image_url: '/a.png',
  duration_seconds: 5,
  skip_after_seconds: 3,
  click_action: { type: 'web_url', value: 'https://shop.example/' },
} as SplashAd;

const onFinish = jest.fn();
const pass = (ms: number) => act(async () => jest.advanceTimersByTime(ms));
const pictureLoads = () => act(async () => jest.mocked(Image).mock.lastCall![0].onLoad!({} as never));

beforeEach(async () => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  await render(
    <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: 0, left: 0 }}>
      <StartupSplashAd ad={ad} onFinish={onFinish} />
    </SafeAreaInsetsContext>,
  );
});

it('counts its times from the moment the picture shows', async () => {
  await pass(2900);
  await pictureLoads();
  await pass(2900);
  expect(screen.queryByText('跳过')).toBeNull();
  await pass(200);
  expect(screen.getByText('跳过')).toBeTruthy();
  expect(onFinish).not.toHaveBeenCalled();
  await pass(2000);
  expect(onFinish).toHaveBeenCalledTimes(1);
});

it('ends when the picture does not come', async () => {
  await pass(3000);
  expect(onFinish).toHaveBeenCalledTimes(1);
});

it('follows the first tap only, after the report and however long that takes', async () => {
  jest.mocked(recordSplashAdEvent).mockReturnValue(new Promise((_, reject) => setTimeout(reject, 6000)));
  await pictureLoads();
  const user = userEvent.setup();
  const picture = screen.getByRole('button', { name: '开屏广告' });
  await user.press(picture);
  await user.press(picture);
  await pass(5000);
  expect(recordSplashAdEvent).toHaveBeenCalledTimes(1);
  expect(onFinish).not.toHaveBeenCalled();

  await pass(1000);
  expect(openWebPage).toHaveBeenCalledWith('https://shop.example/');
  expect(onFinish).toHaveBeenCalledTimes(1);
});
