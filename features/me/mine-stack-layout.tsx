import { Stack } from 'expo-router';

import type { AppStackOptions } from '@/ui/page/stack-header';

import { mineStackHeader } from './mine-header';

const STACK_HEADER: AppStackOptions = {
  headerShown: true,
  header: mineStackHeader('/me'),
  headerStyle: { backgroundColor: '#050A18' },
  headerTintColor: '#FFFFFF',
  headerTitleStyle: { color: '#FFFFFF', fontWeight: '900' },
};

const screens: Record<string, AppStackOptions> = {
  checkin: { title: '每日签到' },
  lottery: { title: '签到抽奖' },
  coupons: { title: '我的优惠券' },
  netbar: { title: '我的网吧' },
  follows: { title: '列表' },
  edit: { title: '资料修改' },
  'voice-room': { title: '我的房间' },
  outfit: { title: '我的装扮' },
  feedback: { title: '建议与反馈' },
  'invite-rewards': { title: '邀请奖励' },
  'invite-recharge-rewards': { title: 'Talvo币明细' },
  'experience-log': { title: '等级明细' },
  'level-rules': { title: '等级规则' },
  withdraw: { title: '我的收入', ...STACK_HEADER },
  settings: { title: '设置', ...STACK_HEADER },
  blacklist: { title: '黑名单' },
  verification: { title: '申请认证' },
  'game-certification': { title: '大神认证' },
};

/** Every page under /me, those of other areas too. All but two draw their own header. */
export function MineStackLayout() {
  return (
    <Stack screenOptions={{ headerShown: false }}>
      {Object.entries(screens).map(([name, options]) => (
        <Stack.Screen key={name} name={name} options={options} />
      ))}
    </Stack>
  );
}
