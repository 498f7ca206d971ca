import { type Href, type ImperativeRouter, useGlobalSearchParams, useRouter, useSegments } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { onTokenRefused } from '@/core/account/account-change';
import { clearAccountSession } from '@/core/account/lifecycle';
import { buildLoginReturnUrl, buildLoginRoute } from '@/core/account/login-return';
import { getSessionToken } from '@/core/account/session';
import { usePart, useStore } from '@/core/store';
import { AppDialog } from '@/ui/overlay/dialog';
import { showAppToast } from '@/ui/overlay/toast';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import { PRIVACY_POLICY, type PolicyPageParams, USER_AGREEMENT, policyHref } from '../policies/policies';
import { fetchScreen } from '../screen-code';
import { isConsentAnswered, privacyConsent } from '../start/privacy-consent';
import { type Visitor, judgeRoute, readVisitor } from './access';
import { loginPrompt, showGlobalLoginPrompt } from './login-prompt';
import { TABS_ROUTE, getRootRoutes, popRootRoute, setRootRoutes } from './root-stack';
import { admit, stage } from './stage';

/** Checks every route change, and draws the one login prompt of the app. */
export function AuthRouteGuard() {
  const pattern = `/${useSegments().join('/')}`;
  const address = buildLoginReturnUrl({ pathname: pattern, params: useGlobalSearchParams() });
  useRouteCheck(pattern, address);
  useLapseCheck(pattern, address);
  return <LoginPrompt address={address} />;
}

function useRouteCheck(pattern: string, address: string) {
  const router = useRouter();
  const account = usePart(stage, (now) => now.account);
  const answered = isConsentAnswered(useStore(privacyConsent));

  useEffect(() => {
    if (!answered) return;
    let current = true;
    async function guardRoute() {
      const [visitor] = await Promise.all([readVisitor(), fetchScreen(pattern)]);
      if (!current) return;
      const verdict = judgeRoute(visitor, pattern);
      if (verdict === 'open') {
        if (visitor.teenMode) dropTabsBeneath();
        admit(account, pattern.startsWith('/login'));
      }
      if (verdict === 'events only' && !stepBack(visitor)) router.replace('/events');
      if (verdict === 'login needed') {
        showGlobalLoginPrompt(address as Href);
        giveWayToHome(router);
      }
    }
    void guardRoute();
    return () => {
      current = false;
    };
  }, [account, address, answered, pattern, router]);
}

const GUEST: Visitor = { signedIn: false, teenMode: false };
/** By then a page has said what it has to say of the same answer: the prompt comes to lie over any window of its. */
const CALM_MS = 500;

/** Whichever call hears that the service no longer knows the session, the prompt follows, once on each screen. */
function useLapseCheck(pattern: string, address: string) {
  useEffect(() => {
    if (judgeRoute(GUEST, pattern) === 'open') return;
    let timer: ReturnType<typeof setTimeout>;
    const stopHearing = onTokenRefused((token) => {
      clearTimeout(timer);
      timer = setTimeout(async () => {
        if (token === (await getSessionToken())) showGlobalLoginPrompt();
      }, CALM_MS);
    });
    const stopWatching = loginPrompt.subscribe(stop);
    function stop() {
      clearTimeout(timer);
      stopHearing();
      stopWatching();
    }
    return stop;
  }, [pattern, address]);
}

/** Also publishing, which lies among the tabs: the way back must not lead there again, and to the same prompt. */
function giveWayToHome(router: ImperativeRouter) {
  if (getRootRoutes().at(-1)?.name === TABS_ROUTE) router.replace('/(tabs)/home');
  else router.dismissTo('/(tabs)/home');
}

/** A teenager's way back would lead there, and be refused. */
function dropTabsBeneath() {
  const routes = getRootRoutes();
  const others = routes.filter(({ name }) => name !== TABS_ROUTE);
  if (others.length > 0 && others.length < routes.length) setRootRoutes(others);
}

/** Who was refused a new screen stays where it was opened from, if that is open to them. */
function stepBack(visitor: Visitor): boolean {
  const from = getRootRoutes().at(-2);
  if (!from || from.name === TABS_ROUTE || judgeRoute(visitor, `/${from.name}`) !== 'open') return false;
  popRootRoute();
  showAppToast({ type: 'error', message: '青少年模式下仅开放赛事中心' });
  return true;
}

function LoginPrompt({ address }: { address: string }) {
  const router = useRouter();
  const prompt = useStore(loginPrompt);
  const hide = () => loginPrompt.set(null);

  async function browse() {
    hide();
    // Home is barred in teen mode: the way there would end in this prompt again.
    if (!(await readVisitor()).teenMode) giveWayToHome(router);
  }

  async function signIn() {
    hide();
    // Teen mode would bar the way there, and goes with the account that the service no longer knows.
    if ((await readVisitor()).teenMode) await clearAccountSession().catch(() => {});
    openRoute(buildLoginRoute(prompt?.returnUrl ?? address));
  }

  function read(page: PolicyPageParams) {
    hide();
    openRoute(policyHref(page));
  }

  return (
    <AppDialog
      visible={prompt !== null}
      icon="shield-lock-outline"
      iconBackgroundColor="#8E45FF"
      title="登录后查看"
      message="该页面需要登录后访问，登录后可继续查看完整内容。"
      actions={[
        { label: '先逛首页', onPress: browse },
        { label: '去登录', variant: 'primary', onPress: signIn },
      ]}
      // What lies beneath may be half-written.
      onRequestClose={hide}
    >
      <View style={styles.policies}>
        <Text selectable style={styles.consent}>
          登录即表示同意
        </Text>
        {[USER_AGREEMENT, PRIVACY_POLICY].map((page) => (
          <Text key={page.id} selectable accessibilityRole="link" style={styles.link} onPress={() => read(page)}>
            《{page.title}》
          </Text>
        ))}
      </View>
    </AppDialog>
  );
}

const styles = StyleSheet.create({
  policies: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', marginTop: 14 },
  consent: { color: '#CFC7E6', fontSize: 13, lineHeight: 20 },
  link: { color: '#A989FF', fontSize: 13, lineHeight: 20 },
});
