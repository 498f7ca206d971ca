import { AppState } from 'react-native';

import type { WechatPayResult } from '@/core/platform/wechat-native';

/** WeChat's own buttons hand over their answer with the return to the app, or shortly after. */
const SILENCE_MS = 5_000;
const CANCELLED: WechatPayResult = { errCode: -2 };

/**
 * The end of what `WechatNative.pay` began. Who comes back from WeChat by the home key or the task switcher brings no
 * answer: after a while in front again that counts as a cancel, and the service knows whether it was one. A success
 * that WeChat tells later still goes to `takeLateSuccess`.
 */
export function awaitWechatPay(
  payment: Promise<WechatPayResult>,
  takeLateSuccess: () => void,
): Promise<WechatPayResult> {
  return new Promise((resolve, reject) => {
    let isOver = false;
    let silence: ReturnType<typeof setTimeout> | undefined;
    const listener = AppState.addEventListener('change', (state) => {
      clearTimeout(silence);
      if (state === 'active') silence = setTimeout(() => end(() => resolve(CANCELLED)), SILENCE_MS);
    });
    function end(tell: () => void) {
      isOver = true;
      clearTimeout(silence);
      listener.remove();
      tell();
    }
    payment.then(
      (result) => {
        if (!isOver) end(() => resolve(result));
        else if (Number(result?.errCode ?? NaN) === 0) takeLateSuccess();
      },
      (error: unknown) => isOver || end(() => reject(error)),
    );
  });
}
