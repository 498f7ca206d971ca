import { useState } from 'react';

import { errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';
import { leaveTournamentTeam, removeTeamMember, reviewTeamMember } from '@/features/tournaments/api';
import type { TournamentTeamMember } from '@/features/tournaments/records';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';

import { COLORS } from '../kit/colors';

const TOURNAMENT_TEAM_CONFIRMS = {
  kick: {
    title: '踢出成员',
    message: (name?: string) => `确定要将 ${name || '该成员'} 踢出战队吗？`,
    label: '踢出',
    icon: 'account-remove-outline',
    plate: COLORS.red,
    send: (member_id: string) => removeTeamMember({ member_id }),
  },
  approve: {
    title: '通过申请',
    message: (name?: string) => `确定要通过 ${name || '该用户'} 的入队申请吗？`,
    label: '通过',
    icon: 'account-check-outline',
    plate: COLORS.green,
    send: (member_id: string) => reviewTeamMember({ member_id, action: 'approve' }),
  },
  reject: {
    title: '拒绝申请',
    message: (name?: string) => `确定要拒绝 ${name || '该用户'} 的入队申请吗？`,
    label: '拒绝',
    icon: 'account-cancel-outline',
    plate: COLORS.red,
    send: (member_id: string) => reviewTeamMember({ member_id, action: 'reject' }),
  },
  leave: {
    title: '退出战队',
    message: () => '确定要退出当前战队吗？',
    label: '退出',
    icon: 'exit-to-app',
    plate: COLORS.red,
    send: (member_id: string) => leaveTournamentTeam({ member_id }),
  },
} as const;

/** Leaving names no row: one's own is looked for at the press. */
export type Confirmation = { type: keyof typeof TOURNAMENT_TEAM_CONFIRMS; row?: TournamentTeamMember; error?: string };

type Page = { ownRow?: TournamentTeamMember; onChanged: () => unknown; onLeft: () => void };

/** The question before any change of the roster, and the change itself. */
export function useConfirmation({ ownRow, onChanged, onLeft }: Page) {
  const [asked, setAsked] = useState<Confirmation | null>(null);
  const [running, run] = useAction<Confirmation['type']>();

  const confirm = ({ type, row }: Confirmation) =>
    run(type, async (isHere) => {
      const memberId = (type === 'leave' ? ownRow : row)?.member_id;
      if (!memberId) return setAsked(null);
      try {
        await TOURNAMENT_TEAM_CONFIRMS[type].send(memberId);
      } catch (error) {
        return setAsked({ type, row, error: errorText(error, '操作失败，请稍后重试') });
      }
      if (!isHere()) return;
      setAsked(null);
      if (type === 'leave') onLeft();
      else onChanged();
    });

  function close() {
    if (!running) setAsked(null);
  }

  return { asked, running, open: setAsked, confirm, close };
}

export function ConfirmDialog({ asked, running, confirm, close }: ReturnType<typeof useConfirmation>) {
  const { type, row, error }: Confirmation = asked ?? { type: 'leave' };
  const { title, message, label, icon, plate } = TOURNAMENT_TEAM_CONFIRMS[type];
  const isBusy = running !== null;
  return (
    <AppConfirmDialog
      visible={asked !== null}
      title={title}
      message={error ?? message(row?.nickname_snapshot)}
      icon={error ? 'alert-circle-outline' : icon}
      iconBackgroundColor={error ? COLORS.red : plate}
      confirmLabel={isBusy ? '处理中...' : error ? '重试' : label}
      isRunning={isBusy}
      mayCancel={!isBusy}
      onCancel={close}
      onConfirm={() => asked && confirm(asked)}
    />
  );
}
