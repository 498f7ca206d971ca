import type { ComponentProps } from 'react';

import { AppDialog } from './dialog';

type AppNoticeProps = Omit<ComponentProps<typeof AppDialog>, 'actions' | 'onRequestClose'> & { onClose: () => void };

/** Tells one thing, and is closed with "知道了" or in any other way. */
export const AppNotice = ({ onClose, ...dialog }: AppNoticeProps) => (
  <AppDialog
    {...dialog}
    actions={[{ label: '知道了', variant: 'primary', onPress: onClose }]}
    onRequestClose={onClose}
  />
);
