import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';

import { MALL_COLORS, MALL_COLUMN } from '../kit/tokens';

/** A sheet with fields, as wide as the page's column. */
export function Sheet({ contentStyle, ...drawer }: ComponentProps<typeof AppBottomDrawer>) {
  return (
    <AppBottomDrawer
      variant="light"
      maxHeight="92%"
      keyboardBehavior="padding"
      keyboardVerticalOffset={0}
      titleStyle={styles.title}
      contentStyle={[MALL_COLUMN, contentStyle]}
      {...drawer}
    />
  );
}

const styles = StyleSheet.create({
  title: { color: MALL_COLORS.ink, fontWeight: '700' },
});
