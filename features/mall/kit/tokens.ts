import { StyleSheet } from 'react-native';

import { createKit } from '@/ui/skinned/create-kit';
import { TEXT } from '@/ui/text-sizes';

export const MALL_COLORS = Object.freeze({
  primary: '#7828F5',
  primarySoft: '#EEE4FF',
  background: '#F7F4FF',
  surface: '#FFFFFF',
  ink: '#28164F',
  muted: '#655A79',
  line: '#E9E0FA',
  warning: '#A64D37',
  success: '#2E8B57',
});

const { primary, primarySoft, background, surface, ink, muted, line, warning } = MALL_COLORS;
const OFF = '#ECEAF0';

/** The shared pieces in the mall's colours. */
export const Mall = createKit({
  text: ink,
  muted,
  card: surface,
  line,
  inset: background,
  main: primary,
  onMain: surface,
  soft: primarySoft,
  onSoft: primary,
  danger: warning,
  states: {
    pressed: { opacity: 0.82 },
    disabled: { borderColor: OFF, backgroundColor: OFF },
    disabledLabel: muted,
  },
});

/** A style: the centred column that a page's content stands in, at most 760 wide between its insets. */
export const MALL_COLUMN = Object.freeze({ width: '100%', maxWidth: 792, alignSelf: 'center', paddingHorizontal: 16 });

/** Texts and rows that stand on most pages. */
export const look = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fill: { flex: 1, minWidth: 0 },
  /** A block of its own within a card. */
  inset: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: background },
  /** A row that is pressed to choose what a field would hold. */
  field: { ...Mall.fieldFrame, paddingVertical: 10 },
  /** Behind a glyph. */
  disc: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: primarySoft,
  },
  strong: { ...TEXT.body, color: ink, fontWeight: '700' },
  body: { ...TEXT.body, color: ink },
  label: { ...TEXT.body, color: muted },
  note: { ...TEXT.small, color: muted },
  small: { ...TEXT.note, color: muted },
  link: { ...TEXT.small, color: primary, fontWeight: '700' },
  price: { ...TEXT.title, color: primary, fontWeight: '800' },
});
