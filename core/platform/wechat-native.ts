import { requireOptionalNativeModule } from 'expo';

/** The service's own values, handed on; only the time must be text. */
export type WechatAppPayParams = Record<'partnerId' | 'prepayId' | 'nonceStr' | 'package' | 'sign', string | number> & {
  timeStamp: string;
};

/** `errCode` 0 is paid, -2 cancelled by the user. Some versions of the module reject instead, or tell nothing. */
export type WechatPayResult = { errCode?: number | string | null; errStr?: string | null } | null | undefined;

/** An installed app may be older than an operation. */
type WechatNativeModule = {
  registerApp?: (appId: string, universalLink?: string) => Promise<boolean>;
  sendAuthRequest?: (scope: string, state: string) => Promise<{ code?: string } | null>;
  pay?: (params: WechatAppPayParams) => Promise<WechatPayResult>;
  isWXAppInstalled?: () => Promise<boolean>;
};

/** Null in every build without the app's own WeChat module, and in a browser unless the page brings one. */
export const WechatNative = requireOptionalNativeModule<WechatNativeModule>('WechatNative');
