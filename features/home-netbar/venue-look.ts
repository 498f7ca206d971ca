import { StyleSheet } from 'react-native';

import { HOME_COLORS } from '@/ui/tokens';

export const LOTTERY_COLORS = Object.freeze({ line: '#E9E2FA', wash: '#F6F1FF', warm: '#B45309' });

/** What the kit has no piece for: the rows and texts of a venue's panels, on the players' side and the owner's. */
export const netbarLotteryStyles = StyleSheet.create({
  section: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  /** A row whose ends lie apart. */
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  grow: { flex: 1, minWidth: 0 },
  title: { color: HOME_COLORS.text, fontSize: 18, lineHeight: 26, fontWeight: '800' },
  label: { color: HOME_COLORS.text, fontSize: 15, lineHeight: 22, fontWeight: '700' },
  text: { color: HOME_COLORS.text, fontSize: 14, lineHeight: 22 },
  note: { color: HOME_COLORS.secondary, fontSize: 13, lineHeight: 19 },
  /** A box inside a card. */
  wash: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: LOTTERY_COLORS.wash },
  centred: { textAlign: 'center' },
});
