import type { MaterialIconName } from '@/ui/icon-names';
import { AppDialog } from '@/ui/overlay/dialog';

type ConfirmDialogProps = {
  visible: boolean;
  icon: MaterialIconName;
  title: string;
  message: string;
  confirmLabel?: string;
  isRunning?: boolean;
  /** False while it can't be closed. */
  mayCancel?: boolean;
  onCancel: () => void;
  onConfirm: () => void;
};

export function ConfirmDialog(props: ConfirmDialogProps) {
  const { confirmLabel = '确定', isRunning, mayCancel = true, onCancel, onConfirm, ...dialog } = props;
  return (
    <AppDialog
      {...dialog}
      variant="light"
      actions={[
        { label: '取消', disabled: !mayCancel, onPress: onCancel },
        { label: confirmLabel, variant: 'primary', loading: isRunning, onPress: onConfirm },
      ]}
      onRequestClose={() => {
        if (mayCancel) onCancel();
      }}
    />
  );
}
