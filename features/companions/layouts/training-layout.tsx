/*
 * Holds two screens in a stack of their own. Both take the dark header and the gesture from
 * screenOptions and add only a title.
 */
import { Stack } from 'expo-router';

import { StatusBar } from '@/ui/page/status-bar';

import { DARK_HEADER } from './stack-headers';

export function TrainingLayout() {
  return (
    <>
      <StatusBar style="light" />
      <Stack screenOptions={{ ...DARK_HEADER, gestureEnabled: true }}>
        <Stack.Screen name="index" options={{ title: '电竞师' }} />
        <Stack.Screen name="search" options={{ title: '搜索' }} />
      </Stack>
    </>
  );
}
