import { useRouter } from 'expo-router';
import { useEffect } from 'react';

/** An address that no screen has leads home. */
export function UnknownAddress() {
  const router = useRouter();
  useEffect(() => router.dismissTo('/(tabs)/home'), [router]);
  return null;
}
