/** Whether the page runs inside WeChat, whose browser alone has the page script and the web sign-in. */
export const isWechatH5Browser = (userAgent: string): boolean => /micromessenger/i.test(userAgent);

export const isIosWechatH5Browser = (userAgent: string): boolean =>
  isWechatH5Browser(userAgent) && /iphone|ipad|ipod/i.test(userAgent);

/** WeChat takes nothing but web addresses, and those in full. */
export function parseWebAddress(address: string): URL | null {
  try {
    const url = new URL(address);
    return url.protocol === 'https:' || url.protocol === 'http:' ? url : null;
  } catch {
    return null;
  }
}
