import { Stack } from 'expo-router';

import { renderAppStackHeader } from '@/ui/page/stack-header';

const OPTIONS = {
  header: renderAppStackHeader,
  headerTintColor: '#FFFFFF',
  contentStyle: { backgroundColor: '#050A18' },
};

export const GameCertificationLayout = () => (
  <Stack screenOptions={OPTIONS}>
    <Stack.Screen name="index" options={{ title: '选择擅长游戏' }} />
    <Stack.Screen name="apply" options={{ title: '完善资料' }} />
  </Stack>
);
