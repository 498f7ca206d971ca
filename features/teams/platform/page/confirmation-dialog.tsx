import { useStore } from '@/core/store';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';

import type { TeamsPage } from './teams-page';

export function ConfirmationDialog({ page }: { page: TeamsPage }) {
  const { confirmation } = useStore(page.state);
  const isBusy = useStore(page.deeds).running !== null;

  // The dialog still takes taps while it fades out.
  function submit() {
    const pending = page.state.get().confirmation;
    if (pending) void page.submit(pending.action, pending.body);
  }

  return (
    <AppConfirmDialog
      variant="light"
      visible={confirmation !== null}
      title={confirmation?.title}
      message={confirmation?.description}
      confirmLabel="确认"
      isRunning={isBusy}
      mayCancel={!isBusy}
      onCancel={page.dismiss}
      onConfirm={submit}
    />
  );
}
