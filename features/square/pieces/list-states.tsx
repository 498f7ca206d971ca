import type { ComponentProps } from 'react';

import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { ListStatus } from '@/ui/list/list-status';
import { PageState } from '@/ui/page/page-state';

import type { PagedList } from '../use-paged-list';
import { Square } from './look';

type List = Pick<PagedList<{ id: string }>, 'load' | 'failed' | 'start' | 'loadMore'>;

type ListEmptyProps = Pick<ComponentProps<typeof PageState>, 'icon' | 'kit'> & {
  list: List;
  loadingText: string;
  emptyText: string;
};

/** In the place of rows: they are on their way, could not be had, or there are none. */
export function ListEmpty({ list, loadingText, emptyText, icon, kit = Square }: ListEmptyProps) {
  if (runningStep(list.load)) return <PageState is="loading" kit={kit} text={loadingText} />;
  const failure = lastFailure(list.load);
  if (!failure) return <PageState is="empty" kit={kit} icon={icon} text={emptyText} />;
  const text = errorText(failure.error, list.failed);
  return <PageState is="failed" kit={kit} icon={icon} text={text} actionLabel="重试" onActionPress={list.start} />;
}

/** Under the last row: what became of a further page. */
export function ListFoot({ list: { load, failed, loadMore } }: { list: List }) {
  if (load.is !== 'ready' || load.data.rows.length === 0) return null;
  if (load.running === 'more') return <ListStatus is="loading" text="" />;
  if (load.failed?.step !== 'more') return null;
  return <ListStatus is="failed" text={errorText(load.failed.error, failed)} retryLabel="重试" onRetry={loadMore} />;
}
