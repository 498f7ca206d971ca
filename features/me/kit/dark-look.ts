import { StyleSheet } from 'react-native';

export const DARK = {
  text: '#F4F0FF',
  muted: '#9B96C2',
  dim: '#757199',
  accent: '#C9A8FF',
  primary: '#7445F0',
  plate: 'rgba(126, 89, 255, 0.18)',
  line: 'rgba(255, 255, 255, 0.08)',
  danger: '#FF8198',
};

/** What the dark pages of the account draw alike. */
export const darkStyles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: 720, alignSelf: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  card: { padding: 16, borderWidth: 1, borderColor: DARK.line, borderRadius: 18, backgroundColor: '#12153A' },
  input: {
    minHeight: 46,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: DARK.line,
    borderRadius: 12,
    backgroundColor: '#0A0E27',
  },
  longInput: { minHeight: 104, paddingVertical: 12, textAlignVertical: 'top' },
  body: { color: DARK.text, fontSize: 15, lineHeight: 22 },
  title: { color: DARK.text, fontSize: 15, lineHeight: 21, fontWeight: '700' },
  note: { color: DARK.muted, fontSize: 12, lineHeight: 18 },
  error: { color: DARK.danger, fontSize: 13, lineHeight: 19 },
});

/** For a `TabRow`. */
export const darkTabs = StyleSheet.create({
  row: { padding: 4, borderRadius: 22, backgroundColor: 'rgba(255, 255, 255, 0.06)' },
  tab: { flex: 1, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
  selectedTab: { backgroundColor: DARK.primary },
  label: { color: DARK.muted, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  selectedLabel: { color: '#FFFFFF' },
});
