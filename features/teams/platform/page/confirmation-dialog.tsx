import { useStore } from '@/core/store';
import { AppDialog } from '@/ui/overlay/dialog';

import type { TeamsPage } from './teams-page';

export function ConfirmationDialog({ page }: { page: TeamsPage }) {
  const { confirmation, isBusy } = useStore(page.state);

  // The dialog still takes taps while it fades out.
  function submit() {
    const pending = page.state.get().confirmation;
    if (pending) void page.submit(pending.action, pending.body);
  }

  return (
    <AppDialog
      variant="light"
      visible={confirmation !== null}
      title={confirmation?.title}
      message={confirmation?.description}
      actions={[
        { label: '取消', disabled: isBusy, onPress: page.dismiss },
        { label: '确认', variant: 'primary', loading: isBusy, onPress: submit },
      ]}
      onRequestClose={page.dismiss}
    />
  );
}
