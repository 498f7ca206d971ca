import { useRouter } from 'expo-router';
import { useState } from 'react';

import { readSession } from '@/core/account/session';
import { errorText } from '@/core/errors';
import { VERIFICATION_PASSED, getVerificationInfo, normalizeVerificationStatus } from '@/core/profile/verification';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { AppDialog } from '@/ui/overlay/dialog';
import { openRoute } from '@/ui/page/open-route';
import { useLateOpening } from '@/ui/page/use-late-opening';

/** `id` is the companion and `gameId` the service; `netbarId` the venue through which it is booked. */
export type OrderTarget = { id: string; gameId: string; netbarId?: string };

/** The parameters that a profile, a service page and the settlement hand on to each other. */
export type OrderRouteParams = { id: string; gameId: string; netbar_id?: string };

export const toOrderParams = ({ id, gameId, netbarId }: OrderTarget): OrderRouteParams => ({
  id,
  gameId,
  ...(netbarId && { netbar_id: netbarId }),
});

/** Why this account can't order yet; "" where it can. */
async function findObstacle(token: string): Promise<string> {
  try {
    const status = normalizeVerificationStatus(await getVerificationInfo({ token }));
    return status === VERIFICATION_PASSED ? '' : '请先完成实名认证后再下单';
  } catch (error) {
    return errorText(error, '实名认证状态获取失败');
  }
}

/**
 * What stands between "立即下单" and the settlement of what the screen offers: a login, which comes back to
 * `returnPath`, and a passed real-name check. The screen draws `gateDialog`, and hands to `open` what else it opens:
 * whoever has turned to that no longer means the order.
 */
export function useOrderGate(returnPath: '/home/order' | '/home/user-profile', target: OrderTarget) {
  const router = useRouter();
  const [opening, open] = useLateOpening();
  const [prompt, setPrompt] = useState({ visible: false, message: '' });

  const startOrder = () =>
    open('order', async (isWanted) => {
      const params = toOrderParams(target);
      const token = (await readSession().catch(() => null))?.loginToken;
      const obstacle = token ? await findObstacle(token) : '';
      if (!isWanted()) return;
      if (!token) await pushProtectedRoute(router, { pathname: returnPath, params });
      else if (obstacle) setPrompt({ visible: true, message: obstacle });
      else openRoute({ pathname: '/home/settlement', params });
    });

  const close = () => setPrompt({ ...prompt, visible: false });

  function confirm() {
    close();
    if (prompt.message.includes('实名认证')) openRoute('/me/verification');
  }

  const gateDialog = (
    <AppDialog
      {...prompt}
      title="提示"
      actions={[{ label: 'OK', variant: 'primary', onPress: confirm }]}
      onRequestClose={close}
    />
  );
  return { opening, isStarting: opening === 'order', startOrder, open, gateDialog };
}
