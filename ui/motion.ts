import type { ViewProps } from 'react-native';

/** What one round looks like. */
export type Motion = {
  /** The milliseconds at which each of the values is reached, from 0 to the end of the round. */
  times: number[];
  transform: { [name in 'translateX' | 'scale' | 'scaleY' | 'rotate']?: (number | string)[] };
  opacity?: number[];
  /** From each value to the next. */
  easing?: 'linear' | 'out' | 'inOut';
  /** The milliseconds before the first round. */
  delay?: number;
};

export type LoopingProps = ViewProps & { motion: Motion; isRunning?: boolean };
