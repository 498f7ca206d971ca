import type { ComponentProps } from 'react';

import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';

import { MALL_COLORS } from './tokens';

/** A sheet with fields, which rises above the keyboard. */
export const MallSheet = (drawer: ComponentProps<typeof AppBottomDrawer>) => (
  <AppBottomDrawer
    variant="light"
    maxHeight="92%"
    keyboardBehavior="padding"
    keyboardVerticalOffset={0}
    titleStyle={{ color: MALL_COLORS.ink }}
    {...drawer}
  />
);
