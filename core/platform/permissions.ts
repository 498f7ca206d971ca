import { systemPermissions } from './system-permissions';

export const ANDROID_PERMISSION_TYPES = {
  CAMERA: 'camera',
  MICROPHONE: 'microphone',
  MEDIA_LIBRARY_WRITE: 'media-library-write',
  NOTIFICATION: 'notification',
} as const;

export type AndroidPermissionType = (typeof ANDROID_PERMISSION_TYPES)[keyof typeof ANDROID_PERMISSION_TYPES];

export type SystemPermissionStatus = { granted: boolean; canAskAgain: boolean };

/** What the platform services answer, each a little differently. */
export type PermissionAnswer = { granted?: boolean; status?: string; canAskAgain?: boolean };

export type SystemPermission = {
  read: () => Promise<PermissionAnswer>;
  request: () => Promise<PermissionAnswer>;
};

export const normalizePermissionResponse = (answer: PermissionAnswer): SystemPermissionStatus => ({
  granted: answer.granted === true || answer.status === 'granted',
  canAskAgain: answer.canAskAgain !== false,
});

function systemPermission(type: string): SystemPermission {
  const permission = (systemPermissions as Record<string, SystemPermission>)[type];
  if (!permission) throw new Error(`不支持的系统权限类型：${type}`);
  return permission;
}

export async function getSystemPermission(type: AndroidPermissionType): Promise<SystemPermissionStatus> {
  return normalizePermissionResponse(await systemPermission(type).read());
}

export async function requestSystemPermission(type: AndroidPermissionType): Promise<SystemPermissionStatus> {
  return normalizePermissionResponse(await systemPermission(type).request());
}
