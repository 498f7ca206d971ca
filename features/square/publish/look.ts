import { StyleSheet } from 'react-native';

import { createKit } from '@/ui/skinned/create-kit';
import { TEXT } from '@/ui/text-sizes';

export const ACCENT = '#8E4DFF';

/** The shared pieces on the dark page where a post is written. */
export const Publish = createKit({
  text: '#F4F6FF',
  muted: '#9AA3C7',
  card: 'rgba(255, 255, 255, 0.05)',
  line: 'rgba(160, 170, 230, 0.18)',
  inset: 'rgba(255, 255, 255, 0.05)',
  main: ACCENT,
  onMain: '#FFFFFF',
  soft: 'rgba(142, 77, 255, 0.18)',
  onSoft: '#D6C1FF',
  danger: '#FF8A8E',
});

export const { skin } = Publish;

/** How far a button pales while it is pressed, and where it can't be. */
export const paling = (disabled: number) => ({ pressed: { opacity: 0.72 }, disabled: { opacity: disabled } });

export const look = StyleSheet.create({
  /** Of what is pressed as a whole. */
  card: { borderWidth: 1, borderColor: skin.line, borderRadius: 12, backgroundColor: skin.card },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1, minWidth: 0 },
  title: { ...TEXT.label, color: skin.text, fontWeight: '700' },
  note: { ...TEXT.note, color: skin.muted },
});
