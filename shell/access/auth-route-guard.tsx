import { type Href, useGlobalSearchParams, useRouter, useSegments } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { buildLoginReturnUrl, buildLoginRoute } from '@/core/account/login-return';
import { useStore } from '@/core/store';
import { AppDialog } from '@/ui/overlay/dialog';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import { PRIVACY_POLICY, type PolicyPageParams, USER_AGREEMENT, policyHref } from '../policies/policies';
import { fetchScreen } from '../screen-code';
import { isConsentAnswered, privacyConsent } from '../start/privacy-consent';
import { judgeRoute, readVisitor } from './access';
import { accountOnShow, admittedAccount } from './account-on-show';
import { loginPrompt, showGlobalLoginPrompt } from './login-prompt';

/** Checks every route change, and draws the one login prompt of the app. */
export function AuthRouteGuard() {
  const pattern = `/${useSegments().join('/')}`;
  const address = buildLoginReturnUrl({ pathname: pattern, params: useGlobalSearchParams() });
  useRouteCheck(pattern, address);
  return <LoginPrompt address={address} />;
}

function useRouteCheck(pattern: string, address: string) {
  const router = useRouter();
  const account = useStore(accountOnShow);
  const answered = isConsentAnswered(useStore(privacyConsent));

  useEffect(() => {
    if (!answered) return;
    let current = true;
    async function guardRoute() {
      const [visitor] = await Promise.all([readVisitor(), fetchScreen(pattern)]);
      if (!current) return;
      const verdict = judgeRoute(visitor, pattern);
      // Beneath the form that brought an account nothing loads: the form still has to say where that account goes.
      const isStillSigningIn = pattern.startsWith('/login') && admittedAccount.get() !== null;
      if (verdict === 'open' && !isStillSigningIn) admittedAccount.set(account);
      if (verdict === 'events only') router.replace('/events');
      if (verdict === 'login needed') {
        showGlobalLoginPrompt(address as Href);
        router.dismissTo('/(tabs)/home');
      }
    }
    void guardRoute();
    return () => {
      current = false;
    };
  }, [account, address, answered, pattern, router]);
}

function LoginPrompt({ address }: { address: string }) {
  const router = useRouter();
  const prompt = useStore(loginPrompt);
  const hide = () => loginPrompt.set(null);

  function browse() {
    hide();
    router.dismissTo('/(tabs)/home');
  }

  function signIn() {
    hide();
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
      onRequestClose={browse}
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
