import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { TEEN_MODE_KEY, isTeenModeEnabled, writeAccountTeenMode } from '@/core/account/lifecycle';
import { switchTeenMode } from '@/core/account/teen-mode';
import { callAsAccount } from '@/core/account/work';
import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getPlatformStorageItem } from '@/core/platform/storage';
import { getMineSettings } from '@/core/profile/mine';
import { promptLoginFor } from '@/shell/access/failures';
import { Dark } from '@/ui/kits';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

const TITLE = '退出青少年模式';
const ASK_PASSWORD = '请输入青少年模式密码';
const CLOSED = { isOpen: false, password: '', error: '' };

/** As the service has it, for the route guard too. */
const askService = () =>
  callAsAccount(async (token) => {
    const settings = await getMineSettings({ token });
    return writeAccountTeenMode(settings?.is_qsn, { sessionToken: token });
  });

/** The title, and the only way out of teen mode. */
export function MyEventsHeader() {
  const router = useRouter();
  const [{ isOpen, password, error }, setForm] = useState(CLOSED);
  const [flag, loader] = useLoader<string | null>();
  useEffect(() => void loader.load('first', () => getPlatformStorageItem(TEEN_MODE_KEY)), [loader]);
  const [running, run] = useDeeds({ get: loader.get, readAgain: () => loader.load('quiet', askService) });
  const exitingTeenMode = running !== null;

  async function handleSubmitTeenModeExit() {
    if (!password.trim()) return setForm({ isOpen, password, error: ASK_PASSWORD });
    setForm({ isOpen, password, error: '' });
    const end = await run('exit', {
      send: () => switchTeenMode({ key: 0, password: password.trim() }),
      isDone: () => !isOn(loader.get()),
      failed: '退出青少年模式失败',
    });
    if (end?.is === 'done') {
      setForm(CLOSED);
      if (end.isSeen) router.dismissTo('/(tabs)/home');
    } else if (end?.isSeen && !promptLoginFor(end.error)) {
      setForm({ isOpen, password, error: end.text });
    }
  }

  return (
    <View style={styles.header}>
      <Text accessibilityRole="header" style={styles.title}>
        我的
      </Text>
      {isOn(flag) && (
        <Dark.Button
          isSmall
          look="soft"
          icon="logout"
          label={TITLE}
          accessibilityLabel={TITLE}
          busy={exitingTeenMode && '退出中'}
          onPress={() => setForm({ ...CLOSED, isOpen: true })}
        />
      )}
      <AppConfirmDialog
        visible={isOpen}
        title={TITLE}
        message="请输入青少年模式独立密码"
        icon="account-school-outline"
        showCloseButton
        confirmLabel="确认"
        isRunning={exitingTeenMode}
        mayCancel={!exitingTeenMode}
        onCancel={() => setForm(CLOSED)}
        onConfirm={handleSubmitTeenModeExit}
      >
        <View style={styles.form}>
          <Dark.Field
            secureTextEntry
            autoCapitalize="none"
            accessibilityLabel="青少年模式密码"
            placeholder={ASK_PASSWORD}
            editable={!exitingTeenMode}
            value={password}
            error={error}
            onChangeText={(typed) => setForm({ isOpen, password: typed, error: '' })}
            onSubmitEditing={handleSubmitTeenModeExit}
          />
        </View>
      </AppConfirmDialog>
    </View>
  );
}

const isOn = (flag: Load<string | null>) => flag.is === 'ready' && isTeenModeEnabled(flag.data);

const styles = StyleSheet.create({
  header: { height: 60, flexDirection: 'row', alignItems: 'center', marginBottom: -4 },
  title: { flex: 1, color: Dark.skin.text, fontSize: 26, lineHeight: 34, fontWeight: '900' },
  form: { alignSelf: 'stretch', marginTop: 16 },
});
