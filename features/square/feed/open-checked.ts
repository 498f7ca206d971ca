import { readSession } from '@/core/account/session';
import { getMineProfile } from '@/core/profile/mine';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { toastFailure } from '@/ui/overlay/failure-toast';

import { openPost, postRoute } from '../open';

const storedToken = async () => (await readSession().catch(() => null))?.loginToken;

/** Whether the service still takes the stored login, and that is the same one afterwards. */
async function isSignedIn(): Promise<boolean> {
  const token = await storedToken();
  if (!token) return false;
  try {
    await getMineProfile({ token });
  } catch (error) {
    if (isLoginRequiredError(error)) return false;
    throw error;
  }
  return (await storedToken()) === token;
}

/**
 * The feed shows to anyone, a post only to who is signed in. The check takes a round trip: whoever has left the
 * feed by its end is not pulled back.
 */
export async function openPostIfSignedIn(id: string, isStillWanted: () => boolean): Promise<void> {
  try {
    const mayOpen = await isSignedIn();
    if (!isStillWanted()) return;
    if (mayOpen) openPost(id);
    else showGlobalLoginPrompt(postRoute(id));
  } catch (error) {
    if (isStillWanted()) toastFailure(error, '登录状态校验失败');
  }
}
