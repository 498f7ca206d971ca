import { StyleSheet } from 'react-native';

import { Light } from '@/ui/kits';

const { text, muted, soft } = Light.skin;

/** What the cards, sheets and dialogs of the registrations have in common beyond the kit. */
export const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1, minWidth: 0, gap: 2 },
  strong: { color: text, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  muted: { color: muted, fontSize: 13, lineHeight: 19 },
  picture: { width: 52, height: 52, borderRadius: 14, backgroundColor: soft },
  line: { height: 1, backgroundColor: Light.skin.line },
  /** A card that tells of a rejection. */
  rejected: { borderColor: '#FFD5DA', backgroundColor: '#FFF1F2' },
});
