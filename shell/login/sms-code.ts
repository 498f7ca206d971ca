import { useEffect, useState } from 'react';

import { requestSmsCode } from '@/core/account/sign-in';
import { errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';

const WAIT_MS = 60_000;

/** Asks for codes by SMS, one request at a time and one a minute. */
export function useSmsCode(onError: (text: string) => void) {
  const [running, run] = useAction();
  const [endsAt, setEndsAt] = useState(0);
  const [now, setNow] = useState(0);
  const secondsLeft = Math.max(0, Math.round((endsAt - now) / 1000));
  const isWaiting = secondsLeft > 0;
  const sending = running !== null;

  useEffect(() => {
    if (!isWaiting) return;
    // Android stops it while the user looks for the code elsewhere, so the clock tells what is left.
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [isWaiting]);

  async function send(mobile: string) {
    if (!mobile) return onError('请输入手机号后再获取验证码');
    if (isWaiting) return;
    await run('send', async () => {
      onError('');
      setNow(Date.now());
      setEndsAt(Date.now() + WAIT_MS);
      try {
        await requestSmsCode(mobile);
      } catch (error) {
        setEndsAt(0);
        onError(errorText(error, '验证码发送失败'));
      }
    });
  }

  const label = isWaiting ? `${secondsLeft}s` : sending ? '发送中...' : '获取验证码';
  /** A login that failed may have used up the code. */
  const allowAnother = () => setEndsAt(0);
  return { send, allowAnother, label, disabled: sending || isWaiting };
}
