import { accountPost } from '@/core/api/account-call';
import { Refusal } from '@/core/errors';

export const PROGRESS_FAILED = '陪玩进度查询失败';

export function createPeiwanProgressRequest(sell_id: number) {
  if (!Number.isInteger(sell_id) || sell_id <= 0) throw new Refusal('sell_id must be a positive integer');
  return { sell_id };
}

/** The queue of a companion's orders; anybody may see it. */
export const getPeiwanProgress = async ({ sellId, token }: { sellId: number; token?: string }) =>
  accountPost('/api/games/peiwan_progress', createPeiwanProgressRequest(sellId), PROGRESS_FAILED, { token });
