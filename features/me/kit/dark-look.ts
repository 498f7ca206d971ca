import { StyleSheet } from 'react-native';

import { Dark } from '@/ui/kits';
import { TEXT } from '@/ui/text-sizes';

/** Behind what is chosen or switched on; the kit's main buttons have it too. */
export const CHOSEN = '#7C3AED';

const { text, muted } = Dark.skin;

/** How the dark pages of the account lay out and write what the kit has no piece for. */
export const darkStyles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: 720, alignSelf: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  body: { ...TEXT.label, color: text },
  title: { ...TEXT.label, color: text, fontWeight: '700' },
  note: { ...TEXT.note, color: muted },
});
