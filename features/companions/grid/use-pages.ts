import { useEffect } from 'react';

import type { PagedList } from '@/core/api/lists';
import { asRecord, asText } from '@/core/api/readers';
import type { Loader } from '@/core/loading/loader';
import { type Paged, hasMore } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';

/** The rows of all pages so far, as they came, and the latest reply for what else it says. */
type Held<Reply> = Paged<unknown> & { reply: Reply };

const NO_RECORDS: unknown[] = [];

/** Pages shift while people come online, so a record may come again. One without an id can't be told, and stays. */
function addNew(held: unknown[], next: unknown[]): unknown[] {
  const idOf = (record: unknown) => asText(asRecord(record)?.id);
  const seen = new Set(held.map(idOf));
  const fresh = next.filter((record) => {
    const id = idOf(record);
    const isRepeat = id !== '' && seen.has(id);
    seen.add(id);
    return !isRepeat;
  });
  return fresh.length > 0 ? [...held, ...fresh] : held;
}

const toPage = <Reply extends PagedList>(reply: Reply, page: number): Held<Reply> => ({
  rows: addNew(NO_RECORDS, reply.list),
  page,
  lastPage: reply.last_page,
  total: reply.total,
  reply,
});

export type Pages = Omit<ReturnType<typeof usePages>, 'latest' | 'showFirstPage'>;

/** The pages of a grid, begun anew whenever `askPage` is another function; the old records stay until then. */
export function usePages<Reply extends PagedList>(askPage: (page: number) => Promise<Reply>) {
  const [load, loader] = useLoader<Held<Reply>>();
  const held = load.is === 'ready' ? load.data : null;

  useEffect(() => {
    void loadFirst(loader, () => askPage(1));
  }, [loader, askPage]);

  function loadMore() {
    const now = loader.get();
    if (now.is !== 'ready' || !hasMore(now.data)) return;
    const page = now.data.page + 1;
    void loader.more(
      async () => toPage(await askPage(page), page),
      (next, before) => ({ ...next, rows: addNew(before.rows, next.rows) }),
    );
  }

  return {
    load,
    latest: held?.reply,
    records: held?.rows ?? NO_RECORDS,
    loadMore,
    reload: () => loadFirst(loader, () => askPage(1)),
    /** For a first page that was fetched together with something else. */
    showFirstPage: (reply: Reply) => loadFirst(loader, async () => reply),
  };
}

const loadFirst = <Reply extends PagedList>(loader: Loader<Held<Reply>>, ask: () => Promise<Reply>) =>
  loader.load('first', async () => toPage(await ask(), 1), { drop: 'if it fails' });
