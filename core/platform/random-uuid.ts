import * as ExpoCrypto from 'expo-crypto';

function uuidOf(bytes: Uint8Array): string {
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

/** Only a browser has it; on a phone its sources throw and are passed over. */
declare const crypto: { randomUUID(): string; getRandomValues(bytes: Uint8Array): Uint8Array };

/** Best first. A browser page served over plain http has random bytes, but neither of the first two. */
const sources = [
  () => ExpoCrypto.randomUUID(),
  () => crypto.randomUUID(),
  () => uuidOf(crypto.getRandomValues(new Uint8Array(16))),
];

export function randomUuid(): string {
  for (const source of sources) {
    try {
      const id = source();
      if (id) return id;
    } catch {
      // The next source answers.
    }
  }
  return uuidOf(Uint8Array.from({ length: 16 }, () => Math.floor(Math.random() * 256)));
}
