import type { DiscoveredGroup, GroupInfo } from './records';

const APPLIED = 0;
const REFUSED = 2;

export const isMember = ({ group_status }: DiscoveredGroup) => group_status === 1 || group_status === 3;

/** Nothing is left for the user to ask of the group. */
export const hasAsked = (group: DiscoveredGroup) => isMember(group) || group.group_status === APPLIED;

export function getGroupStateLabel(group: DiscoveredGroup) {
  if (isMember(group)) return '已加入';
  if (group.group_status === APPLIED) return '审核中';
  if (group.group_status === REFUSED) return '已拒绝';
  return group.auto_pass ? '自由加入' : '需审核';
}

type PrimaryAction = { label: string; disabled: boolean; action: 'enter' | 'join' | 'none' };

const offer = (label: string, action: PrimaryAction['action']) => ({ label, action, disabled: action === 'none' });

/** The one thing that the user can do about a group. Before the platform's approval not even its owner enters. */
export function getPrimaryAction(group: GroupInfo): PrimaryAction {
  if (!group.is_sh) return offer('等待平台审核', 'none');
  if (isMember(group) || group.is_owner) return offer('进入群聊', 'enter');
  if (group.group_status === APPLIED) return offer('等待群主审核', 'none');
  if (group.group_status === REFUSED) return offer('申请未通过', 'none');
  return offer(group.auto_pass ? '加入群聊' : '申请加入', 'join');
}
