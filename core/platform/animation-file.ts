const BYTES_AT_ONCE = 0x2000;

/**
 * An address under which the page that plays animations can read the file. On a phone that page asks as origin
 * "null", which a file host without CORS headers refuses: so the app fetches the file and hands it over whole.
 */
export async function readableAnimationAddress(address: string, signal: AbortSignal): Promise<string> {
  const response = await fetch(address, { signal });
  if (!response.ok) throw new Error(`The animation's host answered ${response.status}`);
  const bytes = new Uint8Array(await response.arrayBuffer());
  let binary = '';
  for (let start = 0; start < bytes.length; start += BYTES_AT_ONCE) {
    binary += String.fromCharCode(...bytes.subarray(start, start + BYTES_AT_ONCE));
  }
  return `data:application/octet-stream;base64,${btoa(binary)}`;
}
