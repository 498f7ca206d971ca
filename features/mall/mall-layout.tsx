import { Stack } from 'expo-router';

/** Every page of the mall draws its own header. */
export function MallLayout() {
  return <Stack screenOptions={{ headerShown: false, gestureEnabled: true }} />;
}
