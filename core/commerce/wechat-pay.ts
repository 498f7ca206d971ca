import { AppState } from 'react-native';

import type { WechatPayResult } from '@/core/platform/wechat-native';

/** WeChat's own buttons hand over their answer with the return to the app, or shortly after. */
const SILENCE_MS = 5_000;
/** Sooner than a deed gives up, which would hear of no late success. */
const LONGEST_MS = 240_000;

/** WeChat was left without an answer: it may have been paid. */
export const NO_ANSWER = 'no answer';

/**
 * The end of what `WechatNative.pay` began. Who comes back from WeChat by the home key or the task switcher brings no
 * answer, and after a while in front again none is awaited. A success that WeChat tells later still goes to
 * `takeLateSuccess`.
 */
export function awaitWechatPay(
  payment: Promise<WechatPayResult>,
  takeLateSuccess: () => void,
): Promise<WechatPayResult | typeof NO_ANSWER> {
  return new Promise((resolve, reject) => {
    let isOver = false;
    const giveUp = () => end(() => resolve(NO_ANSWER));
    const longest = setTimeout(giveUp, LONGEST_MS);
    let silence: ReturnType<typeof setTimeout> | undefined;
    const listener = AppState.addEventListener('change', (state) => {
      clearTimeout(silence);
      if (state === 'active') silence = setTimeout(giveUp, SILENCE_MS);
    });
    function end(tell: () => void) {
      isOver = true;
      clearTimeout(longest);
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
