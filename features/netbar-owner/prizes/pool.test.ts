import { prizeImageSource } from '@/features/home-netbar/lottery-rules';

import { fitsThanksLimit, isSentDraft, prizeImageForDraft } from './pool';

test.each([
  [10_000, 5000, true],
  [10_001, 5000, false],
  [5000, 5000, true],
  [4999, 5000, false],
  [10_000, null, false],
])('chances of %d under the limit %s may be submitted: %s', (probability_bp, limit, fits) => {
  const prize = { id: 1, name: '', image: '', content: '', conditions: '', stock: 0, probability_bp };
  expect(fitsThanksLimit({ id: 2, status: 'draft', reject_reason: '', prizes: [prize] }, limit)).toBe(fits);
});

test.each([
  ['a draft of it', {}, {}, true],
  ['a version that was sent in since', { status: 'pending' }, {}, false],
  ['a draft with another text', {}, { content: '两杯' }, false],
  ['a draft with another stock', {}, { stock: 6 }, false],
])('a new prize is found again in %s', (_, version, prize, isFound) => {
  const sent = { id: 0, name: '咖啡', image: '/a.png', content: '一杯', conditions: '', probability_bp: 100 };
  const held = { ...sent, id: 10_001, image: prizeImageSource('/a.png'), stock: 5, ...prize };
  const found = { id: 6, status: 'draft', reject_reason: '', prizes: [held], ...version };
  expect(isSentDraft(found, [{ ...sent, initial_stock: 5 }])).toBe(isFound);
});

test.each([
  ['http://a.test', 'http://a.test/uploads/1.png', '/uploads/1.png'],
  ['http://a.test', 'http://a.test.example/1.png', 'http://a.test.example/1.png'],
  ['https://a.test', 'https://a.test/1.png', 'https://a.test/1.png'],
])('with the service at %s, %s is drafted as %s', (host, image, drafted) => {
  expect(prizeImageForDraft(image, host)).toBe(drafted);
});
