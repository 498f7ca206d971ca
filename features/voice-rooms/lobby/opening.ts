import { type Href, router, useNavigation } from 'expo-router';
import { useCallback } from 'react';

import { hasValidAccountSession } from '@/core/account/lifecycle';
import { readSession } from '@/core/account/session';
import { Refusal } from '@/core/errors';
import { getMineProfile } from '@/core/profile/mine';
import { useAction } from '@/core/use-action';
import { tellFailure } from '@/shell/access/failures';
import { pushProtectedRoute, showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';

import { getVoiceRoomStartStatus, startVoiceRoom } from '../api';

/** `isWanted` answers false once the user has gone elsewhere. */
type Opening = (isWanted: () => boolean) => Promise<unknown>;

export type Open = (name: string, opening: Opening) => void;

export const roomRoute = (id: number | string): Href => ({ pathname: '/voice-room', params: { id: String(id) } });

/**
 * One opening at a time, and the name of the one under way. It takes a round trip, and the page still takes taps
 * while the next slides over it: without both guards two rooms would lie on each other.
 */
export function useOpening(): [opening: string | null, open: Open] {
  const navigation = useNavigation();
  const [opening, run] = useAction();
  const open = useCallback<Open>(
    (name, work) => {
      if (navigation.isFocused()) void run(name, (isHere) => work(() => isHere() && navigation.isFocused()));
    },
    [navigation, run],
  );
  return [opening, open];
}

const readSessionOrNone = () => readSession().catch(() => null);

/** Asks the service first whether the stored login still holds. */
export async function openAuthenticatedEntertainmentDetail(route: Href, isWanted: () => boolean): Promise<void> {
  const token = (await readSessionOrNone())?.loginToken;
  if (!token) return showGlobalLoginPrompt(route);
  try {
    await getMineProfile({ token });
  } catch (error) {
    tellFailure(error, '登录状态校验失败', route);
    return;
  }
  if (isWanted()) await pushProtectedRoute(router, route);
}

/** Starts the user's room and enters it; who has none gets the form that applies for one. */
export async function goLive(isWanted: () => boolean): Promise<unknown> {
  if (!hasValidAccountSession(await readSessionOrNone())) return pushProtectedRoute(router, '/voice/create');
  try {
    const { state, pendingType, roomId } = await getVoiceRoomStartStatus();
    if (!isWanted()) return;
    if (state === 'pending') {
      const message = pendingType === 'profile' ? '房间资料审核中，请耐心等待' : '房间审核中，请耐心等待';
      return showAppToast({ type: 'warning', message });
    }
    if (state !== 'approved' || roomId <= 0) return await pushProtectedRoute(router, '/voice/create');

    const started = await startVoiceRoom({ roomId });
    if (!started.open || started.roomId <= 0) throw new Refusal('语聊房开播失败');
    // The room is live now: its owner belongs in it, wherever they have gone meanwhile.
    await pushProtectedRoute(router, roomRoute(started.roomId));
  } catch (error) {
    toastFailure(error, '开播状态读取失败');
  }
}
