import { useIsFocused } from 'expo-router';
import { Activity, type ReactNode } from 'react';

/**
 * A browser takes all size from a covered screen. A list would then mount every row and forget its
 * place, so it is put to sleep instead.
 */
export function WhileSeen({ children }: { children: ReactNode }) {
  return <Activity mode={useIsFocused() ? 'visible' : 'hidden'}>{children}</Activity>;
}
