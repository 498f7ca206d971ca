import { checkLogin } from '@/core/account/check-login';
import { tellFailure } from '@/shell/access/failures';

import { openPost, postRoute } from '../open';

/**
 * The feed shows to anyone, a post only to who is signed in. The check takes a round trip: whoever has gone on to
 * something else by its end is not pulled back.
 */
export async function openPostIfSignedIn(id: string, isWanted: () => boolean): Promise<void> {
  try {
    await checkLogin();
    if (isWanted()) openPost(id);
  } catch (error) {
    if (isWanted()) tellFailure(error, '登录状态校验失败', postRoute(id));
  }
}
