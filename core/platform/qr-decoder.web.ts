import decoderAddress from 'zxing-wasm/reader/zxing_reader.wasm';

import { singleFlight } from '@/core/async';

/**
 * Where a browser has no decoder of its own, the camera would fetch one from a public host and run it.
 * It finds the one that comes with this build already in place.
 */
export const prepareQrDecoder = singleFlight(
  async (): Promise<void> => {
    if ('BarcodeDetector' in globalThis) return;
    const { prepareZXingModule } = await import('barcode-detector/ponyfill');
    await prepareZXingModule({ overrides: { locateFile: () => decoderAddress }, fireImmediately: true });
  },
  { keep: true },
);
