import { StyleSheet } from 'react-native';

export const COLORS = {
  text: '#F4F6FF',
  muted: '#9AA3C7',
  faint: '#6F789E',
  accent: '#8E4DFF',
  accentText: '#D6C1FF',
  accentTint: 'rgba(142, 77, 255, 0.18)',
  surface: 'rgba(255, 255, 255, 0.05)',
  line: 'rgba(160, 170, 230, 0.18)',
  danger: '#FF8A8E',
};

export const look = StyleSheet.create({
  card: { borderWidth: 1, borderColor: COLORS.line, borderRadius: 14, backgroundColor: COLORS.surface },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1, minWidth: 0 },
  title: { color: COLORS.text, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  note: { color: COLORS.muted, fontSize: 12, lineHeight: 18 },
  pressed: { opacity: 0.72 },
});
