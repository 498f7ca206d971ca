import { useCallback, useEffect } from 'react';

import type { Deed } from '@/core/deeds';
import { Refusal } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { getTournamentTeamDetail } from '@/features/teams/temporary-api';
import type { TournamentTeam, TournamentTeamDetail } from '@/features/tournaments/records';
import { useDeeds } from '@/ui/page/use-deeds';

type Change<Result> = Omit<Deed<Result>, 'isDone'> & {
  /** Whether the team, as it is read afterwards, shows it done. */
  isSeenIn: (now: TournamentTeamDetail) => boolean;
};

export type Team = ReturnType<typeof useTeam>;

/** A temporary team, and whatever its captain, a member or a guest sets going there, one thing at a time. */
export function useTeam(teamId: string) {
  const [load, loader] = useLoader<TournamentTeamDetail>();
  const readAgain = useCallback(async () => {
    const ask = async (signal: AbortSignal) => {
      if (!teamId) throw new Refusal('缺少战队信息');
      return getTournamentTeamDetail({ team_id: teamId }, { signal });
    };
    await loader.load('quiet', ask);
  }, [teamId, loader]);
  const [running, run] = useDeeds({ get: loader.get, readAgain });
  useEffect(() => void readAgain(), [readAgain]);

  return {
    teamId,
    load,
    running,
    readAgain,

    change: <Result>(name: string, { isSeenIn, ...deed }: Change<Result>) =>
      run(name, {
        ...deed,
        isDone: () => {
          const now = loader.get();
          return now.is === 'ready' && isSeenIn(now.data);
        },
      }),

    /** Puts into the team on show what is known of it by now. */
    edit: (fields: Partial<TournamentTeam>) => {
      loader.change((held) => ({ ...held, team: held.team && { ...held.team, ...fields } }));
      // A reply that is still on its way tells of the time before.
      if (loader.busy) void readAgain();
    },
  };
}
