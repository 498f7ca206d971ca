// A packet is 40 ms of one voice: mono, Int16, little-endian. On its way down the speaker's uid (Uint32) comes first.
export const VOICE_RATE = 16_000;
export const PACKET_SAMPLES = 640;
export const FULL_SCALE = 32_767;

const UID_BYTES = 4;

/** Null for whatever is no packet. */
export function readPacket(data: unknown): { speaker: string; samples: Int16Array } | null {
  if (!(data instanceof ArrayBuffer) || data.byteLength <= UID_BYTES || data.byteLength % 2) return null;
  return { speaker: String(new DataView(data).getUint32(0, true)), samples: new Int16Array(data, UID_BYTES) };
}

/** Speech reaches about a fifth of the full scale, which makes it 100. */
export function volumeOf(samples: Int16Array): number {
  const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length;
  return Math.min(100, (500 * Math.sqrt(power)) / FULL_SCALE);
}
