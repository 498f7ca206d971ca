/*
 * Turns a user's raw fields into badge texts, staff first and then VIP; a vip_lv that reads as 0
 * leaves VIP without a number.
 */
import { type Fields, asNumber } from '@/core/api/readers';

export const isPlatformStaff = (role: unknown) => role === 'super_admin' || role === 'supervisor';

export function getUserBadges({ chaoguan, platform_role, vip, vip_lv }: Fields): string[] {
  const badges = [];
  if (asNumber(chaoguan) === 1 || isPlatformStaff(platform_role)) badges.push('巡管');
  if (asNumber(vip) === 1) badges.push(`VIP${asNumber(vip_lv) || ''}`);
  return badges;
}
