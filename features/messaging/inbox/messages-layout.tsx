import { Stack } from 'expo-router';

export function MessagesLayout() {
  return (
    <Stack screenOptions={{ headerShown: false }}>
      <Stack.Screen name="index" options={{ title: '消息' }} />
    </Stack>
  );
}
