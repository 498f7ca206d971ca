import { Platform } from 'react-native';

import type { AndroidPermissionType } from '@/core/platform/permission-types';
import { type SystemPermissionStatus, getSystemPermission, requestSystemPermission } from '@/core/platform/permissions';
import { openAppPermissionSettings } from '@/core/platform/system-permissions';
import { createStore } from '@/core/store';

import {
  type AndroidPermissionScene,
  type AndroidPermissionSceneConfig,
  getAndroidPermissionScene,
} from './permission-scenes';

export const ANDROID_PERMISSION_ACTIONS = {
  GRANTED: 'granted',
  REQUEST_DIRECT: 'request-direct',
  EXPLAIN: 'explain',
  SETTINGS: 'settings',
} as const;

type PermissionMode = 'explain' | 'settings';

export type PermissionDialog = {
  /** False while the dialog fades out with its texts. */
  visible: boolean;
  /** The system is asking. */
  isLoading: boolean;
  mode: PermissionMode;
  sceneConfig: AndroidPermissionSceneConfig;
};

export function getAndroidPermissionAction({
  platform,
  permission,
}: {
  platform?: string;
  permission?: Partial<SystemPermissionStatus>;
}) {
  if (permission?.granted) return ANDROID_PERMISSION_ACTIONS.GRANTED;
  if (platform !== 'android') return ANDROID_PERMISSION_ACTIONS.REQUEST_DIRECT;
  if (permission?.canAskAgain === false) return ANDROID_PERMISSION_ACTIONS.SETTINGS;
  return ANDROID_PERMISSION_ACTIONS.EXPLAIN;
}

/** The one permission dialog with the one request that waits for it. */
export function createPermissionPrompts() {
  const dialog = createStore<PermissionDialog | null>(null);
  let pending: { permissionType: AndroidPermissionType; result: Promise<boolean> } | null = null;
  let answer: (granted: boolean) => void = () => {};
  /**
   * Only the system's question tells whether it still asks: their settings were opened, or the question was closed
   * without an answer, which looks like a refusal for good.
   */
  const inDoubt = new Set<AndroidPermissionType>();

  function open(sceneConfig: AndroidPermissionSceneConfig, mode: PermissionMode): Promise<boolean> {
    const result = new Promise<boolean>((resolve) => {
      answer = resolve;
    });
    pending = { permissionType: sceneConfig.permissionType, result };
    dialog.set({ visible: true, isLoading: false, mode, sceneConfig });
    return result;
  }

  function finish(granted: boolean) {
    const shown = dialog.get();
    pending = null;
    if (shown) dialog.set({ ...shown, visible: false, isLoading: false });
    answer(granted);
  }

  /** Tells whether the feature may go on now; every refusal, and a dialog already busy, is a no. */
  async function requestAppPermission(scene: AndroidPermissionScene): Promise<boolean> {
    const sceneConfig = getAndroidPermissionScene(scene);
    const { permissionType } = sceneConfig;
    const permission = await getSystemPermission(permissionType);
    if (inDoubt.has(permissionType)) permission.canAskAgain = true;
    const action = getAndroidPermissionAction({ platform: Platform.OS, permission });
    if (action === 'granted') return true;
    if (action === 'request-direct') return (await requestSystemPermission(permissionType)).granted;
    if (!pending) return open(sceneConfig, action);
    return pending.permissionType === permissionType && pending.result;
  }

  async function accept() {
    const shown = dialog.get();
    if (!shown?.visible || shown.isLoading) return;
    dialog.set({ ...shown, isLoading: true });
    const { permissionType } = shown.sceneConfig;
    if (shown.mode === 'settings') {
      // What is granted there counts from the next request on.
      inDoubt.add(permissionType);
      await openAppPermissionSettings().catch(() => undefined);
      return finish(false);
    }
    const wasInDoubt = inDoubt.delete(permissionType);
    const refused = { granted: false, canAskAgain: true };
    const permission = await requestSystemPermission(permissionType).catch(() => refused);
    if (permission.granted || permission.canAskAgain) return finish(permission.granted);
    if (!wasInDoubt) inDoubt.add(permissionType);
    dialog.set({ ...shown, mode: 'settings' });
  }

  return {
    dialog,
    requestAppPermission,
    accept,
    decline: () => {
      if (!dialog.get()?.isLoading) finish(false);
    },
    end: () => finish(false),
  };
}
