import { Stack } from 'expo-router';

import { mineStackHeader } from '@/features/me/mine-header';

const OPTIONS = {
  headerTintColor: '#FFFFFF',
  contentStyle: { backgroundColor: '#050A18' },
};

export const GameCertificationLayout = () => (
  <Stack screenOptions={OPTIONS}>
    <Stack.Screen name="index" options={{ title: '选择擅长游戏', header: mineStackHeader('/me') }} />
    <Stack.Screen name="apply" options={{ title: '完善资料', header: mineStackHeader('/me/game-certification') }} />
  </Stack>
);
