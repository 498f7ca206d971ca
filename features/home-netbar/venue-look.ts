import { StyleSheet } from 'react-native';

import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

export const LOTTERY_COLORS = Object.freeze({ line: '#E9E2FA', wash: '#F6F1FF', warm: '#B45309' });

/** What the kit has no piece for: the rows and texts of a venue's panels, on the players' side and the owner's. */
export const netbarLotteryStyles = StyleSheet.create({
  section: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  /** A row whose ends lie apart. */
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  grow: { flex: 1, minWidth: 0 },
  title: { ...TEXT.heading, color: HOME_COLORS.text, fontWeight: '800' },
  label: { ...TEXT.label, color: HOME_COLORS.text, fontWeight: '700' },
  text: { ...TEXT.body, color: HOME_COLORS.text },
  note: { ...TEXT.small, color: HOME_COLORS.secondary },
  /** A box inside a card. */
  wash: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: LOTTERY_COLORS.wash },
  centred: { textAlign: 'center' },
});
