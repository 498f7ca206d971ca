import { LoginRequired } from '@/core/errors';
import { getMineProfile } from '@/core/profile/mine';

import { readSession } from './session';

const storedToken = async () => (await readSession().catch(() => null))?.loginToken;

/** Fails unless the service still takes the stored login, and that is the same one afterwards. */
export async function checkLogin(): Promise<void> {
  const token = await storedToken();
  if (!token) throw new LoginRequired();
  await getMineProfile({ token });
  if ((await storedToken()) !== token) throw new LoginRequired();
}
