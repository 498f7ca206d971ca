import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { type End, failureTitle } from '@/core/deeds';
import { submitTournamentTeamAudit, withdrawTournamentTeamAudit } from '@/features/teams/temporary-api';
import type { TournamentTeamDetail } from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';
import { AppNotice } from '@/ui/overlay/notice';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { PLATES } from '../kit/result-dialog';
import { auditStateOf, isTimestampExpired } from './rules';
import type { Team } from './use-team';

const noticeOf = (end: End) =>
  end.is === 'done'
    ? ({ title: '操作成功', icon: 'shield-check-outline', iconBackgroundColor: PLATES.green } as const)
    : ({
        title: failureTitle(end, '提交失败'),
        icon: 'alert-circle-outline',
        iconBackgroundColor: PLATES.red,
      } as const);

/** The captain hands a full team in for its qualification check, and may take it back until the signup ends. */
export function AuditButtons({ team, detail }: { team: Team; detail: TournamentTeamDetail }) {
  const [end, setEnd] = useState<End | null>(null);
  const { teamId: team_id, running } = team;
  const state = auditStateOf(detail);
  const isClosed = () => isTimestampExpired(detail.category.signup_end_time);

  const submit = async () =>
    setEnd(
      await team.change('submit', {
        send: () => submitTournamentTeamAudit({ team_id }),
        take: ({ data }) => (data ? team.edit(data) : void team.readAgain()),
        isSeenIn: (now) => now.team?.audit_status === 1,
        done: (reply) => (reply ? reply.msg : '已提交报名资格审核'),
        failed: '报名资格审核提交失败，请重试',
      }),
    );

  async function withdraw() {
    // The signup may have ended since the button was drawn.
    if (isClosed()) return;
    setEnd(
      await team.change('withdraw', {
        send: () => withdrawTournamentTeamAudit({ team_id }),
        isSeenIn: (now) => now.team?.audit_status !== 1,
        done: () => '已撤回报名资格审核',
        failed: '报名资格审核撤回失败',
      }),
    );
  }

  return (
    <>
      {state === 'ready' && (
        <Dark.Button label="提交报名资格审核" busy={running === 'submit' && '提交中...'} onPress={submit} />
      )}
      {state === 'audited' && (
        <Dark.Button
          look="soft"
          label="撤回报名资格审核"
          busy={running === 'withdraw' && '撤回中...'}
          disabled={isClosed()}
          onPress={withdraw}
        />
      )}
      {state === 'audited' && isClosed() && <Text style={styles.note}>已过报名截止时间，不可撤回</Text>}
      <AppNotice visible={end !== null} {...(end && noticeOf(end))} message={end?.text} onClose={() => setEnd(null)} />
    </>
  );
}

const styles = StyleSheet.create({
  note: { ...TEXT.note, marginTop: -6, color: Dark.skin.muted, textAlign: 'center' },
});
