import { useLocalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';

import { normalizeLoginReturnUrl, normalizeRouteParam } from '@/core/account/login-return';
import { type WechatProfile, loginWithWechatH5Code } from '@/core/account/wechat';
import { useAppConfig } from '@/core/api/app-config';
import { parseJson } from '@/core/api/envelope';
import { asRecord } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { leavePage, pageAddress, pageUserAgent } from '@/core/platform/browser-page';
import { platformStorage } from '@/core/platform/keyed-storage';
import { randomUuid } from '@/core/platform/random-uuid';

import { finishLogin } from './finish-login';
import {
  buildWechatH5AuthorizeUrl,
  isWechatH5Browser,
  isWechatH5OAuthStateValid,
  resolveWechatH5Config,
  resolveWechatH5RedirectUri,
} from './wechat-web-login';

export const WECHAT_LOGIN_FAILED = '微信登录失败，请重试';

/** The page is gone while WeChat asks the user, so the question waits in the storage for its answer. */
const QUESTION_KEY = 'talvo_wechat_login_question';

/** An answer counts once, and only to this browser's own question: a link could bring somebody else's code. */
async function takeQuestion(state: string) {
  const question = asRecord(parseJson((await platformStorage.get(QUESTION_KEY)) ?? ''));
  if (!isWechatH5OAuthStateValid({ expectedState: question?.state, state })) throw new Refusal(WECHAT_LOGIN_FAILED);
  await platformStorage.remove(QUESTION_KEY);
  return { returnUrl: normalizeLoginReturnUrl(question?.returnUrl) };
}

/**
 * The sign-in inside WeChat's own browser: the page leaves for WeChat, and is opened again with a code. Whom the
 * service doesn't know yet has a `binding`, and still has to name a phone number. `attempt` tells of failures.
 */
export function useWechatLogin(attempt: (way: 'wechat', work: () => Promise<void>) => void) {
  const params = useLocalSearchParams();
  const code = normalizeRouteParam(params.code);
  const state = normalizeRouteParam(params.state);
  const { appId, configuredRedirectUri } = resolveWechatH5Config({ appConfig: useAppConfig() });
  const isInWechat = isWechatH5Browser(pageUserAgent());
  const [binding, setBinding] = useState<{ profile: WechatProfile; returnUrl: string } | null>(null);

  useEffect(() => {
    if (!isInWechat || !code) return;
    attempt('wechat', async () => {
      const { returnUrl } = await takeQuestion(state);
      const outcome = await loginWithWechatH5Code({ code });
      if (outcome.type === 'session') await finishLogin(outcome.session, returnUrl);
      else setBinding({ profile: outcome.profile, returnUrl });
    });
  }, [attempt, code, isInWechat, state]);

  const ask = (returnUrl: string) =>
    attempt('wechat', async () => {
      // WeChat takes letters and digits only.
      const question = { state: randomUuid().replaceAll('-', ''), returnUrl };
      const redirectUri = resolveWechatH5RedirectUri({ configuredRedirectUri, origin: new URL(pageAddress()).origin });
      const address = buildWechatH5AuthorizeUrl({ appId, redirectUri, state: question.state });
      await platformStorage.set(QUESTION_KEY, JSON.stringify(question));
      leavePage(address);
    });

  return { isOffered: isInWechat && appId !== '' && !binding, binding, ask };
}
