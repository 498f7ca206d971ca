import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import type { NumberOrText } from '@/core/api/envelope';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';

import { squareChanges } from '../changes';
import { postRoute } from '../open';

/** Who an action is done for. */
export type Viewer = {
  token: string;
  userId: NumberOrText;
  /** False once the account has gone: nothing more is sent for it, and nothing told to the next. */
  isCurrent: () => boolean;
  /** Tells the other screens what came of it, unless they are another account's by then. */
  tell: typeof squareChanges.emit;
};

/** Signing in leads back to this post. */
export const promptCircleLogin = (id: string) => showGlobalLoginPrompt(postRoute(id));

/** Null where nobody is signed in. */
export async function readViewer(): Promise<Viewer | null> {
  const ticket = beginAccountSessionRead();
  const session = await readSession();
  if (!session?.loginToken) return null;
  const isCurrent = () => isAccountSessionReadCurrent(ticket);
  return {
    token: session.loginToken,
    userId: session.userId,
    isCurrent,
    tell: (name, change) => {
      if (isCurrent()) squareChanges.emit(name, change);
    },
  };
}

/** For an action on the post `id`: where nobody is signed in, the login prompt opens. */
export async function requireViewer(id: string): Promise<Viewer | null> {
  const viewer = await readViewer();
  if (!viewer) promptCircleLogin(id);
  return viewer;
}
