/*
 * Builds the frame that all screens live in: providers outermost, then the two session gates, then
 * the theme, the root stack and the overlays above it. Loading the module already holds the splash
 * screen, paints the system background and sets up the page, before anything renders. Within the
 * gates one component runs the app-wide hooks and follows the path, while the stack decides from
 * the stage and the consent answer whether a screen may mount.
 */
import { DarkTheme, DefaultTheme, Stack, ThemeProvider, usePathname } from 'expo-router';
import * as SplashScreen from 'expo-splash-screen';
import * as SystemUI from 'expo-system-ui';
import type { ReactElement } from 'react';
import { StyleSheet, View, useColorScheme } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { isTestAccountLoginEnabled } from '@/core/account/sign-in';
import { setUpPage } from '@/core/platform/browser-page';
import { useStore } from '@/core/store';
import { VoiceEngineHost } from '@/ui/media/voice-engine-host';
import { AppWideOverlays } from '@/ui/overlay/modal';
import { ClosingShield } from '@/ui/overlay/shield';
import { AppToast } from '@/ui/overlay/toast';
import { DefaultStatusBar } from '@/ui/page/status-bar';
import { AndroidPermissionProvider } from '@/ui/permissions/permissions';
import { HOME_COLORS, isLightTournamentPath } from '@/ui/tokens';

import { useScreensOfOneAccount } from './access/account-on-show';
import { AuthRouteGuard } from './access/auth-route-guard';
import { useAccountOfOtherTabs } from './access/other-tabs';
import { TABS_ROUTE, useTabsAtTheBottom } from './access/root-stack';
import { mayMount, outlivesAccount, stage } from './access/stage';
import { FailedPage, FailedScreen, LayoutBoundary } from './failed-screen';
import { ScreenOnItsWay, useFetchedArea } from './screen-code';
import { ConsentQuestion } from './start/consent-question';
import { NewOrderDialog } from './start/new-order-dialog';
import { isConsentAnswered, privacyConsent } from './start/privacy-consent';
import { AccountSessionGate, InstallSessionGate, WebHydrationGate } from './start/start-gates';
import { useAccountConnection, useStartUpWork } from './start/start-up-work';
import { UpdateDialog } from './update/update-dialog';

export const unstable_settings = {
  /** Under a screen that was opened from a link lie the tabs. */
  anchor: TABS_ROUTE,
  /** Every stack within inherits it. */
  screenErrorBoundary: FailedScreen,
};

/** The router draws it in place of a root that threw. */
export const ErrorBoundary = FailedPage;

// Held until the account is known, so that no wrong screen flashes by.
SplashScreen.preventAutoHideAsync().catch(() => {});
SystemUI.setBackgroundColorAsync(HOME_COLORS.background).catch(() => {});
setUpPage();

/**
 * Spread last, so that these two win over the navigation theme's own colours; text, borders and
 * the rest still follow the light or dark scheme.
 */
const ground = { background: HOME_COLORS.background, card: HOME_COLORS.background };
const lightTheme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, ...ground } };
const darkTheme = { ...DarkTheme, colors: { ...DarkTheme.colors, ...ground } };

/** The app's ground is pale and gets dark icons in the status bar; any other dark page draws its own `StatusBar`. */
const isDarkPath = (path: string) => /^\/($|publish|events)/.test(path) && !isLightTournamentPath(path);

const plainScreens = ['index', 'login/index', 'policy-detail', 'home', 'me', 'teams', 'messages', '(tabs)'];
/**
 * These come in from the right and can be swiped away. A name belongs in one list only, as each
 * entry of the lists becomes a `Stack.Screen` keyed by its name.
 */
const slidingScreens = [
  'netbar',
  'mall',
  'circle/details',
  'circle/tags',
  'events',
  'voice-room/index',
  'voice-room/[id]',
  'voice/create',
  'voice-rooms',
];
/** These only lead on to another screen, and show nothing meanwhile. */
const forwardingScreens = isTestAccountLoginEnabled() ? ['+not-found'] : ['+not-found', 'login/test-account'];

export function RootLayout() {
  return (
    <SafeAreaProvider>
      <AndroidPermissionProvider>
        <InstallSessionGate>
          <AccountSessionGate>
            <RootLayoutRuntime />
          </AccountSessionGate>
        </InstallSessionGate>
      </AndroidPermissionProvider>
    </SafeAreaProvider>
  );
}

/**
 * Being a child of both gates, it runs its hooks only once they render it. The path also picks the
 * default bar: "/events" gets light icons unless `isLightTournamentPath` claims it, "/me" gets
 * dark ones. `VoiceEngineHost` stands outside the hydration gate, so it mounts without waiting for
 * that gate.
 */
function RootLayoutRuntime() {
  const path = usePathname();
  const isDark = useColorScheme() === 'dark';
  useStartUpWork();
  useAccountConnection(path);
  useScreensOfOneAccount();
  useTabsAtTheBottom();
  useAccountOfOtherTabs();
  useFetchedArea();

  return (
    <ThemeProvider value={isDark ? darkTheme : lightTheme}>
      <DefaultStatusBar style={isDarkPath(path) ? 'light' : 'dark'} />
      <WebHydrationGate>
        <RootStack />
        <ScreenOnItsWay />
        <AppWideOverlays>
          <ConsentQuestion />
          <AuthRouteGuard />
          <NewOrderDialog />
          <UpdateDialog />
        </AppWideOverlays>
        <ClosingShield />
        <AppToast />
      </WebHydrationGate>
      <VoiceEngineHost />
    </ThemeProvider>
  );
}

/**
 * Each screen passes through `screenLayout`. One that may not mount yet leaves the bare ground in
 * its place, so its effects and requests don't start. The boundary's key is the account: when that
 * changes, React throws the old subtree away with its state and mounts a new one. Routes that
 * outlive the account have a constant key and keep their state.
 */
function RootStack() {
  // Both stores are subscribed to here, so a new stage, account or consent answer draws the stack
  // again and `mayMount` is asked anew.
  const { is, account } = useStore(stage);
  const answered = isConsentAnswered(useStore(privacyConsent));

  return (
    <Stack
      screenOptions={{ contentStyle: styles.ground }}
      screenLayout={({ children, route }: { children: ReactElement; route: { name: string } }) =>
        mayMount(route, is, answered) ? (
          <LayoutBoundary key={outlivesAccount(route) ? null : account}>{children}</LayoutBoundary>
        ) : (
          <View style={styles.ground} />
        )
      }
    >
      {[...plainScreens, ...forwardingScreens].map((name) => (
        <Stack.Screen key={name} name={name} options={{ headerShown: false }} />
      ))}
      {slidingScreens.map((name) => (
        <Stack.Screen
          key={name}
          name={name}
          options={{ headerShown: false, gestureEnabled: true, animation: 'slide_from_right' }}
        />
      ))}
    </Stack>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: HOME_COLORS.background },
});
