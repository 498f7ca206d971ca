import type { MaterialIconName } from '@/ui/icon-names';
import { AppDialog } from '@/ui/overlay/dialog';

import { COLORS } from './colors';

export type Result = { title: string; message: string; hasFailed?: boolean };

type ResultDialogProps = {
  /** Null while there is nothing to tell. */
  result: Result | null;
  successIcon: MaterialIconName;
  failureColor?: string;
  label?: string;
  onClose: () => void;
  /** Where the button does more than the system back. */
  onConfirm?: () => void;
};

/** Tells how an action ended. */
export function ResultDialog(props: ResultDialogProps) {
  const { result, successIcon, failureColor = COLORS.red, label = 'OK', onClose, onConfirm = onClose } = props;
  return (
    <AppDialog
      visible={result !== null}
      title={result?.title}
      message={result?.message}
      icon={result?.hasFailed ? 'alert-circle-outline' : successIcon}
      iconBackgroundColor={result?.hasFailed ? failureColor : COLORS.green}
      actions={[{ label, variant: 'primary', onPress: onConfirm }]}
      onRequestClose={onClose}
    />
  );
}
