/**
 * Everything a build can be told from outside. The bundler writes these values into the code, so
 * each one must be read by its full name.
 */
export const settings = {
  siteEnv: process.env.EXPO_PUBLIC_SITE_ENV ?? '',
  prodApiOrigin: process.env.EXPO_PUBLIC_PROD_API_ORIGIN ?? '',
  devApiOrigin: process.env.EXPO_PUBLIC_DEV_API_ORIGIN ?? '',
  fileOrigin: process.env.EXPO_PUBLIC_FILE_ORIGIN ?? '',
  wechatAppId: process.env.EXPO_PUBLIC_WECHAT_APP_ID ?? '',
  wechatUniversalLink: process.env.EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK ?? '',
  /** Where a page inside WeChat asks the user to sign in, and the script that such a page may use. */
  wechatAuthorizeAddress:
    process.env.EXPO_PUBLIC_WECHAT_AUTHORIZE_ADDRESS ?? 'https://open.weixin.qq.com/connect/oauth2/authorize',
  wechatPageScript: process.env.EXPO_PUBLIC_WECHAT_PAGE_SCRIPT ?? 'https://res.wx.qq.com/open/js/jweixin-1.6.0.js',
  /** The one host that app packages are taken from; the file host when empty. */
  updateHost: process.env.EXPO_PUBLIC_UPDATE_HOST ?? '',
  /** The one host that an update may lead to on iOS. */
  appStoreHost: process.env.EXPO_PUBLIC_APP_STORE_HOST ?? 'apps.apple.com',
  /** Companions whose workspace shows no income: account ids with commas between them. */
  incomeHiddenAccountIds: process.env.EXPO_PUBLIC_PEIPEI_CENTER_INCOME_HIDDEN_ACCOUNT_IDS ?? '',
};

export const SITE_ENV_NAMES = ['prod', 'dev'] as const;

const ownNetwork =
  /^(localhost|.+\.local|127\.\d+\.\d+\.\d+|10\.\d+\.\d+\.\d+|192\.168\.\d+\.\d+|172\.(1[6-9]|2\d|3[01])\.\d+\.\d+|\[::1\])$/;

/** The origin of an address that may be spoken to: https, or plain http within the own network. */
export function checkOrigin(name: string, value: string): string {
  let url: URL;
  try {
    url = new URL(value);
  } catch {
    throw new Error(`${name}: "${value}" is no address. Write it like https://api.example.com`);
  }
  const plain = url.protocol === 'http:' && ownNetwork.test(url.hostname);
  if (url.protocol !== 'https:' && !plain) {
    throw new Error(`${name}: "${value}" must begin with https:// (http:// is for this machine and its network only).`);
  }
  return url.origin;
}

/** It is compared with the host name of an address, which has no scheme, no port and no capitals. */
function checkHost(name: string, value: string): void {
  if (!/^[a-z\d-]+(\.[a-z\d-]+)*$/.test(value)) {
    throw new Error(`${name}: "${value}" is no host name. Write it like files.example.com`);
  }
}

/** Stops a build that would only fail on the phone. */
export function checkSettings(): void {
  const name = settings.siteEnv.trim();
  if (name && !(SITE_ENV_NAMES as readonly string[]).includes(name)) {
    throw new Error(`EXPO_PUBLIC_SITE_ENV: "${name}" is unknown. Known are: ${SITE_ENV_NAMES.join(', ')}.`);
  }
  const origins = {
    EXPO_PUBLIC_PROD_API_ORIGIN: settings.prodApiOrigin,
    EXPO_PUBLIC_DEV_API_ORIGIN: settings.devApiOrigin,
    EXPO_PUBLIC_FILE_ORIGIN: settings.fileOrigin,
  };
  for (const [key, value] of Object.entries(origins)) if (value) checkOrigin(key, value);
  const hosts = { EXPO_PUBLIC_UPDATE_HOST: settings.updateHost, EXPO_PUBLIC_APP_STORE_HOST: settings.appStoreHost };
  for (const [key, value] of Object.entries(hosts)) if (value) checkHost(key, value);
  // It runs with all the rights of the page.
  if (!settings.wechatPageScript.startsWith('https://')) {
    throw new Error(`EXPO_PUBLIC_WECHAT_PAGE_SCRIPT: "${settings.wechatPageScript}" must begin with https://`);
  }
}
