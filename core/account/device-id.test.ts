import * as storage from '@/core/platform/storage';

import { getOrCreateDeviceId } from './device-id';

jest.mock('@/core/platform/storage');

it('creates one id for callers that come together, and tries again after a failed write', async () => {
  const read = jest.mocked(storage.getPlatformStorageItem).mockResolvedValue(null);
  const write = jest.mocked(storage.setPlatformStorageItem).mockRejectedValueOnce(new Error('store locked'));
  await expect(getOrCreateDeviceId()).rejects.toThrow('store locked');

  const [first, second] = await Promise.all([getOrCreateDeviceId(), getOrCreateDeviceId()]);
  expect(first).toHaveLength(36);
  expect(second).toBe(first);
  expect(write).toHaveBeenLastCalledWith('talvo_device_id', first);

  read.mockRejectedValue(new Error('not asked again'));
  expect(await getOrCreateDeviceId()).toBe(first);
  expect(write).toHaveBeenCalledTimes(2);
});
