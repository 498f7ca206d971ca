import type { ComponentType } from 'react';

/** The browser's own bars stay as they are. */
export const StatusBar: ComponentType<{ style: 'light' | 'dark' }> = () => null;
export const DefaultStatusBar = StatusBar;
