import { host } from '@/core/api/environment';

import { formatBossQueueWaitTime, formatGiftBalance, formatReceivedGiftValue, resolveAssetUrl } from './rules';

const waited = (seconds: unknown) => formatBossQueueWaitTime(10_000 - Number(seconds), 10_000);

test.each<[(value: unknown) => string, unknown, string]>([
  [resolveAssetUrl, ' //cdn.test/a.png', 'https://cdn.test/a.png'],
  [resolveAssetUrl, 'HTTP://cdn.test/a.png', 'HTTP://cdn.test/a.png'],
  [resolveAssetUrl, 'a.png', `${host}/a.png`],
  [resolveAssetUrl, null, ''],
  [formatGiftBalance, '12.50', '12.5'],
  [formatGiftBalance, 0, '0'],
  [formatGiftBalance, ' ', ''],
  [formatReceivedGiftValue, -3, '0'],
  [formatReceivedGiftValue, 2.36, '2.4'],
  [formatReceivedGiftValue, 9999.96, '10000'],
  [formatReceivedGiftValue, 10_000, '1万'],
  [formatReceivedGiftValue, '25000', '2.5万'],
  [waited, -5, '小于1分钟'],
  [waited, 3599, '59分钟'],
  [waited, 3600, '1小时'],
  [waited, 3660, '1小时1分钟'],
])('%p of %p is %p', (format, value, text) => {
  expect(format(value)).toBe(text);
});
