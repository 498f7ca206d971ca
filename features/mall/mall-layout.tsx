import { Stack } from 'expo-router';
import { useEffect } from 'react';

import { tellOfUnheardOrder } from './checkout/unheard-order';

/** Every page of the mall draws its own header. */
export function MallLayout() {
  useEffect(() => void tellOfUnheardOrder(), []);
  return <Stack screenOptions={{ headerShown: false, gestureEnabled: true }} />;
}
