import { useIsFocused } from 'expo-router';
import { StatusBar as ExpoStatusBar } from 'expo-status-bar';
import type { ComponentType } from 'react';

/** The colour of the icons: dark ones for a pale page. */
type StatusBarProps = { style: 'light' | 'dark' };

const SystemBar: ComponentType<StatusBarProps> = ExpoStatusBar;

/** Holds where no screen says otherwise. The bar mounted last wins, so this one stands before all screens. */
export const DefaultStatusBar = SystemBar;

/** A screen's own bar. A covered screen stays mounted, so it counts only while the screen has focus. */
export function StatusBar({ style }: StatusBarProps) {
  return useIsFocused() ? <SystemBar style={style} /> : null;
}
