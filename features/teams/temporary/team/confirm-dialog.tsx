import { useRouter } from 'expo-router';
import { useState } from 'react';

import { leaveTournamentTeam, removeTeamMember, reviewTeamMember } from '@/features/teams/temporary-api';
import type { TournamentTeamDetail, TournamentTeamMember } from '@/features/tournaments/records';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';

import { PLATES } from '../kit/result-dialog';
import type { Team } from './use-team';

type Proof = (now: TournamentTeamDetail, row: TournamentTeamMember) => boolean;

const isGone: Proof = ({ members }, row) => !members.some(({ member_id }) => member_id === row.member_id);
/** That an application is gone proves neither decision: another device may have made the other one. */
const isLetIn: Proof = ({ members }, row) => members.some(({ user_id }) => user_id === row.user_id);
const isTurnedAway: Proof = (now, row) =>
  !isLetIn(now, row) && !now.applications.some(({ member_id }) => member_id === row.member_id);

const TOURNAMENT_TEAM_CONFIRMS = {
  kick: {
    title: '踢出成员',
    message: (name?: string) => `确定要将 ${name || '该成员'} 踢出战队吗？`,
    label: '踢出',
    icon: 'account-remove-outline',
    plate: PLATES.red,
    send: (member_id: string) => removeTeamMember({ member_id }),
    isSeenIn: isGone,
  },
  approve: {
    title: '通过申请',
    message: (name?: string) => `确定要通过 ${name || '该用户'} 的入队申请吗？`,
    label: '通过',
    icon: 'account-check-outline',
    plate: PLATES.green,
    send: (member_id: string) => reviewTeamMember({ member_id, action: 'approve' }),
    isSeenIn: isLetIn,
  },
  reject: {
    title: '拒绝申请',
    message: (name?: string) => `确定要拒绝 ${name || '该用户'} 的入队申请吗？`,
    label: '拒绝',
    icon: 'account-cancel-outline',
    plate: PLATES.red,
    send: (member_id: string) => reviewTeamMember({ member_id, action: 'reject' }),
    isSeenIn: isTurnedAway,
  },
  leave: {
    title: '退出战队',
    message: () => '确定要退出当前战队吗？',
    label: '退出',
    icon: 'exit-to-app',
    plate: PLATES.red,
    send: (member_id: string) => leaveTournamentTeam({ member_id }),
    isSeenIn: isGone,
  },
} as const;

/** The row is the one that it concerns: one's own, if one is known, for leaving. */
export type Confirmation = { type: keyof typeof TOURNAMENT_TEAM_CONFIRMS; row?: TournamentTeamMember };

type ConfirmDialogProps = { team: Team; asked: Confirmation | null; onClose: () => void };

/** The question before any change of the roster, and the change itself. */
export function ConfirmDialog({ team, asked, onClose }: ConfirmDialogProps) {
  const router = useRouter();
  const [failure, setFailure] = useState<{ of: Confirmation; text: string }>();
  const { type, row }: Confirmation = asked ?? { type: 'leave' };
  const { title, message, label, icon, plate, send, isSeenIn } = TOURNAMENT_TEAM_CONFIRMS[type];
  const error = failure && failure.of === asked && failure.text;
  const isRunning = team.running === type;

  async function confirm() {
    const memberId = row?.member_id;
    if (!asked || !memberId) return onClose();
    const end = await team.change(type, {
      send: () => send(memberId),
      isSeenIn: (now) => isSeenIn(now, row),
      // Heard only by whoever has gone back meanwhile.
      done: () => (type === 'leave' ? '已退出战队' : ''),
      failed: '操作失败，请稍后重试',
    });
    if (!end) return;
    if (end.is !== 'done') return setFailure({ of: asked, text: end.text });
    onClose();
    if (type === 'leave' && end.isSeen) router.dismissTo('/events/my');
  }

  return (
    <AppConfirmDialog
      visible={asked !== null}
      title={title}
      message={error || message(row?.nickname_snapshot)}
      icon={error ? 'alert-circle-outline' : icon}
      iconBackgroundColor={error ? PLATES.red : plate}
      confirmLabel={isRunning ? '处理中...' : error ? '重试' : label}
      isRunning={isRunning}
      mayConfirm={isRunning || team.running === null}
      mayCancel={!isRunning}
      onCancel={onClose}
      onConfirm={confirm}
    />
  );
}
