import { singleFlight } from '@/core/async';
import { randomUuid } from '@/core/platform/random-uuid';
import { getPlatformStorageItem, setPlatformStorageItem } from '@/core/platform/storage';

const DEVICE_ID_KEY = 'talvo_device_id';

export const getDeviceId = async () => (await getPlatformStorageItem(DEVICE_ID_KEY)) ?? '';

async function initializeDeviceId(): Promise<string> {
  const stored = await getDeviceId();
  if (stored) return stored;
  const created = randomUuid();
  await setPlatformStorageItem(DEVICE_ID_KEY, created);
  return created;
}

/** One id for the life of the install. */
export const getOrCreateDeviceId = singleFlight(initializeDeviceId, { keep: true });
