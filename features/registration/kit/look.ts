import { StyleSheet } from 'react-native';

import { Light } from '@/ui/kits';
import { TEXT } from '@/ui/text-sizes';

const { text, muted, soft } = Light.skin;

/** What the cards, sheets and dialogs of the registrations have in common beyond the kit. */
export const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1, minWidth: 0, gap: 2 },
  strong: { ...TEXT.label, color: text, fontWeight: '800' },
  muted: { ...TEXT.small, color: muted },
  picture: { width: 52, height: 52, borderRadius: 14, backgroundColor: soft },
  line: { height: 1, backgroundColor: Light.skin.line },
  /** A card that tells of a rejection. */
  rejected: { borderColor: '#FFD5DA', backgroundColor: '#FFF1F2' },
});
