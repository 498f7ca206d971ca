/*
 * Draws a short text on a rounded, tinted ground. The tone picks both the text colour and the
 * ground from one table, so the two can't be mixed up.
 */
import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

const TONES = {
  grey: { color: HOME_COLORS.secondary, backgroundColor: '#F1F3FA' },
  violet: { color: HOME_COLORS.primary, backgroundColor: '#F1EAFF' },
  green: { color: '#0F7552', backgroundColor: '#E1F7EC' },
  amber: { color: '#9A5A09', backgroundColor: '#FFF5D6' },
  red: { color: '#C4383A', backgroundColor: '#FFECEB' },
  blue: { color: '#2563D9', backgroundColor: '#E5EEFF' },
};

/**
 * Derived from the table, so a new entry there is at once a valid tone.
 */
export type PillTone = keyof typeof TONES;

/** A word or two on a tinted ground: a state, a tag, a count. */
export function Pill({ text, tone = 'grey' }: { text: string; tone?: PillTone }) {
  // An empty text draws nothing, rather than a bare patch of padding.
  return text ? <Text style={[styles.pill, TONES[tone]]}>{text}</Text> : null;
}

const styles = StyleSheet.create({
  pill: { ...TEXT.note, paddingHorizontal: 9, paddingVertical: 4, borderRadius: 12, fontWeight: '600' },
});
