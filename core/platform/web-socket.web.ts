const base64Url = (text: string) => btoa(text).replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');

/** A browser sends no headers with a socket, so the token travels as a sub-protocol. */
export const openSocket = (url: string, token: string): WebSocket => new WebSocket(url, ['bearer', base64Url(token)]);

/** Runs once the page has heard all that has come by now. A hidden page, too, does this at once, unlike a timer. */
export function afterArrivals(work: () => void): void {
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = () => {
    port1.close();
    work();
  };
  port2.postMessage(null);
}
