/*
 * Opens the share sheet with a title that has fallbacks for a missing record or name, and hands
 * failures to `warn`.
 */
import { warn } from '@/shell/warn';
import { openShareSheet, withPageAddress } from '@/ui/overlay/share-sheet';

import type { TournamentProjectDetail } from '../records';

export function shareProject(record?: TournamentProjectDetail): Promise<void> {
  const title = `${record?.competition.name || '赛事'} · ${record?.project.category_name || '比赛项目'}`;
  return openShareSheet({ title, message: withPageAddress(title) }).catch(warn('项目详情分享失败'));
}
