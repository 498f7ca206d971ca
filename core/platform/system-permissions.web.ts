import type { AndroidPermissionType, SystemPermission } from './permission-types';

const always = (granted: boolean): SystemPermission => ({
  read: async () => ({ granted }),
  request: async () => ({ granted }),
});

export const systemPermissions: Record<AndroidPermissionType, SystemPermission> = {
  // Pictures are taken through a file field, which needs no permission.
  camera: always(true),
  microphone: {
    // Some browsers can't tell without asking, so only the request asks.
    read: async () => ({ granted: false }),
    request: async () => (await import('expo-audio')).requestRecordingPermissionsAsync(),
  },
  // A page can hand the user a download, but has no album to write to.
  'media-library-write': always(false),
  notification: {
    read: async () => ({ granted: globalThis.Notification?.permission === 'granted' }),
    request: async () => ({ status: await globalThis.Notification?.requestPermission() }),
  },
};

/** A page can't open the browser's settings. */
export const openAppPermissionSettings = async (): Promise<void> => {};
