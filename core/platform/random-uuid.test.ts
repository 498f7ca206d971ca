import * as ExpoCrypto from 'expo-crypto';

import { randomUuid } from './random-uuid';

const realCrypto = globalThis.crypto;
const withoutIds = { getRandomValues: (bytes: Uint8Array<ArrayBuffer>) => realCrypto.getRandomValues(bytes) };

afterEach(() => {
  jest.restoreAllMocks();
  Object.defineProperty(globalThis, 'crypto', { value: realCrypto, configurable: true });
});

const version4 = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;

it.each([
  ['the system', realCrypto],
  ['random bytes, as on a plain-http page', withoutIds],
  ['ordinary random numbers', undefined],
])('makes a version 4 id from %s when nothing better answers', (_, value) => {
  jest.spyOn(ExpoCrypto, 'randomUUID').mockImplementation(() => {
    throw new TypeError('randomUUID is not a function');
  });
  Object.defineProperty(globalThis, 'crypto', { value, configurable: true });

  const ids = [randomUuid(), randomUuid()];
  for (const id of ids) expect(id).toMatch(version4);
  expect(ids[0]).not.toBe(ids[1]);
});
