import { singleFlight } from '@/core/async';
import { createStore } from '@/core/store';

type ManualCheck = () => Promise<{ hasUpdate: boolean }>;

const snapshot = createStore({ isChecking: false });
let handler: ManualCheck | null = null;

export const getAppUpdateManualCheckSnapshot = snapshot.get;
export const subscribeAppUpdateManualCheck = snapshot.subscribe;

/** The one who owns the update dialog answers; the latest to register counts. */
export function subscribeAppUpdateManualCheckRequest(check: ManualCheck): () => void {
  handler = check;
  return () => {
    if (handler === check) handler = null;
  };
}

/** Lets a screen ask for a check; an update that is found shows by itself. */
export const requestAppUpdateManualCheck = singleFlight(async () => {
  if (!handler) throw new Error('版本检查服务未初始化');
  snapshot.set({ isChecking: true });
  try {
    return await handler();
  } finally {
    snapshot.set({ isChecking: false });
  }
});
