import type { Load } from '@/core/loading/loader';

export const runningStep = (load: Load<unknown>) =>
  load.is === 'loading' ? load.step : load.is === 'ready' ? load.running : undefined;

export const lastFailure = (load: Load<unknown>) =>
  load.is === 'failed' ? load : load.is === 'ready' ? load.failed : undefined;

/** For a list: what a refresh brings on top is seen, instead of the row that stood there before. */
export const NEWEST_FIRST = { disabled: true };
