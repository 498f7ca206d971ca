import { type AccountWork, beginAccountWork } from '@/core/account/work';
import { tellFailure } from '@/shell/access/failures';
import { openRoute } from '@/ui/page/open-route';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { postRoute } from '../open';

type Parting = {
  /** Resolves with the service's word on it. */
  send: (work: AccountWork) => Promise<string>;
  take: () => void;
  failed: string;
};

/** Hiding, blocking and reporting: whoever does one of them is done with the post, and goes back to the feed. */
export function useParting(id: string) {
  const [running, run] = useDeeds(null);

  async function part(deed: Parting) {
    const end = await run('part', {
      ...deed,
      prepare: () => beginAccountWork(),
      done: (said) => said ?? '',
      doubt: '可能已经生效，可以再试一次',
      isHarmless: true,
    });
    if (!end?.isSeen) return;
    if (end.is !== 'done') return tellFailure(end.error, deed.failed, postRoute(id));
    toastEnd(end);
    openRoute('/square');
  }

  return [running !== null, part] as const;
}
