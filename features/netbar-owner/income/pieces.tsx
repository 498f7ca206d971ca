/*
 * Draws the text and figures of an income card: amounts that shrink to fit, a paid sum beside the
 * venue's share, and the notes, units and status lines around them. Figures pass through one
 * formatter, so a missing amount looks the same wherever it is drawn. Nothing here keeps state:
 * values come in as a number or null.
 */
import { StyleSheet, View } from 'react-native';

import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { FittedText } from '@/ui/fitted-text';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

export const INCOME_COLORS = Object.freeze({ accent: '#7952F9', danger: '#B54E68', wash: '#F6F5FF' });

/** An amount that the service left out is not one of 0. */
export const amountText = (amount: number | null) => amount?.toFixed(2) ?? '—';

type AmountProps = {
  /**
   * Null is drawn as a dash, while 0 is drawn as 0.00.
   */
  value: number | null;
  size: number;
  /** The share of its size that it may shrink to. */
  least?: number;
  isAccented?: boolean;
};

/**
 * The line height follows the size, so 20 gives 28. The accent stands last in the style list
 * because a later colour overrides the one in `amount`.
 */
export function Amount({ value, size, least = 0.6, isAccented }: AmountProps) {
  return (
    <FittedText
      minimumFontScale={least}
      style={[styles.amount, { fontSize: size, lineHeight: size + 8 }, isAccented && styles.accented]}
    >
      {amountText(value)}
    </FittedText>
  );
}

type SharesProps = { paidLabel: string; paid: number | null; share: number | null; size: number };

/** What was paid, beside the venue's part of it. */
export function Shares({ paidLabel, paid, share, size }: SharesProps) {
  // Both columns have flex 1 and a minWidth of 0, so they halve the row and a long amount shrinks
  // within its own half.
  return (
    <View style={styles.shares}>
      <View style={styles.share}>
        <Text style={look.note}>{paidLabel}</Text>
        <Amount value={paid} size={size} />
      </View>
      <View style={styles.share}>
        <Text style={look.note}>网吧分成 · Talvo币</Text>
        <Amount isAccented value={share} size={size} />
      </View>
    </View>
  );
}

export const Note = ({ text }: { text: string }) => <Text style={look.note}>{text}</Text>;

/** Stays whole beside an amount, which gives way instead. */
export const CoinUnit = () => <Text style={[look.note, styles.unit]}>Talvo币</Text>;

/** In the place of a card's figures or rows. */
export function Status({ text, isFailure }: { text: string; isFailure?: boolean }) {
  // Only a failure gets the alert role, which lets a screen reader announce it as urgent.
  return (
    <Text accessibilityRole={isFailure ? 'alert' : undefined} style={[styles.status, isFailure && styles.failure]}>
      {text}
    </Text>
  );
}

export const incomeStyles = StyleSheet.create({
  withUnit: { flexDirection: 'row', alignItems: 'baseline', gap: 6, flexShrink: 1 },
  divided: { gap: 6, paddingTop: 12, borderTopWidth: 1, borderTopColor: HOME_COLORS.muted },
});

const styles = StyleSheet.create({
  amount: { flexShrink: 1, color: HOME_COLORS.text, fontWeight: '800', fontVariant: ['tabular-nums'] },
  unit: { flexShrink: 0 },
  accented: { color: INCOME_COLORS.accent },
  shares: { flexDirection: 'row', gap: 12 },
  share: { flex: 1, minWidth: 0 },
  status: { ...TEXT.body, paddingVertical: 20, color: HOME_COLORS.secondary, textAlign: 'center' },
  failure: { color: INCOME_COLORS.danger },
});
