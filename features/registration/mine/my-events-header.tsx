import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { TEEN_MODE_KEY, isTeenModeEnabled } from '@/core/account/lifecycle';
import { switchTeenMode } from '@/core/account/teen-mode';
import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getPlatformStorageItem } from '@/core/platform/storage';
import { useAction } from '@/core/use-action';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { AppTextInput } from '@/ui/controls/text-input';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { Text } from '@/ui/text';

import { COLORS, FRAME } from './colors';

const TITLE = '退出青少年模式';
const ASK_PASSWORD = '请输入青少年模式密码';

export function MyEventsHeader() {
  const [flag, flagLoader] = useLoader<string | null>();
  useEffect(() => void flagLoader.load('first', () => getPlatformStorageItem(TEEN_MODE_KEY)), [flagLoader]);
  const showExitTeenModeButton = flag.is === 'ready' && isTeenModeEnabled(flag.data);
  return (
    <View style={styles.header}>
      <Text accessibilityRole="header" style={styles.title}>
        我的
      </Text>
      {showExitTeenModeButton && <TeenModeExit onExited={() => flagLoader.change(() => '0')} />}
    </View>
  );
}

/** The only way out of teen mode: a button and its dialog. */
function TeenModeExit({ onExited }: { onExited: () => void }) {
  const router = useRouter();
  const [isOpen, setIsOpen] = useState(false);
  const [{ password, error }, setForm] = useState({ password: '', error: '' });
  const [running, run] = useAction<'exit'>();
  const exitingTeenMode = running !== null;

  const tell = (text: string) => setForm((form) => ({ ...form, error: text }));

  function show(open: boolean) {
    if (exitingTeenMode) return;
    setForm({ password: '', error: '' });
    setIsOpen(open);
  }
  const onExitTeenModePress = () => show(true);
  const closeTeenModeExitDialog = () => show(false);

  function handleSubmitTeenModeExit() {
    if (!password.trim()) return tell(ASK_PASSWORD);
    void run('exit', async (isHere) => {
      tell('');
      try {
        await switchTeenMode({ key: 0, password: password.trim() });
        if (isHere()) router.dismissTo('/(tabs)/home');
        onExited();
      } catch (failure) {
        if (!isLoginRequiredError(failure)) tell(errorText(failure, '退出青少年模式失败'));
        else if (isHere()) showGlobalLoginPrompt('/events/my');
      }
    });
  }

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={TITLE}
        disabled={exitingTeenMode}
        style={({ pressed }) => [styles.button, (pressed || exitingTeenMode) && styles.dimmed]}
        onPress={onExitTeenModePress}
      >
        <MaterialCommunityIcons name="logout" size={16} color={COLORS.accent} />
        <Text style={styles.label}>{exitingTeenMode ? '退出中' : TITLE}</Text>
      </Pressable>
      <AppConfirmDialog
        visible={isOpen}
        title={TITLE}
        message="请输入青少年模式独立密码"
        icon="account-school-outline"
        showCloseButton
        confirmLabel="确认"
        isRunning={exitingTeenMode}
        mayCancel={!exitingTeenMode}
        onCancel={closeTeenModeExitDialog}
        onConfirm={handleSubmitTeenModeExit}
      >
        <AppTextInput
          secureTextEntry
          autoCapitalize="none"
          accessibilityLabel="青少年模式密码"
          placeholder={ASK_PASSWORD}
          placeholderTextColor={COLORS.faint}
          readOnly={exitingTeenMode}
          value={password}
          style={styles.input}
          onChangeText={(typed) => setForm({ password: typed, error: '' })}
          onSubmitEditing={handleSubmitTeenModeExit}
        />
        {!!error && <Text style={styles.error}>{error}</Text>}
      </AppConfirmDialog>
    </>
  );
}

const styles = StyleSheet.create({
  header: { height: 60, flexDirection: 'row', alignItems: 'center', marginBottom: -4 },
  title: { flex: 1, color: COLORS.text, fontSize: 26, lineHeight: 34, fontWeight: '900' },
  button: { ...FRAME, height: 36, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12 },
  dimmed: { opacity: 0.6 },
  label: { color: COLORS.accent, fontSize: 13, fontWeight: '700' },
  input: {
    ...FRAME,
    alignSelf: 'stretch',
    height: 46,
    marginTop: 16,
    paddingHorizontal: 14,
    borderRadius: 12,
    color: COLORS.text,
    fontSize: 15,
  },
  error: { alignSelf: 'stretch', marginTop: 8, color: COLORS.danger, fontSize: 13, lineHeight: 18 },
});
