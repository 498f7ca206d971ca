import Ionicons from '@expo/vector-icons/Ionicons';
import { nativeApplicationVersion } from 'expo-application';
import Constants from 'expo-constants';
import type { Href } from 'expo-router';
import { type ReactNode, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAction } from '@/core/use-action';
import {
  getAppUpdateManualCheckSnapshot,
  requestAppUpdateManualCheck,
  subscribeAppUpdateManualCheck,
} from '@/shell/update/app-update-manual-check';
import type { IoniconName } from '@/ui/icon-names';
import { Home } from '@/ui/kits';
import { showAppToast } from '@/ui/overlay/toast';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { ME_LINK_ROWS } from './entries';
import { PLATE_COLOR, tabStyles } from './look';

/** A browser has no installed package to ask. */
const VERSION = nativeApplicationVersion ?? Constants.expoConfig?.version ?? '';

export function LinkRows({ onOpen }: { onOpen: (href: Href) => void }) {
  return (
    <View style={[tabStyles.card, styles.card]}>
      {ME_LINK_ROWS.map(({ label, icon, route }) => (
        <Row key={label} icon={icon} label={label} accessibilityLabel={`打开${label}`} onPress={() => onOpen(route)} />
      ))}
      <AboutRow />
    </View>
  );
}

async function checkForUpdateManually() {
  try {
    const { hasUpdate } = await requestAppUpdateManualCheck();
    // An update that was found is offered by the shell.
    if (!hasUpdate) showAppToast({ type: 'success', message: '当前已是最新版本' });
  } catch {
    showAppToast({ type: 'error', message: '版本检查失败，请稍后重试' });
  }
}

function AboutRow() {
  const { isChecking } = useSyncExternalStore(subscribeAppUpdateManualCheck, getAppUpdateManualCheckSnapshot);
  const [, run] = useAction();
  return (
    <Row
      icon="information-circle-outline"
      label="关于Talvo"
      accessibilityLabel="检查应用更新"
      isBusy={isChecking}
      onPress={() => void run('check', checkForUpdateManually)}
    >
      <Text style={styles.note}>{isChecking ? '正在检查' : `版本: ${VERSION}`}</Text>
    </Row>
  );
}

type RowProps = {
  icon: IoniconName;
  label: string;
  accessibilityLabel: string;
  isBusy?: boolean;
  onPress: () => void;
  /** Before the chevron. */
  children?: ReactNode;
};

function Row({ icon, label, isBusy = false, children, ...button }: RowProps) {
  return (
    <Press {...button} aria-busy={isBusy} disabled={isBusy} style={styles.row}>
      <View style={styles.plate}>
        <Ionicons name={icon} size={20} color={HOME_COLORS.primary} />
      </View>
      <Text style={styles.label}>{label}</Text>
      {children}
      {isBusy ? <Home.Wait /> : <Ionicons name="chevron-forward" size={18} color={HOME_COLORS.secondary} />}
    </Press>
  );
}

const styles = StyleSheet.create({
  card: { paddingVertical: 5 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 14, paddingVertical: 9 },
  plate: { padding: 8, borderRadius: 12, backgroundColor: PLATE_COLOR },
  label: { ...TEXT.label, flex: 1, color: HOME_COLORS.text, fontWeight: '700' },
  note: { ...TEXT.small, color: HOME_COLORS.secondary },
});
