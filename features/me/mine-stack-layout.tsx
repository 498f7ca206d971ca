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

/** Every page under /me, those of other areas too. All but two draw their own header. */
export function MineStackLayout() {
  return (
    <Stack screenOptions={{ headerShown: false }}>
      <Stack.Screen name="withdraw" options={{ ...STACK_HEADER, title: '我的收入' }} />
      <Stack.Screen name="settings" options={{ ...STACK_HEADER, title: '设置' }} />
    </Stack>
  );
}
