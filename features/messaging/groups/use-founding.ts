import { useRef } from 'react';

import { uploadUserImage } from '@/core/api/upload';
import { Refusal } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import type { PickedFile } from '@/core/platform/pick-picture';
import { useDeeds } from '@/ui/page/use-deeds';

import { createGroup } from '../api';
import { askForGroups } from './discovery';
import { isMember } from './membership';

const FOUNDED = '申请成功，等待审核';

type Plan = { title: string; description: string; avatar: PickedFile; autoJoin: boolean };

async function countOwnGroups(title: string) {
  const { rows } = await askForGroups(title, 1);
  return rows.filter((group) => group.title === title && isMember(group)).length;
}

/**
 * Applies for a new group, once: the service takes any number of one name, so after a lost answer only one more of
 * that name tells of the success.
 */
export function useFounding(title: string) {
  const [, own] = useLoader<number>();
  const readAgain = () => own.load('quiet', () => countOwnGroups(title), { drop: 'now' });
  const [running, run] = useDeeds({ get: own.get, readAgain });
  /** How many there were before the first try with this name. */
  const before = useRef({ title: '', count: 0 });

  function countNow(unknown: number) {
    const now = own.get();
    return now.is === 'ready' ? now.data : unknown;
  }
  const isFounded = () => before.current.title === title && countNow(0) > before.current.count;

  async function prepare({ avatar }: Plan) {
    await readAgain();
    if (before.current.title !== title) before.current = { title, count: countNow(Infinity) };
    // By an earlier try, after all.
    if (isFounded()) throw new Refusal(FOUNDED);
    return uploadUserImage({ ...avatar, emptyMessage: '请上传群头像', fallbackMessage: '群头像上传失败' });
  }

  async function found(plan: Plan) {
    const end = await run('found', {
      prepare: () => prepare(plan),
      send: (avatarUrl) => createGroup({ ...plan, avatarUrl }),
      take: () => {},
      isDone: isFounded,
      done: () => FOUNDED,
      failed: '群组创建失败',
    });
    if (!end || end.is === 'done' || !isFounded()) return end;
    return { ...end, is: 'done' as const, text: FOUNDED };
  }

  return { isRunning: running !== null, found };
}
