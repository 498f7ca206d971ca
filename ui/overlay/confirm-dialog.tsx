import type { ComponentProps } from 'react';

import { AppDialog } from './dialog';

type AppConfirmDialogProps = Omit<ComponentProps<typeof AppDialog>, 'actions'> & {
  confirmLabel: string;
  /** The confirming button spins, and takes no press. */
  isRunning?: boolean;
  mayConfirm?: boolean;
  mayCancel?: boolean;
  onCancel: () => void;
  onConfirm: () => void;
};

/** "取消" beside one answer. Any other way of closing counts as "取消", unless `onRequestClose` is given. */
export function AppConfirmDialog(props: AppConfirmDialogProps) {
  const { confirmLabel, isRunning, mayConfirm = true, mayCancel = true, onCancel, onConfirm, ...dialog } = props;
  return (
    <AppDialog
      onRequestClose={mayCancel ? onCancel : undefined}
      {...dialog}
      actions={[
        { label: '取消', disabled: !mayCancel, onPress: onCancel },
        { label: confirmLabel, variant: 'primary', loading: isRunning, disabled: !mayConfirm, onPress: onConfirm },
      ]}
    />
  );
}
