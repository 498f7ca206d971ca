import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { Dark } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';

type WaitingProps = { load: Load<unknown>; loading: string; failed: string; retryLabel?: string; onRetry: () => void };

/** What a page of this area shows in place of its content: that it loads, or why it didn't. */
export const Waiting = ({ load, loading, failed, retryLabel = '重新加载', onRetry }: WaitingProps) =>
  load.is === 'failed' ? (
    <PageState
      is="failed"
      kit={Dark}
      text={errorText(load.error, failed)}
      actionLabel={retryLabel}
      onActionPress={onRetry}
    />
  ) : (
    <PageState is="loading" kit={Dark} text={loading} />
  );
