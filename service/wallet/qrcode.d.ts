/** The package brings no types; this is all that the service uses of it. */
declare module 'qrcode' {
  export function toBuffer(text: string, options: { scale: number; margin: number }): Promise<Buffer<ArrayBuffer>>;
}
