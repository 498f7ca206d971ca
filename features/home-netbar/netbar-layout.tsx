import { Stack } from 'expo-router';

import { HOME_COLORS } from '@/ui/tokens';

const contentStyle = { backgroundColor: HOME_COLORS.background };

/** Every screen draws its own way back. */
export function NetbarLayout() {
  return <Stack screenOptions={{ headerShown: false, gestureEnabled: true, contentStyle }} />;
}
