/** Before the camera looks for a QR code. A phone has its decoder on board. */
export async function prepareQrDecoder(): Promise<void> {}
