import { Stack } from 'expo-router';

export function MeLayout() {
  return (
    <Stack screenOptions={{ headerShown: false }}>
      <Stack.Screen name="index" options={{ title: '我' }} />
    </Stack>
  );
}
