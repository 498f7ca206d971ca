import type { IoniconName } from '@/ui/icon-names';

/** What the page shows. The companions are no view of this kind: their drawer lies over the dashboard. */
export type ShownView = 'dashboard' | 'profile' | 'prizes' | 'redeem' | 'activities' | 'income';
export type HubView = ShownView | 'players';

export const HUB_VIEWS: Record<ShownView, { title: string; icon?: IoniconName }> = {
  dashboard: { title: '网吧管理' },
  profile: { title: '编辑资料' },
  prizes: { title: '奖品管理', icon: 'gift' },
  redeem: { title: '核销奖品', icon: 'scan' },
  activities: { title: '网吧活动', icon: 'calendar' },
  income: { title: '订单营收', icon: 'wallet' },
};
