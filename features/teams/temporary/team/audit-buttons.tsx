import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';
import { submitTournamentTeamAudit, withdrawTournamentTeamAudit } from '@/features/tournaments/api';
import type { TournamentTeam, TournamentTeamDetail } from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';

import { COLORS } from '../kit/colors';
import { type Result, ResultDialog } from '../kit/result-dialog';
import { auditStateOf, isTimestampExpired } from './rules';

type AuditButtonsProps = {
  teamId: string;
  detail: TournamentTeamDetail;
  onChange: (fields: Partial<TournamentTeam>) => void;
  onReload: () => unknown;
};

/** The captain hands a full team in for its qualification check, and may take it back until the signup ends. */
export function AuditButtons({ teamId, detail, onChange, onReload }: AuditButtonsProps) {
  const [running, run] = useAction<'submit' | 'withdraw'>();
  const [result, setResult] = useState<Result | null>(null);
  const state = auditStateOf(detail);
  const isClosed = () => isTimestampExpired(detail.category.signup_end_time);

  const succeed = (message: string) => setResult({ title: '操作成功', message });
  const fail = (message: string) => setResult({ title: '提交失败', message, hasFailed: true });

  const submit = () =>
    run('submit', async (isHere) => {
      try {
        const { msg, data } = await submitTournamentTeamAudit({ team_id: teamId });
        if (!isHere()) return;
        succeed(msg);
        if (data) onChange(data);
        else onReload();
      } catch (error) {
        fail(errorText(error, '报名资格审核提交失败，请重试'));
      }
    });

  const withdraw = () =>
    run('withdraw', async (isHere) => {
      // The signup may have ended since the button was drawn.
      if (isClosed()) return;
      try {
        await withdrawTournamentTeamAudit({ team_id: teamId });
        if (!isHere()) return;
        succeed('已撤回报名资格审核');
        onReload();
      } catch (error) {
        fail(errorText(error, '报名资格审核撤回失败'));
      }
    });

  return (
    <>
      {state === 'ready' && (
        <Dark.Button
          label={running === 'submit' ? '提交中...' : '提交报名资格审核'}
          busy={running === 'submit'}
          onPress={submit}
        />
      )}
      {state === 'audited' && (
        <Dark.Button
          look="soft"
          label={running === 'withdraw' ? '撤回中...' : '撤回报名资格审核'}
          busy={running === 'withdraw'}
          disabled={isClosed()}
          onPress={withdraw}
        />
      )}
      {state === 'audited' && isClosed() && <Text style={styles.note}>已过报名截止时间，不可撤回</Text>}
      <ResultDialog result={result} successIcon="shield-check-outline" label="知道了" onClose={() => setResult(null)} />
    </>
  );
}

const styles = StyleSheet.create({
  note: { marginTop: -6, color: COLORS.soft, fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
