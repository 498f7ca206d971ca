import { type ComponentProps, type ReactNode, useCallback, useEffect } from 'react';

import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { Home } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';

type VenueListPanelProps<T> = {
  venueId: number;
  /** Must keep its identity: a new one loads again. */
  ask: (venueId: number) => Promise<{ items: T[] }>;
  loadingText: string;
  failureText: string;
  empty: Pick<ComponentProps<typeof PageState>, 'icon' | 'text' | 'hint'>;
  children: (items: T[]) => ReactNode;
};

/** The first page of something that a venue lists. A lapsed login is a failure like any other here. */
export function VenueListPanel<T>({ venueId, ask, loadingText, failureText, empty, children }: VenueListPanelProps<T>) {
  const [load, loader] = useLoader<{ items: T[] }>();
  const reload = useCallback(
    () => void loader.load('first', () => ask(venueId), { drop: 'now' }),
    [loader, ask, venueId],
  );
  useEffect(reload, [reload]);

  switch (load.is) {
    case 'loading':
      return <PageState is="loading" kit={Home} text={loadingText} />;
    case 'failed':
      return (
        <PageState
          is="failed"
          kit={Home}
          text={errorText(load.error, failureText)}
          actionLabel="重新加载"
          onActionPress={reload}
        />
      );
    case 'ready':
      return load.data.items.length > 0 ? children(load.data.items) : <PageState is="empty" kit={Home} {...empty} />;
  }
}
