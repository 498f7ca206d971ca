import { type Load, failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, hasMore } from '@/core/loading/paging';

import { ListStatus } from './list-status';

type PagingStatusProps = {
  load: Load<Paged<unknown>>;
  loading: string;
  /** Once the last page has come. */
  end: string;
  /** For a failure without words of its own. */
  failed: string;
  onRetry: () => unknown;
};

/** Under the rows of a list that asks for its further pages by itself. A failed pull says nothing. */
export function PagingStatus({ load, loading, end, failed, onRetry }: PagingStatusProps) {
  if (runningStep(load) === 'more') return <ListStatus is="loading" text={loading} />;
  if (lastFailure(load)?.step === 'more') {
    return <ListStatus is="failed" text={failureText(load, failed)} retryLabel="重试" onRetry={onRetry} />;
  }
  return <ListStatus is="end" text={load.is === 'ready' && hasMore(load.data) ? '继续下滑加载' : end} />;
}
