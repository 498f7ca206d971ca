import { StyleSheet } from 'react-native';

import { COMPANION_COLORS as COLORS, DARK_CARD } from '@/features/companions/colors';
import { PROFILE_CHECKOUT_TYPOGRAPHY as TYPE } from '@/features/companions/typography';

/** What the dark pages of this area have in common. */
export const shared = StyleSheet.create({
  card: { ...DARK_CARD, gap: 12, padding: 14 },
  /** The frame of a field. */
  box: { padding: 12, borderWidth: 1, borderColor: COLORS.border, borderRadius: 12 },
  column: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1, minWidth: 0 },
  heading: { ...TYPE.heroTitle, color: COLORS.text },
  title: { ...TYPE.sectionTitle, color: COLORS.text },
  strong: { ...TYPE.sectionTitle, color: COLORS.text, fontWeight: '800' },
  body: { ...TYPE.body, color: COLORS.text },
  label: { ...TYPE.body, color: COLORS.secondary },
  support: { ...TYPE.support, color: COLORS.muted },
  link: { ...TYPE.button, color: COLORS.accent },
  price: { color: COLORS.price },
  error: { ...TYPE.body, color: '#FF7A9C' },
  divided: { paddingTop: 12, borderTopWidth: 1, borderColor: COLORS.border },
  pressed: { opacity: 0.7 },
});
