export const ANDROID_PERMISSION_TYPES = {
  CAMERA: 'camera',
  MICROPHONE: 'microphone',
  MEDIA_LIBRARY_WRITE: 'media-library-write',
  NOTIFICATION: 'notification',
} as const;

export type AndroidPermissionType = (typeof ANDROID_PERMISSION_TYPES)[keyof typeof ANDROID_PERMISSION_TYPES];

/** What the platform services answer, each a little differently. */
export type PermissionAnswer = { granted?: boolean; status?: string; canAskAgain?: boolean };

export type SystemPermission = {
  read: () => Promise<PermissionAnswer>;
  request: () => Promise<PermissionAnswer>;
};
