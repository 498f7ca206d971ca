import { useEffect, useState } from 'react';

import { requestSmsCode } from '@/core/account/sign-in';
import { errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';

const WAIT_SECONDS = 60;

/** Asks for codes by SMS, one request at a time and one a minute. */
export function useSmsCode(onError: (text: string) => void) {
  const [running, run] = useAction();
  const [secondsLeft, setSecondsLeft] = useState(0);
  const sending = running !== null;

  useEffect(() => {
    if (secondsLeft === 0) return;
    const timer = setTimeout(() => setSecondsLeft(secondsLeft - 1), 1000);
    return () => clearTimeout(timer);
  }, [secondsLeft]);

  async function send(mobile: string) {
    if (!mobile) return onError('请输入手机号后再获取验证码');
    if (secondsLeft > 0) return;
    await run('send', async () => {
      onError('');
      setSecondsLeft(WAIT_SECONDS);
      try {
        await requestSmsCode(mobile);
      } catch (error) {
        setSecondsLeft(0);
        onError(errorText(error, '验证码发送失败'));
      }
    });
  }

  const label = secondsLeft > 0 ? `${secondsLeft}s` : sending ? '发送中...' : '获取验证码';
  /** A login that failed may have used up the code. */
  const allowAnother = () => setSecondsLeft(0);
  return { send, allowAnother, label, disabled: sending || secondsLeft > 0 };
}
