import { fitsThanksLimit, prizeImageForDraft } from './pool';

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
  ['http://a.test', 'http://a.test/uploads/1.png', '/uploads/1.png'],
  ['http://a.test', 'http://a.test.example/1.png', 'http://a.test.example/1.png'],
  ['https://a.test', 'https://a.test/1.png', 'https://a.test/1.png'],
])('with the service at %s, %s is drafted as %s', (host, image, drafted) => {
  expect(prizeImageForDraft(image, host)).toBe(drafted);
});
