const RATE = 8000;
/** A pentatonic scale: whatever comes after whatever, it sounds well. */
const notes = [262, 294, 330, 392, 440, 523];

/** The wave of a tune at one moment, between -1 and 1. */
export function tuneAt(seed: number, second: number) {
  const beat = Math.floor(second * 3);
  const note = notes[(seed + beat * (seed + 2)) % notes.length]!;
  const fading = Math.exp(-4 * (second * 3 - beat));
  return fading * Math.sin(2 * Math.PI * note * second);
}

/** A little tune of some seconds, 8 bits mono, for everything here that would be somebody's voice. */
export function tune(seed: number, seconds: number): Uint8Array<ArrayBuffer> {
  const length = RATE * seconds;
  const file = Buffer.alloc(44 + length);
  file.write('RIFF', 0);
  file.writeUInt32LE(36 + length, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(RATE, 24);
  file.writeUInt32LE(RATE, 28);
  file.writeUInt16LE(1, 32);
  file.writeUInt16LE(8, 34);
  file.write('data', 36);
  file.writeUInt32LE(length, 40);
  for (let index = 0; index < length; index += 1) file[44 + index] = 128 + Math.round(70 * tuneAt(seed, index / RATE));
  return new Uint8Array(file);
}

export const soundAddress = (seed: number, seconds: number) => `/sounds/${seed}-${seconds}.wav`;
