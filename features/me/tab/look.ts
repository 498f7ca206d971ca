import { StyleSheet } from 'react-native';

import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

/** Behind a glyph in the accent colour. */
export const PLATE_COLOR = '#F1EAFF';

export const tabStyles = StyleSheet.create({
  card: { borderRadius: HOME_LAYOUT.radius, backgroundColor: HOME_COLORS.surface },
  centred: { alignItems: 'center', justifyContent: 'center' },
});
