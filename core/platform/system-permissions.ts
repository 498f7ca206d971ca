import { Linking, PermissionsAndroid, Platform } from 'react-native';

import type { AndroidPermissionType, SystemPermission } from './permission-types';
import { loadImagePickerModule } from './picker-module';

const { POST_NOTIFICATIONS } = PermissionsAndroid.PERMISSIONS;

/** Before Android 13 every app may notify, and the system knows no such permission. */
const mayAlwaysNotify = () => Number(Platform.Version) < 33;

/** The services load when the first feature asks, not with the app. */
export const systemPermissions: Record<AndroidPermissionType, SystemPermission> = {
  camera: {
    read: async () => (await loadImagePickerModule()).getCameraPermissionsAsync(),
    request: async () => (await loadImagePickerModule()).requestCameraPermissionsAsync(),
  },
  microphone: {
    read: async () => (await import('expo-audio')).getRecordingPermissionsAsync(),
    request: async () => (await import('expo-audio')).requestRecordingPermissionsAsync(),
  },
  'media-library-write': {
    read: async () => (await import('expo-media-library/legacy')).getPermissionsAsync(true),
    request: async () => (await import('expo-media-library/legacy')).requestPermissionsAsync(true),
  },
  notification: {
    read: async () => {
      const granted = mayAlwaysNotify() || (await PermissionsAndroid.check(POST_NOTIFICATIONS));
      return { granted };
    },
    request: async () => {
      if (mayAlwaysNotify()) return { granted: true };
      const status = await PermissionsAndroid.request(POST_NOTIFICATIONS);
      return { status, canAskAgain: status !== PermissionsAndroid.RESULTS.NEVER_ASK_AGAIN };
    },
  },
};

export const openAppPermissionSettings = (): Promise<void> => Linking.openSettings();
