import { useState } from 'react';

import { errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';
import { applyTournamentTeam } from '@/features/tournaments/api';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';

import { type Result, ResultDialog } from '../kit/result-dialog';

type ApplyButtonProps = { teamId: string; role: string; onReload: () => Promise<void> };

/** Drawn for every role: its dialog outlasts the role that the user applied in. */
export function ApplyButton({ teamId, role, onReload }: ApplyButtonProps) {
  const [running, run] = useAction();
  const [result, setResult] = useState<Result | null>(null);

  const apply = () =>
    run('apply', async (isHere) => {
      try {
        await applyTournamentTeam({ team_id: teamId });
        if (isHere()) await onReload();
        setResult({ title: '申请已提交', message: '入队申请已提交，请等待队长审核' });
      } catch (error) {
        setResult({ title: '申请失败', message: errorText(error, '申请加入队伍失败'), hasFailed: true });
      }
    });

  function confirm() {
    setResult(null);
    if (result?.message.includes('实名认证')) openRoute('/me/verification');
  }

  return (
    <>
      {role === 'applicant' && <Dark.Button disabled label="已申请" />}
      {role === 'none' && <Dark.Button label={running ? '申请中...' : '申请加入'} busy={!!running} onPress={apply} />}
      <ResultDialog
        result={result}
        successIcon="account-check-outline"
        onClose={() => setResult(null)}
        onConfirm={confirm}
      />
    </>
  );
}
