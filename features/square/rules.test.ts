import { readDetail } from './records';
import { getSquareDetailLockType, normalizeExternalUrl } from './rules';

test.each([
  [{ quan_buy: '0', price: 5, is_buy: 0 }, 'circle'],
  [{ quan_buy: null }, 'circle'],
  [{ quan_buy: '' }, 'circle'],
  [{ price: '5', is_buy: '0' }, 'post'],
  [{ quan_buy: 1, price: 5 }, ''],
  [{ price: '0', is_buy: 0 }, ''],
  [{ price: 5, price_is: 0, is_buy: 0 }, 'post'],
])('the lock of %j is %p', (post, lock) => expect(getSquareDetailLockType(readDetail(post))).toBe(lock));

test.each([
  [' example.com/a ', 'http://example.com/a'],
  ['HTTPS://example.com', 'HTTPS://example.com'],
  ['example.com:8080', ''],
  ['javascript:alert(1)', ''],
  ['  ', ''],
])('the link %p opens as %p', (link, url) => expect(normalizeExternalUrl(link)).toBe(url));
