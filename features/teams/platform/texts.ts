import { asNumber } from '@/core/api/readers';
import type { AdministrativeAddress } from '@/core/api/regions';
import type { MaterialIconName } from '@/ui/icon-names';

import type { PlatformTeam, PlatformTeamMember } from '../records';

export function formatTeamHeat({ activity_score, activity, hot_score }: PlatformTeam): string {
  const heat = asNumber(activity_score ?? activity ?? hot_score);
  if (heat <= 0) return '';
  if (heat < 10_000) return String(heat);
  // Rounded first: left to `toFixed`, 1.15 would become 1.1.
  return heat < 100_000 ? `${(Math.round(heat / 1000) / 10).toFixed(1)}万` : `${Math.round(heat / 10_000)}万`;
}

/** A city without districts is a whole region too. */
export const formatTeamRegion = ({ province_name, city_name, district_name }: AdministrativeAddress): string =>
  province_name && city_name ? [province_name, city_name, district_name].filter(Boolean).join(' / ') : '';

export type TeamReviewNotice = { title: string; description: string; color: string; icon: MaterialIconName };

export const PENDING_COLOR = '#C9820E';

export function formatTeamReview({ review_status, review_reason }: PlatformTeam): TeamReviewNotice {
  switch (review_status) {
    case 'approved':
      return {
        title: '审核已通过',
        description: '战队资料已公开，可以正常招募队员和使用频道。',
        color: '#15784A',
        icon: 'check-circle-outline',
      };
    case 'rejected':
      return {
        title: '资料需要修改后重新审核',
        description: review_reason || '请根据审核说明修改战队资料并重新提交。',
        color: '#C2492E',
        icon: 'alert-circle-outline',
      };
    default:
      return {
        title: '资料审核中',
        description: '审核通过后，战队才会公开并开放招募和频道。',
        color: PENDING_COLOR,
        icon: 'clock-outline',
      };
  }
}

export function readMemberStatus({ online_status, status_text, status }: PlatformTeamMember): string {
  const presence = online_status ?? status_text ?? status ?? '';
  if (['1', 'online'].includes(presence)) return '在线';
  if (['2', 'gaming', 'in_game'].includes(presence)) return '游戏中';
  return ['0', 'offline'].includes(presence) ? '离线' : presence;
}

export const formatTalvoNumber = ({ talvo_id }: { talvo_id: string }) => `Talvo号 ${talvo_id || '—'}`;
