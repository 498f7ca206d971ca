import { Redirect } from 'expo-router';
import { useState } from 'react';
import { KeyboardAvoidingView, Pressable, StyleSheet, type TextInputProps, View } from 'react-native';

import { completeAccountLogin } from '@/core/account/lifecycle';
import { isTestAccountLoginEnabled, loginWithTestAccount } from '@/core/account/sign-in';
import { useAction } from '@/core/use-action';
import { AppTextInput } from '@/ui/controls/text-input';
import { Home } from '@/ui/kits';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { leaveLogin } from '../access/account-on-show';
import { PRIVACY_POLICY, USER_AGREEMENT } from '../policies/policies';
import { PolicyLink } from '../policies/policy-link';

/** For joint testing against the development service; everywhere else it leads to the real login. */
export function TestAccountLoginScreen() {
  return isTestAccountLoginEnabled() ? <TestAccountLogin /> : <Redirect href="/login" />;
}

function TestAccountLogin() {
  const [username, setUsername] = useState('');
  const [password, setPassword] = useState('');
  const [agreed, setAgreed] = useState(false);
  const [running, run] = useAction();
  const submitting = running !== null;

  function submit() {
    if (!agreed) return showAppToast({ message: '请先阅读并同意用户协议和隐私政策', type: 'error' });
    void run('login', signIn);
  }

  async function signIn() {
    try {
      await completeAccountLogin(await loginWithTestAccount({ username, password }));
      setPassword('');
      leaveLogin('/me/netbar');
    } catch (error) {
      toastFailure(error, '登录失败，请重试');
    }
  }

  return (
    <KeyboardAvoidingView behavior="height" style={styles.screen}>
      <ResponsiveScreen contentStyle={styles.content} keyboardShouldPersistTaps="handled">
        <View style={styles.column}>
          <Text style={styles.title}>测试账号登录</Text>
          <Text style={styles.note}>仅用于独立开发环境联调</Text>

          <Field
            label="账号"
            accessibilityLabel="测试账号"
            placeholder="请输入测试账号"
            value={username}
            readOnly={submitting}
            onChangeText={setUsername}
          />
          <Field
            label="密码"
            accessibilityLabel="测试密码"
            placeholder="请输入密码"
            secureTextEntry
            value={password}
            readOnly={submitting}
            onChangeText={setPassword}
            onSubmitEditing={submit}
          />

          <Pressable
            accessibilityRole="checkbox"
            aria-checked={agreed}
            accessibilityLabel="我已阅读并同意用户协议和隐私政策"
            disabled={submitting}
            style={styles.agreement}
            onPress={() => setAgreed(!agreed)}
          >
            <Text style={styles.tick}>{agreed ? '☑' : '☐'}</Text>
            <Text style={styles.note}>我已阅读并同意以下协议</Text>
          </Pressable>
          <View style={styles.policies}>
            <PolicyLink page={USER_AGREEMENT} disabled={submitting} style={styles.link} />
            <PolicyLink page={PRIVACY_POLICY} disabled={submitting} style={styles.link} />
          </View>

          <Home.Button label="登录测试账号" busy={submitting && '登录中…'} style={styles.submit} onPress={submit} />
        </View>
      </ResponsiveScreen>
    </KeyboardAvoidingView>
  );
}

function Field({ label, ...input }: TextInputProps & { label: string }) {
  return (
    <>
      <Text style={styles.label}>{label}</Text>
      <AppTextInput
        {...input}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        placeholderTextColor="#9A9DBD"
        style={styles.input}
      />
    </>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: HOME_COLORS.background },
  content: { justifyContent: 'center' },
  column: { width: '100%', maxWidth: 420, alignSelf: 'center' },
  title: { color: HOME_COLORS.text, fontSize: 24, lineHeight: 32, fontWeight: '800' },
  note: { ...TEXT.body, color: HOME_COLORS.secondary },
  label: { ...TEXT.body, marginTop: 20, marginBottom: 8, color: HOME_COLORS.text, fontWeight: '600' },
  input: {
    height: 50,
    paddingHorizontal: 16,
    borderRadius: 14,
    backgroundColor: HOME_COLORS.surface,
    color: HOME_COLORS.text,
    fontSize: 15,
  },
  agreement: { flexDirection: 'row', alignItems: 'center', minHeight: 44, marginTop: 16, gap: 8 },
  tick: { color: HOME_COLORS.primary, fontSize: 18, lineHeight: 22 },
  policies: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  link: { ...TEXT.body, color: HOME_COLORS.primary },
  submit: { marginTop: 24 },
});
