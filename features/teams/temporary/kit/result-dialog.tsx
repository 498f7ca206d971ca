import type { MaterialIconName } from '@/ui/icon-names';
import { AppDialog } from '@/ui/overlay/dialog';

/** Behind the icon of a dialog. */
export const PLATES = { green: '#16A34A', red: '#DC2626', darkRed: '#991B1B' };

export type Result = { title: string; message: string; hasFailed?: boolean };

type ResultDialogProps = {
  /** Null while there is nothing to tell. */
  result: Result | null;
  successIcon: MaterialIconName;
  failureColor?: string;
  onClose: () => void;
  /** Where the button does more than the system back. */
  onConfirm?: () => void;
};

/** Tells how an action ended. */
export function ResultDialog(props: ResultDialogProps) {
  const { result, successIcon, failureColor = PLATES.red, onClose, onConfirm = onClose } = props;
  return (
    <AppDialog
      visible={result !== null}
      title={result?.title}
      message={result?.message}
      icon={result?.hasFailed ? 'alert-circle-outline' : successIcon}
      iconBackgroundColor={result?.hasFailed ? failureColor : PLATES.green}
      actions={[{ label: 'OK', variant: 'primary', onPress: onConfirm }]}
      onRequestClose={onClose}
    />
  );
}
