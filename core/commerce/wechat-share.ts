import { useEffect } from 'react';

import { pageAddress, pageUserAgent } from '@/core/platform/browser-page';
import { isWechatH5Browser } from '@/core/platform/wechat-browser';

import type { WechatShareData } from './wechat-page';

type ScreenCard = Omit<WechatShareData, 'link'> & { enabled: boolean };

/** Gives the page of a screen its share cards. Does and loads nothing outside WeChat's browser. */
export function useWechatH5Share({ enabled, title, desc, imgUrl }: ScreenCard): void {
  useEffect(() => {
    const link = pageAddress();
    const userAgent = pageUserAgent();
    if (!enabled || !isWechatH5Browser(userAgent)) return undefined;

    let isLatest = true;
    const shareData = { title, desc, imgUrl, link };
    import('./wechat-page')
      .then((page) => page.shareWechatH5Page({ shareData, userAgent, isLatest: () => isLatest }))
      .catch((error: unknown) => {
        if (isLatest) console.error('微信 H5 分享配置失败', error);
      });
    return () => {
      isLatest = false;
    };
  }, [enabled, title, desc, imgUrl]);
}
