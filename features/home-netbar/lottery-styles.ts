/*
 * Keeps the lottery's colours, text styles and box shapes together, so that views combine them in
 * style arrays instead of repeating numbers. `disabled` sets nothing but the opacity and is meant
 * to lie over another style.
 */
import { StyleSheet } from 'react-native';

import { HOME_COLORS } from '@/ui/tokens';

/**
 * Must stand above the style sheet: `confirm` reads `line` while the sheet is being built, and a
 * const can't be read before its declaration has run.
 */
export const LOTTERY_COLORS = Object.freeze({ line: '#E9E2FA', wash: '#F6F1FF', warm: '#B45309' });

/** The look of the lottery, which the venue list and the owner's pages share. */
export const netbarLotteryStyles = StyleSheet.create({
  section: { gap: 14 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { color: HOME_COLORS.text, fontSize: 18, lineHeight: 26, fontWeight: '800' },
  label: { color: HOME_COLORS.text, fontSize: 15, lineHeight: 22, fontWeight: '700' },
  note: { color: HOME_COLORS.secondary, fontSize: 12, lineHeight: 18 },
  error: { color: '#C4383A', fontSize: 13, lineHeight: 18 },
  link: { color: HOME_COLORS.primary, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  button: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 18,
    borderRadius: 22,
    backgroundColor: HOME_COLORS.primary,
  },
  white: { color: '#FFFFFF', fontSize: 15, lineHeight: 22, fontWeight: '700' },
  disabled: { opacity: 0.4 },
  confirm: {
    gap: 10,
    padding: 14,
    borderWidth: 1,
    borderColor: LOTTERY_COLORS.line,
    borderRadius: 16,
    backgroundColor: HOME_COLORS.surface,
  },
});
