import type { StyleProp, ViewStyle } from 'react-native';

import { ossHost } from '@/core/api/environment';

import { UserBadge, type UserBadgeSize } from './user-badge';

export const USER_LEVEL_ICON_MAX_LEVEL = 80;
export const USER_LEVEL_ICON_PATH = '/static/level_icon';
const ASPECT_RATIO = 120 / 97;

/** The level in whatever form the service sent it; 0 for none. */
export function normalizeUserLevel(value: unknown): number {
  const level = Number(value);
  return Number.isFinite(level) && level >= 1 ? Math.floor(level) : 0;
}

export const getUserLevelIconNumber = (value: unknown) =>
  Math.min(normalizeUserLevel(value), USER_LEVEL_ICON_MAX_LEVEL);

export function getUserLevelIconUrl(level: unknown, fileHost: string): string {
  const number = getUserLevelIconNumber(level);
  const host = fileHost.trim().replace(/\/+$/, '');
  return number && host ? `${host}${USER_LEVEL_ICON_PATH}/${number}.png` : '';
}

type UserLevelIconProps = { level: unknown; size?: UserBadgeSize; style?: StyleProp<ViewStyle> };

export function UserLevelIcon({ level, size, style }: UserLevelIconProps) {
  const number = normalizeUserLevel(level);
  if (!number) return null;
  return (
    <UserBadge
      source={getUserLevelIconUrl(number, ossHost)}
      fallbackText={`LV${number}`}
      accessibilityLabel={`用户等级 ${number}`}
      size={size}
      aspectRatio={ASPECT_RATIO}
      style={style}
    />
  );
}
