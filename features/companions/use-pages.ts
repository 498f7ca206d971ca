import { useEffect } from 'react';

import type { PagedList } from '@/core/api/lists';
import { asRecord, asText } from '@/core/api/readers';
import { type Loader, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';

/** The latest reply, with the entries of all pages so far in its `list`. */
type Held<Reply> = Reply & { page: number };

const NO_RECORDS: unknown[] = [];

/** Pages shift while people come online, so a record may come again. One without an id can't be told, and stays. */
function dropRepeats(records: unknown[]): unknown[] {
  const seen = new Set<string>();
  return records.filter((record) => {
    const id = asText(asRecord(record)?.id);
    const isRepeat = id !== '' && seen.has(id);
    seen.add(id);
    return !isRepeat;
  });
}

const join = <Reply extends PagedList>(next: Held<Reply>, held?: Held<Reply>): Held<Reply> => ({
  ...next,
  list: dropRepeats([...(held?.list ?? []), ...next.list]),
});

export type Pages = Omit<ReturnType<typeof usePages>, 'latest' | 'showFirstPage'>;

/**
 * The pages of a grid, begun anew whenever `askPage` is another function; the old records stay until then.
 * No failure is told: a failed first page looks empty, and a failed further one ends the list.
 */
export function usePages<Reply extends PagedList>(askPage: (page: number) => Promise<Reply>) {
  const [load, loader] = useLoader<Held<Reply>>();
  const held = load.is === 'ready' ? load.data : null;
  const step = runningStep(load);

  useEffect(() => {
    void loadFirst(loader, askPage);
  }, [loader, askPage]);

  function loadMore() {
    const now = loader.get();
    if (now.is !== 'ready' || now.data.page >= now.data.last_page) return;
    const page = now.data.page + 1;
    const ended = { ...now.data, list: [], last_page: 0 };
    void loader.more(async () => ({ ...(await askPage(page).catch(() => ended)), page }), join);
  }

  return {
    latest: held,
    records: held?.list ?? NO_RECORDS,
    isLoading: step === 'first',
    isLoadingMore: step === 'more',
    hasMore: held !== null && held.page < held.last_page,
    loadMore,
    reload: () => loadFirst(loader, askPage),
    /** For a first page that was fetched together with something else. */
    showFirstPage: (reply: Reply) => loadFirst(loader, async () => reply),
  };
}

const loadFirst = <Reply extends PagedList>(loader: Loader<Held<Reply>>, askPage: (page: number) => Promise<Reply>) =>
  loader.load('first', async () => join({ ...(await askPage(1)), page: 1 }), { drop: 'if it fails' });
