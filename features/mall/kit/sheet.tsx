import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';

import { MALL_COLORS } from './tokens';

/** A sheet with fields, which rises above the keyboard. */
export function MallSheet(drawer: ComponentProps<typeof AppBottomDrawer>) {
  return (
    <AppBottomDrawer
      variant="light"
      maxHeight="92%"
      keyboardBehavior="padding"
      keyboardVerticalOffset={0}
      titleStyle={styles.title}
      {...drawer}
    />
  );
}

const styles = StyleSheet.create({
  title: { color: MALL_COLORS.ink, fontWeight: '700' },
});
