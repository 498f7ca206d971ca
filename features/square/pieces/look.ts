import { StyleSheet } from 'react-native';

import { createKit } from '@/ui/skinned/create-kit';
import { TEXT } from '@/ui/text-sizes';

export const SquareColors = Object.freeze({
  ground: '#F7F8FC',
  surface: '#FFFFFF',
  /** A box inside a card. */
  inset: '#F3F4FA',
  line: '#E8EAF3',
  text: '#20213A',
  muted: '#63667F',
  accent: '#8E4DFF',
  accentSoft: '#F1EAFF',
  vip: '#A96B00',
  liked: '#E85268',
});

/** The shared pieces in the square's colours; who publishes does so on a dark page. */
export const Square = createKit({
  text: SquareColors.text,
  muted: SquareColors.muted,
  card: SquareColors.surface,
  line: SquareColors.line,
  inset: SquareColors.inset,
  main: SquareColors.accent,
  onMain: '#FFFFFF',
  soft: SquareColors.accentSoft,
  onSoft: SquareColors.accent,
  danger: '#C4383A',
});

export const squareStyles = StyleSheet.create({
  /** The one column of a page, centred in a wide window. */
  column: { flex: 1, width: '100%', maxWidth: 720, alignSelf: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  body: { ...TEXT.label, color: SquareColors.text },
  small: { ...TEXT.note, color: SquareColors.muted },
  heading: { ...TEXT.title, color: SquareColors.text, fontWeight: '800' },
});
