import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { type ComponentPropsWithRef, type ComponentRef, type ReactNode, useRef, useState } from 'react';
import { KeyboardAvoidingView, Pressable, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { completeAccountLogin } from '@/core/account/lifecycle';
import {
  DEFAULT_LOGIN_RETURN_URL,
  normalizeLoginReturnUrl,
  resolveLoginSuccessRoute,
} from '@/core/account/login-return';
import { registerWithPhoneCode } from '@/core/account/sign-in';
import { clampNumber } from '@/core/clamp';
import { errorText } from '@/core/errors';
import { prefetchHomeData, waitForHomePrefetch } from '@/core/home/prefetch';
import { getParamText } from '@/core/route-param';
import { useAction } from '@/core/use-action';
import { AppTextInput } from '@/ui/controls/text-input';
import type { MaterialIconName } from '@/ui/icon-names';
import { Home } from '@/ui/kits';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { leaveLogin } from '../access/account-on-show';
import { PRIVACY_POLICY, USER_AGREEMENT } from '../policies/policies';
import { PolicyLink } from '../policies/policy-link';
import { useSmsCode } from './sms-code';
import { useTopWithoutKeyboard } from './top-without-keyboard';

const HERO_HEIGHT = 300;
/** What stands under the picture needs this much. */
const FORM_HEIGHT = 330;
/** Leaves room for the button that lies on the picture. */
const LEAST_HERO_HEIGHT = 32;

export function LoginScreen() {
  const router = useRouter();
  const { top } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const heroHeight = clampNumber(height - top - FORM_HEIGHT, LEAST_HERO_HEIGHT, HERO_HEIGHT);
  const page = useTopWithoutKeyboard();
  const params = useLocalSearchParams<{ mobile?: string; returnUrl?: string }>();
  // The address may change while the form is open; the user still returns to where the login was asked for.
  const [returnUrl] = useState(() => normalizeLoginReturnUrl(params.returnUrl));
  const linkedMobile = getParamText(params.mobile).trim();

  const [mobile, setMobile] = useState(linkedMobile);
  const [prefilled, setPrefilled] = useState(linkedMobile);
  const [code, setCode] = useState('');
  const [agreed, setAgreed] = useState(false);
  const [running, run] = useAction();
  const submitting = running !== null;
  const [error, setError] = useState('');
  const sms = useSmsCode(setError);
  const codeField = useRef<ComponentRef<typeof AppTextInput>>(null);

  if (linkedMobile !== prefilled) {
    setPrefilled(linkedMobile);
    if (linkedMobile) setMobile(linkedMobile);
  }

  const filled = mobile.trim() !== '' && code.trim() !== '';
  const ready = filled && agreed && !submitting;

  function askForCode() {
    void sms.send(mobile.trim());
    // The button would lose the keyboard by being disabled.
    if (mobile.trim()) codeField.current?.focus();
  }

  function submit() {
    if (!agreed) return setError('请先阅读并同意用户协议和隐私政策');
    if (!filled) return setError('请输入手机号和验证码');
    void run('login', signIn);
  }

  async function signIn() {
    setError('');
    try {
      await completeAccountLogin(await registerWithPhoneCode({ mobile: mobile.trim(), code: code.trim() }));
      const next = resolveLoginSuccessRoute(returnUrl || params.returnUrl);
      if (next === DEFAULT_LOGIN_RETURN_URL) {
        prefetchHomeData({ force: true }).catch(() => {});
        await waitForHomePrefetch();
      }
      leaveLogin(next as never);
    } catch (failure) {
      sms.allowAnother();
      setError(errorText(failure, '注册失败，请重试'));
    }
  }

  return (
    <LinearGradient colors={[HOME_COLORS.background, HOME_COLORS.backgroundEnd]} style={styles.screen}>
      <KeyboardAvoidingView behavior="height" style={styles.screen}>
        <ResponsiveScreen
          scrollRef={page}
          contentStyle={[styles.content, { paddingTop: top + 12 }]}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
        >
          <View style={styles.column}>
            <Image
              accessibilityLabel=""
              source={require('@/assets/images/login-hero.png')}
              style={[styles.hero, { height: heroHeight }]}
              contentFit="contain"
            />
            <Pressable
              accessibilityRole="button"
              disabled={submitting}
              hitSlop={8}
              style={({ pressed }) => [styles.skip, pressed && styles.pressed]}
              onPress={() => router.dismissTo('/home')}
            >
              <Text style={styles.skipLabel}>跳过</Text>
            </Pressable>

            <Field
              icon="account-outline"
              prefix="+86"
              placeholder="请输入手机号"
              keyboardType="phone-pad"
              autoComplete="tel"
              value={mobile}
              onChangeText={setMobile}
            />
            <Field
              ref={codeField}
              icon="shield-key-outline"
              placeholder="请输入验证码"
              keyboardType="number-pad"
              autoComplete="one-time-code"
              value={code}
              onChangeText={setCode}
              onSubmitEditing={submit}
            >
              <Pressable
                accessibilityRole="button"
                disabled={sms.disabled}
                style={({ pressed }) => [styles.codeButton, pressed && styles.pressed]}
                onPress={askForCode}
              >
                <Text style={[styles.codeLabel, sms.disabled && styles.codeLabelWaiting]}>{sms.label}</Text>
              </Pressable>
            </Field>

            <View style={styles.agreement}>
              <Home.CheckBox
                accessibilityLabel="我已阅读并同意用户协议和隐私政策"
                isOn={agreed}
                onPress={() => setAgreed(!agreed)}
              />
              <Text style={styles.agreementText}>
                我已阅读并同意 <PolicyLink page={USER_AGREEMENT} style={styles.link} /> 和{' '}
                <PolicyLink page={PRIVACY_POLICY} style={styles.link} />
              </Text>
            </View>
            <Text accessibilityRole="alert" style={styles.error}>
              {error}
            </Text>

            <Pressable
              accessibilityRole="button"
              accessibilityLabel="登 录"
              disabled={!ready}
              style={({ pressed }) => [styles.submit, !ready && styles.submitWaiting, pressed && styles.pressed]}
              onPress={submit}
            >
              {submitting ? <Spinner color="#FFFFFF" /> : <Text style={styles.submitLabel}>登 录</Text>}
            </Pressable>
          </View>
        </ResponsiveScreen>
      </KeyboardAvoidingView>
    </LinearGradient>
  );
}

type FieldProps = ComponentPropsWithRef<typeof AppTextInput> & {
  icon: MaterialIconName;
  prefix?: string;
  children?: ReactNode;
};

function Field({ icon, prefix, children, ...input }: FieldProps) {
  return (
    <View style={styles.field}>
      <MaterialCommunityIcons name={icon} size={20} color={HOME_COLORS.secondary} />
      {prefix && <Text style={styles.prefix}>{prefix}</Text>}
      <AppTextInput
        {...input}
        accessibilityLabel={input.placeholder}
        placeholderTextColor="#9A9DBD"
        style={styles.input}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { justifyContent: 'center' },
  column: { width: '100%', maxWidth: 420, alignSelf: 'center' },
  hero: { width: '100%', marginBottom: 16 },
  skip: {
    position: 'absolute',
    top: 0,
    right: 0,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 16,
    backgroundColor: 'rgba(255,255,255,0.72)',
  },
  skipLabel: { ...TEXT.small, color: HOME_COLORS.secondary },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 54,
    marginBottom: 12,
    paddingHorizontal: 15,
    gap: 10,
    // Takes its colour while the field is in use.
    borderWidth: 1,
    borderColor: HOME_COLORS.surface,
    borderRadius: 27,
    backgroundColor: HOME_COLORS.surface,
  },
  prefix: {
    ...TEXT.label,
    paddingRight: 10,
    borderRightWidth: 1,
    borderRightColor: HOME_COLORS.muted,
    color: HOME_COLORS.text,
    fontWeight: '600',
  },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, color: HOME_COLORS.text, fontSize: 15 },
  codeButton: { paddingVertical: 10, paddingLeft: 8 },
  codeLabel: { ...TEXT.body, color: HOME_COLORS.primary, fontWeight: '700' },
  codeLabelWaiting: { color: '#9A9DBD' },
  /** Around a tick that is as large as a finger. */
  agreement: { flexDirection: 'row', alignItems: 'center', marginTop: -7, marginBottom: -13, marginLeft: -11 },
  agreementText: { ...TEXT.small, flex: 1, color: HOME_COLORS.secondary },
  link: { color: HOME_COLORS.primary },
  /** Keeps its line while it is empty, or the whole form would jump. */
  error: { ...TEXT.small, minHeight: 18, marginTop: 4, marginBottom: 4, color: '#D92D20' },
  submit: {
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: HOME_COLORS.primary,
    boxShadow: '0px 8px 20px rgba(120,40,245,0.24)',
  },
  submitWaiting: { opacity: 0.45, boxShadow: 'none' },
  submitLabel: { ...TEXT.heading, color: '#FFFFFF', fontWeight: '800' },
  pressed: { opacity: 0.72 },
});
