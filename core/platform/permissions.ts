import type { AndroidPermissionType, PermissionAnswer, SystemPermission } from './permission-types';
import { systemPermissions } from './system-permissions';

export type SystemPermissionStatus = { granted: boolean; canAskAgain: boolean };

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
