const base64Url = (text: string) => btoa(text).replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');

/** A browser sends no headers with a socket, so the token travels as a sub-protocol. */
export const openSocket = (url: string, token: string): WebSocket => new WebSocket(url, ['bearer', base64Url(token)]);
