import { requireOptionalNativeModule } from 'expo';

export type WechatPayParams = Record<'partnerId' | 'prepayId' | 'nonceStr' | 'timeStamp' | 'package' | 'sign', string>;

/** `errCode` 0 is paid, -2 cancelled by the user. */
export type WechatPayResult = { errCode: number; errStr?: string };

/** An installed app may be older than an operation. */
export type WechatNativeModule = {
  registerApp?: (appId: string, universalLink?: string) => Promise<boolean>;
  sendAuthRequest?: (scope: string, state: string) => Promise<{ code?: string } | null>;
  pay?: (params: WechatPayParams) => Promise<WechatPayResult>;
  isWXAppInstalled?: () => Promise<boolean>;
};

/** Null in a browser and in every build without the app's own WeChat module. */
export const WechatNative = requireOptionalNativeModule<WechatNativeModule>('WechatNative');
