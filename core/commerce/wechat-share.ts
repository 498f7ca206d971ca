import { useEffect } from 'react';

import { isWechatH5Browser } from '@/core/platform/wechat-browser';

import type { WechatShareData } from './wechat-page';

type ScreenCard = Omit<WechatShareData, 'link'> & { enabled: boolean };

/** Gives the page of a screen its share cards. Does and loads nothing outside WeChat's browser. */
export function useWechatH5Share({ enabled, title, desc, imgUrl }: ScreenCard): void {
  useEffect(() => {
    // A phone has neither a page address nor a user agent.
    const link = globalThis.location?.href;
    const userAgent = globalThis.navigator?.userAgent ?? '';
    if (!enabled || !link || !isWechatH5Browser(userAgent)) return undefined;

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
