/*
 * Checks which values count as a path inside the app, and what the functions built on that
 * decision return. The first two tables send each value through normalizing, the route after login
 * and the login route, so the three have to agree. The last table builds paths from route objects.
 */
import {
  buildLoginReturnUrl,
  buildLoginRoute,
  normalizeLoginReturnUrl,
  resolveLoginSuccessRoute,
} from './login-return';

it.each([
  ['/me/settings', '/me/settings'],
  ['/(tabs)/home', '/(tabs)/home'],
  [' /events?id=1#top ', '/events?id=1#top'],
  ['/events/../me', '/me'],
  [['/events', '/me'], '/events'],
])('returns to %p inside the app', (value, path) => {
  expect(normalizeLoginReturnUrl(value)).toBe(path);
  expect(resolveLoginSuccessRoute(value)).toBe(path);
  expect(buildLoginRoute(value)).toEqual({ pathname: '/login', params: { returnUrl: path } });
});

// An unusable value becomes "", which sends the user home after login and leaves the login route
// without params.
it.each([
  ['https://evil.example/'],
  ['//evil.example/'],
  ['/\\evil.example/'],
  ['/\t/evil.example/'],
  ['/.//evil.example/'],
  ['/%2Fevil.example/'],
  ['/%5Cevil.example/'],
  ['/me/..//evil.example'],
  ['/%E0%A4%A'],
  ['events'],
  ['/login?returnUrl=/me'],
  ['/%6Cogin/test-account'],
  [5],
  [undefined],
])('takes %p for no return path', (value) => {
  expect(normalizeLoginReturnUrl(value)).toBe('');
  expect(resolveLoginSuccessRoute(value)).toBe('/(tabs)/home');
  expect(buildLoginRoute(value)).toBe('/login');
});

// `no: null` adds nothing to the query, the nested `tag` list is flattened to two entries, and
// `venueNo` fills its bracket and so leaves the query.
it.each([
  [{ pathname: '/me', params: { id: 5, no: null, tag: ['a b', ['c'], null] } }, '/me?id=5&tag=a+b&tag=c'],
  [{ pathname: '/netbar/[venueNo]', params: { venueNo: 'A1007', from: 'map' } }, '/netbar/A1007?from=map'],
  [{ pathname: '/mall/[id]', params: { id: '../me?x' } }, '/mall/..%2Fme%3Fx'],
  [{ pathname: '//evil.example', params: { id: 5 } }, ''],
  ['/events', '/events'],
])('builds the return path of %j', (target, path) => {
  expect(buildLoginReturnUrl(target)).toBe(path);
});
