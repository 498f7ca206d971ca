import type { Href } from 'expo-router';

import type { MeFeatureKind } from './feature-icon';

type Picture = { icon: number } | { featureIcon: MeFeatureKind };

/** A route for the signed-in, the gate of the expert certification, or a page that the service holds. */
type Target = { route: Href } | { action: 'expertVerification' } | { id: string; type: 'pages' };

export type MeServiceItem = { label: string } & Picture & Target;

export const ME_WALLET_SHORTCUTS: MeServiceItem[] = [
  { label: '充值', icon: require('@/assets/images/me/recharge.png'), route: '/home/recharge' },
  { label: '优惠券', featureIcon: 'coupon', route: '/me/coupons' },
  { label: '明细', icon: require('@/assets/images/me/bill.png'), route: '/home/diamond-detail' },
  { label: '订单', icon: require('@/assets/images/me/my-orders.png'), route: '/home/my-order' },
];

export const ME_SERVICE_ITEMS: MeServiceItem[] = [
  { label: '每日签到', featureIcon: 'checkin', route: '/me/checkin' },
  { label: '我的收入', icon: require('@/assets/images/me/earnings.png'), route: '/me/withdraw' },
  { label: '我的房间', icon: require('@/assets/images/me/my-room.png'), route: '/me/voice-room' },
  { label: '我的装扮', icon: require('@/assets/images/me/my-outfit.png'), route: '/me/outfit' },
  { label: '大神认证', icon: require('@/assets/images/me/expert-verification.png'), action: 'expertVerification' },
  { label: '关于我们', icon: require('@/assets/images/me/my-room.png'), id: '25', type: 'pages' },
  { label: '帮助中心', icon: require('@/assets/images/me/help-feedback.png'), id: '32', type: 'pages' },
  { label: '隐私政策', icon: require('@/assets/images/me/privacy-settings.png'), id: '31', type: 'pages' },
  { label: '联系我们', icon: require('@/assets/images/me/security-center.png'), id: '26', type: 'pages' },
];

const CUSTOMER_SERVICE_CHAT_ROUTE: Href = {
  pathname: '/messages/chat',
  params: { toid: '1', service: '1' },
};

export const ME_LINK_ROWS = [
  { label: '邀请奖励', icon: 'gift-outline', route: '/me/invite-rewards' },
  { label: '公会中心', icon: 'people-outline', route: '/home/guild-center' },
  { label: '建议与反馈', icon: 'chatbubble-ellipses-outline', route: '/me/feedback' },
  { label: '在线客服', icon: 'headset-outline', route: CUSTOMER_SERVICE_CHAT_ROUTE },
] as const;
