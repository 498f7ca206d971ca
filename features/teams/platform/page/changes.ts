import type { Fields } from '@/core/api/readers';
import type { PlatformTeamAction } from '@/features/teams/api';
import { isUnderReview } from '@/features/teams/records';

import type { Overview } from './overview';

type Change = {
  /** Told once it is done. */
  text: (body: Fields) => string;
  /** Whether a reading of the page shows it done, since the answer may be lost; undefined where that can't tell. */
  isSeenIn: (now: Overview, body: Fields) => boolean | undefined;
};

const TYPED = ['name', 'intro', 'industry', 'announcement', 'district_code'] as const;

export const CHANGES: Record<PlatformTeamAction, Change> = {
  create: {
    text: () => '战队已提交审核',
    isSeenIn: ({ mine }, { name }) => mine?.my_role === 'captain' && mine.team?.name === name,
  },
  update: {
    text: () => '资料已提交审核',
    // Another device may have sent other details in, and a review may show the old ones until it ends.
    isSeenIn: ({ mine }, body) =>
      !!mine?.team &&
      isUnderReview(mine.team) &&
      (TYPED.every((field) => mine.team?.[field] === body[field]) || undefined),
  },
  apply: {
    text: () => '申请已提交，等待队长审核',
    isSeenIn: ({ detail }) => !!detail?.application_status,
  },
  review: {
    text: ({ decision }) => (decision === 'rejected' ? '申请已拒绝' : '申请已通过'),
    // One that is gone was decided, but another device may have decided otherwise.
    isSeenIn: ({ detail, applications }, { application_id }) =>
      detail !== null && !applications.rows.some(({ id }) => id === application_id) ? undefined : false,
  },
  leave: {
    text: () => '已退出战队',
    isSeenIn: ({ detail }) => detail?.my_role === 'none',
  },
  remove: {
    text: () => '成员已移出战队',
    isSeenIn: ({ detail }, body) => detail !== null && !detail.members.some(({ user_id }) => user_id === body.user_id),
  },
  transfer: {
    text: () => '队长已转让',
    isSeenIn: ({ detail }) => detail !== null && detail.my_role !== 'captain',
  },
  disband: {
    text: () => '战队已解散',
    // Its page can't be read any more, and says so.
    isSeenIn: () => false,
  },
  'cancel-application': {
    text: () => '已取消申请',
    isSeenIn: ({ detail }) => detail !== null && !detail.application_status,
  },
};
