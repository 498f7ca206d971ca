import { StyleSheet } from 'react-native';

export const COLORS = {
  ground: '#050A18',
  card: 'rgba(255, 255, 255, 0.06)',
  line: 'rgba(255, 255, 255, 0.1)',
  plate: 'rgba(126, 89, 255, 0.2)',
  text: '#F4F0FF',
  muted: '#A9A4CC',
  accent: '#C9A8FF',
  gain: '#F75BC9',
  loss: '#7DDCFF',
};

export const look = StyleSheet.create({
  card: { padding: 14, borderWidth: 1, borderColor: COLORS.line, borderRadius: 16, backgroundColor: COLORS.card },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  /** The part of a row that takes what the others leave. */
  texts: { flex: 1, minWidth: 0, gap: 4 },
  title: { color: COLORS.text, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  text: { color: COLORS.text, fontSize: 13, lineHeight: 19 },
  note: { color: COLORS.muted, fontSize: 12, lineHeight: 18 },
  pressed: { opacity: 0.72 },
});
