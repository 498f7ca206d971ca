import type { ReactNode } from 'react';

/** On a phone a covered screen keeps its size and its place by itself. */
export const WhileSeen = ({ children }: { children: ReactNode }) => children;
