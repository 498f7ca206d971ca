import { uploadUserImage } from '@/core/api/upload';
import type { PickedFile } from '@/core/platform/pick-picture';
import { useDeeds } from '@/ui/page/use-deeds';

import { createGroup } from '../api';
import { askForGroups } from './discovery';
import { isMember } from './membership';

type Plan = { title: string; description: string; avatar: PickedFile; autoJoin: boolean };

/** The service takes any number of one name, so the name alone proves nothing. */
async function isFounded({ title, description }: Plan) {
  const { rows } = await askForGroups(title, 1);
  return rows.some((group) => group.title === title && group.desc === description && isMember(group));
}

/** Applies for a new group. */
export function useFounding() {
  const [running, run] = useDeeds(null);
  const found = (plan: Plan) =>
    run('found', {
      prepare: () =>
        uploadUserImage({ ...plan.avatar, emptyMessage: '请上传群头像', fallbackMessage: '群头像上传失败' }),
      send: (avatarUrl) => createGroup({ ...plan, avatarUrl }),
      isDone: () => isFounded(plan),
      done: () => '申请成功，等待审核',
      failed: '群组创建失败',
      doubt: '申请可能已经提交，请核对后再试',
    });
  return { isRunning: running !== null, found };
}
