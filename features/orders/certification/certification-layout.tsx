import { Stack } from 'expo-router';

import { DARK_PAGE } from '@/features/companions/stack-headers';

export const GameCertificationLayout = () => (
  <Stack screenOptions={{ ...DARK_PAGE, headerTintColor: '#FFFFFF' }}>
    <Stack.Screen name="index" options={{ title: '选择擅长游戏' }} />
    <Stack.Screen name="apply" options={{ title: '完善资料' }} />
  </Stack>
);
