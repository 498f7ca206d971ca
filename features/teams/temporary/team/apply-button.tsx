import { useState } from 'react';

import { failureTitle } from '@/core/deeds';
import { applyTournamentTeam } from '@/features/teams/temporary-api';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';

import { type Result, ResultDialog } from '../kit/result-dialog';
import type { Team } from './use-team';

/** Drawn for every role: its dialog outlasts the role that the user applied in. */
export function ApplyButton({ team, role }: { team: Team; role: string }) {
  const [result, setResult] = useState<Result | null>(null);

  async function apply() {
    const end = await team.change('apply', {
      send: () => applyTournamentTeam({ team_id: team.teamId }),
      isSeenIn: (now) => now.current_user_role === 'applicant',
      done: () => '入队申请已提交，请等待队长审核',
      failed: '申请加入队伍失败',
    });
    if (!end) return;
    const hasFailed = end.is !== 'done';
    setResult({ title: hasFailed ? failureTitle(end, '申请失败') : '申请已提交', message: end.text, hasFailed });
  }

  function confirm() {
    setResult(null);
    if (result?.hasFailed && result.message.includes('实名认证')) openRoute('/me/verification');
  }

  return (
    <>
      {role === 'applicant' && <Dark.Button disabled label="已申请" />}
      {role === 'none' && (
        <Dark.Button label="申请加入" busy={team.running === 'apply' && '申请中...'} onPress={apply} />
      )}
      <ResultDialog
        result={result}
        successIcon="account-check-outline"
        onClose={() => setResult(null)}
        onConfirm={confirm}
      />
    </>
  );
}
