import { useRef } from 'react';

import { createTournamentTeam } from '@/features/teams/temporary-api';
import { getMyTournamentTeams } from '@/features/tournaments/api';
import { useDeeds } from '@/ui/page/use-deeds';

const LATEST = { page: 1, limit: 10, role: 'all', audit_status: '' };

const readMine = async () => (await getMyTournamentTeams(LATEST)).list.map(({ team }) => team);

/** The page shows nothing of a new team: only the user's own teams tell of it where the answer is lost. */
export function useFounding() {
  const [running, run] = useDeeds(null);
  /** The ids of those before the last attempt. */
  const known = useRef<string[] | null>(null);

  const found = (team: { team_name: string; [field: string]: string }) =>
    run('found', {
      // Without them a lost answer could never be cleared up.
      prepare: async () => {
        known.current = (await readMine()).map(({ team_id }) => team_id);
      },
      send: () => createTournamentTeam(team),
      isDone: async () =>
        (await readMine()).some(
          ({ team_id, team_name }) => team_name === team.team_name && known.current?.includes(team_id) === false,
        ),
      done: () => '赛事临时战队创建成功，可继续邀请队员报名参赛',
      failed: '创建赛事临时战队失败',
    });

  return [running !== null, found] as const;
}
