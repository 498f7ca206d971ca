import Ionicons from '@expo/vector-icons/Ionicons';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import * as Font from 'expo-font';
import * as SplashScreen from 'expo-splash-screen';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { initializeAccountSession } from '@/core/account/lifecycle';
import { AppDialog } from '@/ui/overlay/dialog';
import { AppWideOverlays } from '@/ui/overlay/modal';

import { warn } from '../warn';

const hideSplash = () => SplashScreen.hideAsync().catch(() => {});

/** No check of the install is needed on Android or in a browser. */
export async function initializeInstallSession(): Promise<boolean> {
  return false;
}

type FreshInstall = {
  hasInstallMarker: () => Promise<boolean>;
  clearSession: () => Promise<void>;
  createInstallMarker: () => Promise<void>;
};

/** The marker comes last, so that a failed clearing is tried again at the next start. */
export async function prepareFreshInstallSession(install: FreshInstall): Promise<boolean> {
  if (await install.hasInstallMarker()) return false;
  await install.clearSession();
  await install.createInstallMarker();
  return true;
}

export function InstallSessionGate({ children }: { children: ReactNode }) {
  const [state, setState] = useState<'checking' | 'ready' | 'failed'>('ready');

  async function check() {
    setState('checking');
    try {
      await initializeInstallSession();
      setState('ready');
    } catch {
      setState('failed');
      void hideSplash();
    }
  }

  if (state === 'ready') return children;
  return (
    <View style={styles.holding}>
      <AppWideOverlays>
        <AppDialog
          visible={state === 'failed'}
          title="启动失败"
          message="登录状态安全检查未完成，请重试"
          icon="shield-alert-outline"
          iconBackgroundColor="#B42318"
          actions={[{ label: '重试', variant: 'primary', icon: 'reload', onPress: check }]}
        />
      </AppWideOverlays>
    </View>
  );
}

/** Nothing reads an account before the last run's log-out or login has been settled. */
export function AccountSessionGate({ children }: { children: ReactNode }) {
  const [ready, setReady] = useState(false);

  useEffect(() => {
    let mounted = true;
    const finish = () => mounted && setReady(true);
    initializeAccountSession().then(finish, finish);
    return () => {
      mounted = false;
    };
  }, []);

  useEffect(() => {
    if (!ready) return;
    const frame = requestAnimationFrame(hideSplash);
    return () => cancelAnimationFrame(frame);
  }, [ready]);

  return ready ? children : null;
}

/** Asks for the icons' fonts before a screen needs them; nothing waits for them. */
export function WebHydrationGate({ children }: { children: ReactNode }) {
  useEffect(() => {
    Font.loadAsync({ ...Ionicons.font, ...MaterialCommunityIcons.font }).catch(warn('图标字体加载失败'));
  }, []);
  return children;
}

const styles = StyleSheet.create({
  holding: { flex: 1, backgroundColor: '#05040C' },
});
