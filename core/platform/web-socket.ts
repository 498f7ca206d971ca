type PhoneWebSocket = new (url: string, protocols: null, options: { headers: Record<string, string> }) => WebSocket;

/** A socket that proves itself with the session token, which never stands in the address. */
export const openSocket = (url: string, token: string): WebSocket =>
  new (WebSocket as unknown as PhoneWebSocket)(url, null, { headers: { Authorization: `Bearer ${token}` } });

/** At once, message by message: in the background a phone's timers sleep, but its messages still come. */
export const afterArrivals = (work: () => void): void => work();
