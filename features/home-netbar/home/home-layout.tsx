/*
 * Builds the stack around the home index, with headers hidden and the home background as default.
 */
import { Stack } from 'expo-router';

import { HOME_COLORS } from '@/ui/tokens';

export function homeLayout() {
  return (
    <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: HOME_COLORS.background } }}>
      <Stack.Screen name="index" options={{ title: '首页' }} />
    </Stack>
  );
}
