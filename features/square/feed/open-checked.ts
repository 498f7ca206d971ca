import { readSession } from '@/core/account/session';
import { LoginRequired } from '@/core/errors';
import { getMineProfile } from '@/core/profile/mine';
import { tellFailure } from '@/shell/access/failures';

import { openPost, postRoute } from '../open';

const storedToken = async () => (await readSession().catch(() => null))?.loginToken;

/** Fails unless the service still takes the stored login, and that is the same one afterwards. */
async function checkLogin() {
  const token = await storedToken();
  if (!token) throw new LoginRequired();
  await getMineProfile({ token });
  if ((await storedToken()) !== token) throw new LoginRequired();
}

/**
 * The feed shows to anyone, a post only to who is signed in. The check takes a round trip: whoever has gone on to
 * something else by its end is not pulled back.
 */
export async function openPostIfSignedIn(id: string, isStillWanted: () => boolean): Promise<void> {
  try {
    await checkLogin();
    if (isStillWanted()) openPost(id);
  } catch (error) {
    if (isStillWanted()) tellFailure(error, '登录状态校验失败', postRoute(id));
  }
}
