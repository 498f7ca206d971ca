import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import { PAGE_MAX_CONTENT_WIDTH } from '@/ui/page/page-metrics';

export const LEVEL_COLORS = { accent: '#C9A8FF', muted: '#9B96C2', line: 'rgba(255, 255, 255, 0.08)' };
export const PLATE_SIZE = 40;

export const IconPlate = ({ icon }: { icon: ComponentProps<typeof MaterialCommunityIcons>['name'] }) => (
  <View style={styles.plate}>
    <MaterialCommunityIcons name={icon} size={21} color={LEVEL_COLORS.accent} />
  </View>
);

/** What the log and the rules draw alike. */
export const levelStyles = StyleSheet.create({
  column: { width: '100%', maxWidth: PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 14 },
  texts: { flex: 1, minWidth: 0, gap: 3 },
  title: { color: '#F4F0FF', fontSize: 15, lineHeight: 21, fontWeight: '700' },
  note: { color: LEVEL_COLORS.muted, fontSize: 13, lineHeight: 20 },
});

const styles = StyleSheet.create({
  plate: {
    width: PLATE_SIZE,
    height: PLATE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: PLATE_SIZE / 2,
    backgroundColor: 'rgba(126, 89, 255, 0.18)',
  },
});
