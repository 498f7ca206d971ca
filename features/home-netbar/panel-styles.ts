import { StyleSheet } from 'react-native';

import { HOME_COLORS } from '@/ui/tokens';

/** What a venue's panels share, on the players' side and the owner's. */
export const panelStyles = StyleSheet.create({
  stack: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  grow: { flex: 1 },
  title: { color: HOME_COLORS.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  name: { color: HOME_COLORS.text, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  text: { color: HOME_COLORS.text, fontSize: 14, lineHeight: 22 },
  note: { color: HOME_COLORS.secondary, fontSize: 13, lineHeight: 19 },
  error: { color: '#C4383A', fontSize: 13, lineHeight: 19 },
  box: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: '#F7F3FF' },
  field: {
    minHeight: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: HOME_COLORS.muted,
    borderRadius: 12,
    backgroundColor: '#F8F8FF',
    color: HOME_COLORS.text,
    fontSize: 14,
  },
});
