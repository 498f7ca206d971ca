import { openBrowserAsync } from 'expo-web-browser';

import { openWebPage } from './open-web-page';

jest.mock('expo-web-browser', () => ({ openBrowserAsync: jest.fn() }));

it('opens only pages of the web, and gives them no hold on the app', async () => {
  for (const address of ['javascript:alert(1)', 'intent://scan', 'file:///etc/hosts', '/home', '']) {
    await expect(openWebPage(address)).rejects.toThrow('Not a web address');
  }
  await openWebPage('https://video.example/1');
  expect(jest.mocked(openBrowserAsync).mock.calls).toEqual([
    ['https://video.example/1', { windowFeatures: { noopener: true } }],
  ]);
});
