/*
 * Mounts the real root layout over three tiny screens and checks whose status bar icons win as the
 * user moves between them. The start gates let their children through and consent counts as
 * answered, so nothing holds the screens back. The style is read from React Native's own stack of
 * mounted bars.
 */
import { act } from '@testing-library/react-native';
import { router } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { StatusBar as SystemBar } from 'react-native';

import { StatusBar } from '@/ui/page/status-bar';

import { RootLayout } from './root-layout';

jest.mock('./start/start-gates', () => {
  const Open = ({ children }: { children: unknown }) => children;
  return { InstallSessionGate: Open, AccountSessionGate: Open, WebHydrationGate: Open };
});
jest.mock('./start/start-up-work');
jest.mock('./start/consent-question', () => ({ ConsentQuestion: () => null }));
jest.mock('./start/privacy-consent', () => ({
  ...jest.requireActual('./start/privacy-consent'),
  isConsentAnswered: () => true,
}));

/** Of all bars that are mounted, the system shows the last. */
const icons = () =>
  (SystemBar as unknown as { _propsStack: { barStyle: { value: string } }[] })._propsStack.at(-1)?.barStyle.value;

it('lets the screen in focus choose the icons of the status bar', async () => {
  // The root declares all the app's screens, and warns of those that are missing here.
  jest.spyOn(console, 'warn').mockImplementation();
  const routes = {
    _layout: RootLayout,
    index: () => <StatusBar style="dark" />,
    'policy-detail': () => <StatusBar style="light" />,
    'login/index': () => null,
  };
  await renderRouter(routes, { initialUrl: '/' });
  expect(icons()).toBe('dark-content');
  await act(async () => router.push('/policy-detail'));
  expect(icons()).toBe('light-content');
  // The login screen here draws no bar, so the layout's default for "/login" must win: dark icons,
  // although the policy screen with its light ones still lies beneath in the stack.
  await act(async () => router.push('/login'));
  expect(icons()).toBe('dark-content');
  await act(async () => router.back());
  expect(icons()).toBe('light-content');
});
