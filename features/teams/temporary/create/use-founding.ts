import { useRef } from 'react';

import { useLoader } from '@/core/loading/use-loader';
import { createTournamentTeam } from '@/features/teams/temporary-api';
import { getMyTournamentTeams } from '@/features/tournaments/api';
import type { MyTournamentTeamItem } from '@/features/tournaments/records';
import { useDeeds } from '@/ui/page/use-deeds';

const LATEST = { page: 1, limit: 10, role: 'all', audit_status: '' };
const FOUNDED = '赛事临时战队创建成功，可继续邀请队员报名参赛';

/** The page shows nothing of a new team: only the user's own teams tell of it where the answer is lost. */
export function useFounding() {
  const [, mine] = useLoader<MyTournamentTeamItem[]>();
  const readMine = () => mine.load('quiet', async (signal) => (await getMyTournamentTeams(LATEST, { signal })).list);
  const [running, run] = useDeeds({ get: mine.get, readAgain: readMine });
  /** The ids of those before the last attempt. */
  const known = useRef<string[] | null>(null);

  function teamsNow() {
    const now = mine.get();
    return now.is === 'ready' ? now.data.map(({ team }) => team) : null;
  }

  async function found(team: { team_name: string; [field: string]: string }) {
    const isNew = (id: string) => known.current?.includes(id) === false;
    const isFounded = () =>
      !!teamsNow()?.some(({ team_id, team_name }) => team_name === team.team_name && isNew(team_id));
    const end = await run('found', {
      prepare: async () => {
        await readMine();
        known.current = teamsNow()?.map(({ team_id }) => team_id) ?? null;
      },
      send: () => createTournamentTeam(team),
      take: () => {},
      isDone: isFounded,
      done: () => FOUNDED,
      failed: '创建赛事临时战队失败',
    });
    if (!end) return null;
    return end.is === 'done' || isFounded() ? { isDone: true, text: FOUNDED } : { isDone: false, text: end.text };
  }

  return [running !== null, found] as const;
}
