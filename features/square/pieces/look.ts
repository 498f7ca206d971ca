import { StyleSheet } from 'react-native';

export const SquareColors = Object.freeze({
  ground: '#F7F8FC',
  surface: '#FFFFFF',
  /** A box inside a card. */
  inset: '#F3F4FA',
  line: '#E8EAF3',
  text: '#20213A',
  muted: '#777A98',
  accent: '#8E4DFF',
  accentSoft: '#F1EAFF',
  vip: '#A96B00',
  liked: '#E85268',
});

export const squareStyles = StyleSheet.create({
  /** The one column of a page, centred in a wide window. */
  column: { flex: 1, width: '100%', maxWidth: 720, alignSelf: 'center' },
  card: {
    gap: 10,
    padding: 14,
    borderWidth: 1,
    borderColor: SquareColors.line,
    borderRadius: 16,
    backgroundColor: SquareColors.surface,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  body: { color: SquareColors.text, fontSize: 15, lineHeight: 23 },
  small: { color: SquareColors.muted, fontSize: 12, lineHeight: 17 },
  heading: { color: SquareColors.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
});
