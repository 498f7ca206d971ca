/*
 * Leads from the tab to the pages behind it: a room, a companion's profile, the form for a new
 * room, or the user's own room once it is live. Each way first asks about the login or the room's
 * state and goes on from the answer. As these questions take time, `isWanted` is asked again after
 * them, so that a late answer doesn't pull the user away from where they are now.
 */
import { type Href, router } from 'expo-router';

import { checkLogin } from '@/core/account/check-login';
import { hasValidAccountSession } from '@/core/account/lifecycle';
import { readSession } from '@/core/account/session';
import { createDeeds } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { tellFailure } from '@/shell/access/failures';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';
import type { Opening } from '@/ui/page/use-late-opening';

import { getVoiceRoomManage, getVoiceRoomStartStatus, startVoiceRoom } from '../api';

export const roomRoute = (id: number | string): Href => ({ pathname: '/voice-room', params: { id: String(id) } });

/** Asks the service first whether the stored login still holds. */
export async function openAuthenticatedEntertainmentDetail(route: Href, isWanted: () => boolean): Promise<void> {
  try {
    await checkLogin();
    // Asked after the check, not before, as the user can leave while it runs. The failure below is
    // silenced for the same reason.
    if (isWanted()) await pushProtectedRoute(router, route);
  } catch (error) {
    if (isWanted()) tellFailure(error, '登录状态校验失败', route);
  }
}

const starts = createDeeds<'start'>(toastEnd);

/** Starts the user's room and enters it; who has none gets the form that applies for one. */
export function useGoLive(): Opening {
  const [, start] = useDeeds(null, starts);

  return async (isWanted) => {
    // A session that can't be read counts as none.
    if (!hasValidAccountSession(await readSession().catch(() => null)))
      return pushProtectedRoute(router, '/voice/create');
    const status = await getVoiceRoomStartStatus().catch((error) => tellFailure(error, '开播状态读取失败'));
    if (!status || !isWanted()) return;
    const { state, pendingType, roomId } = status;
    if (state === 'pending') {
      const message = pendingType === 'profile' ? '房间资料审核中，请耐心等待' : '房间审核中，请耐心等待';
      return showAppToast({ type: 'warning', message });
    }
    // Any state other than pending or approved leads to the form, and so does an approved one
    // without a usable room id.
    if (state !== 'approved' || roomId <= 0) return pushProtectedRoute(router, '/voice/create');

    const end = await start('start', {
      send: async () => {
        const started = await startVoiceRoom({ roomId });
        // A reply alone is no success: the room must be open and have a positive id.
        if (!started.open || started.roomId <= 0) throw new Refusal('语聊房开播失败');
        return started.roomId;
      },
      take: () => {},
      // Asks the service anew whether the room is open. Should the start end as done without a
      // result, the id from the status read above is used to enter.
      isDone: async () => !!(await getVoiceRoomManage()).room?.open,
      failed: '语聊房开播失败',
    });
    // The room is live now: its owner belongs in it, wherever they have gone meanwhile.
    if (end?.is === 'done') await pushProtectedRoute(router, roomRoute(end.result ?? roomId));
    else if (end?.isSeen) tellFailure(end.error, end.text);
  };
}
