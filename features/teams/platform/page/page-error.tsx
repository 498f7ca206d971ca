import { useStore } from '@/core/store';
import { FailureNotice } from '@/ui/list/failure-notice';

import type { TeamsPage } from './teams-page';

/** What went wrong in the form, else in the load. */
export function PageError({ page }: { page: TeamsPage }) {
  const { error, isBusy } = useStore(page.state);
  const text = useStore(page.form.state).error || error;
  return !!text && <FailureNotice text={text} retryLabel="重新加载" onRetry={isBusy ? undefined : page.reload} />;
}
