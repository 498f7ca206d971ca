/*
 * Draws one coupon as a ticket: a coloured value panel, the details with a badge or a use button,
 * and a strip that unfolds the notes. The card holds no state of its own; the parent says whether
 * it is open and receives the toggles and use actions. The same helper texts feed both the visible
 * parts and the label for screen readers, so the two stay in step.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { CouponIcon } from '@/ui/controls/coupon-icon';
import { FittedText } from '@/ui/fitted-text';
import { Light } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import type { WalletCoupon } from '../records';
import {
  type CouponUsageAction,
  couponAmountText,
  couponExpiryText,
  couponReceivedText,
  couponThresholdText,
  couponUsageAction,
  couponValidityText,
} from './texts';
import { ThemedLabel } from './themed-label';

/**
 * Pairs of text and background colour, kept together so that a panel or badge takes both from one
 * choice.
 */
const INKS = {
  grey: { color: TournamentColors.textMuted, backgroundColor: '#F0F2F7' },
  gold: { color: '#9A5A09', backgroundColor: '#FFF3DC' },
  accent: { color: TournamentColors.accentStrong, backgroundColor: TournamentColors.accentSoft },
  red: { color: '#9B6870', backgroundColor: '#FFF0F1' },
  amber: { color: '#9A6A11', backgroundColor: '#FFF5D9' },
};

/**
 * Partial on purpose of its type: a state without an entry here gets amber from CouponStateBadge,
 * so a further state still has a readable badge.
 */
const BADGE_INKS: Partial<Record<WalletCoupon['state'], (typeof INKS)['grey' | 'red']>> = {
  used: INKS.grey,
  expired: INKS.red,
  revoked: INKS.red,
  disabled: INKS.red,
};

const isTournament = ({ use_scene }: WalletCoupon) => use_scene === 'tournament_registration';
/**
 * Null means that the amount is not known, which must not be shown as zero; an amount of 0 still
 * goes through couponAmountText.
 */
const amountOf = ({ amount }: WalletCoupon) => (amount === null ? '待确认' : couponAmountText(amount));

/**
 * Used for the unfolded notes and for the spoken label. There are four lines in a fixed order,
 * which is why the card can use their position as the React key.
 */
const notesOf = (item: WalletCoupon) => [
  item.usage_text,
  `有效期：${couponValidityText(item.begin_time, item.end_time)}`,
  `来源：${item.source_text}`,
  couponReceivedText(item.received_at),
];

/**
 * Builds the label for the whole card, notes included, even while they are folded away.
 */
function describe(item: WalletCoupon): string {
  // Amount and unit are glued together so that they are read as one value: title A, amount text 5
  // and unit 元 begin the label with "A，5元，". Commas join this summary, and full stops separate it
  // from the notes.
  const summary = [item.title, amountOf(item) + item.amount_unit, couponThresholdText(item), item.state_text];
  return [summary.join('，'), ...notesOf(item)].join('。');
}

/**
 * onToggle receives the coupon's id and onUse the action itself, so a list can hand the same two
 * functions to all its cards.
 */
type CouponCardProps = {
  item: WalletCoupon;
  isOpen: boolean;
  onToggle: (id: number) => void;
  onUse: (action: CouponUsageAction) => void;
};

/**
 * With memo, a card renders again when one of its props changes identity, so the callbacks should
 * be stable; a new function per render would redraw all visible cards whenever one is opened.
 * can_use decides between the source text and the state badge, while the button depends separately
 * on the action.
 */
export const CouponCard = memo(function CouponCard({ item, isOpen, onToggle, onUse }: CouponCardProps) {
  // A falsy action leaves the button out. Otherwise the same object supplies the button's label
  // and goes back through onUse, so what is shown and what is opened come from one decision.
  const action = couponUsageAction(item);
  const isGold = isTournament(item);
  return (
    // Labelled, but not `accessible`: that would hide its buttons from a screen reader.
    <View role="group" accessibilityLabel={describe(item)}>
      <Light.Card style={styles.card}>
        <View style={styles.ticket}>
          <ValuePanel item={item} />
          <View style={styles.body}>
            <View style={styles.row}>
              <CouponIcon scene={item.use_scene} size={24} />
              <ThemedLabel numberOfLines={1} style={[styles.scene, isGold && { color: INKS.gold.color }]}>
                {item.scene_text}
              </ThemedLabel>
            </View>
            <ThemedLabel numberOfLines={2} style={styles.title}>
              {item.title}
            </ThemedLabel>
            <ThemedLabel style={styles.note}>{couponExpiryText(item.end_time)}</ThemedLabel>
            <View style={styles.row}>
              {item.can_use ? (
                <ThemedLabel numberOfLines={1} style={[styles.note, styles.fill]}>
                  {item.source_text}
                </ThemedLabel>
              ) : (
                <CouponStateBadge state={item.state} label={item.state_text} />
              )}
              {action && (
                <Press
                  accessibilityLabel={`${action.label}：${item.title}`}
                  style={styles.usePlace}
                  onPress={() => onUse(action)}
                >
                  <View style={[styles.use, isGold && styles.goldUse]}>
                    <ThemedLabel style={[styles.useLabel, isGold && styles.goldUseLabel]}>{action.label}</ThemedLabel>
                  </View>
                </Press>
              )}
            </View>
          </View>
        </View>
        <Press
          accessibilityLabel={`${isOpen ? '收起' : '展开'}使用说明：${item.title}`}
          aria-expanded={isOpen}
          style={styles.toggle}
          onPress={() => onToggle(item.id)}
        >
          <ThemedLabel numberOfLines={1} style={[styles.note, styles.fill]}>
            {isGold ? '仅限本人赛事报名' : item.scene_text}
          </ThemedLabel>
          <ThemedLabel style={styles.note}>使用说明</ThemedLabel>
          <MaterialCommunityIcons
            name={isOpen ? 'chevron-up' : 'chevron-down'}
            size={18}
            color={TournamentColors.textMuted}
          />
        </Press>
        {isOpen && (
          <View style={styles.notes}>
            {notesOf(item).map((line, place) => (
              <ThemedLabel key={place} style={styles.note}>
                {line}
              </ThemedLabel>
            ))}
          </View>
        )}
      </Light.Card>
    </View>
  );
});

/**
 * can_use is weighed before the scene: a tournament coupon is gold while it can be used and grey
 * afterwards, like any other. The large amount may shrink to 0.45 of its size, 34 down to about
 * 15, to fit the panel's fixed width.
 */
function ValuePanel({ item }: { item: WalletCoupon }) {
  const usableInk = isTournament(item) ? INKS.gold : INKS.accent;
  const { color, backgroundColor } = item.can_use ? usableInk : INKS.grey;
  return (
    <View style={[styles.value, { backgroundColor }]}>
      <FittedText minimumFontScale={0.45} style={[styles.amount, { color }]}>
        {amountOf(item)}
      </FittedText>
      <ThemedLabel style={[styles.unit, { color }]}>{item.amount_unit}</ThemedLabel>
      <ThemedLabel style={[styles.threshold, { color }]}>{couponThresholdText(item)}</ThemedLabel>
    </View>
  );
}

/**
 * Text and colour come from different fields: the label is shown as it was received, and the state
 * picks the ink alone.
 */
const CouponStateBadge = ({ state, label }: { state: WalletCoupon['state']; label: string }) => (
  <ThemedLabel style={[styles.badge, BADGE_INKS[state] ?? INKS.amber]}>{label}</ThemedLabel>
);

/**
 * The value panel is fixed at 108 and the body takes the remaining width. The card clips its
 * content so that the panel's background follows the rounded corners. The use button measures 30
 * plus 7 above and 7 below, 44 to the touch, while its negative margins give those 14 back, so the
 * row grows no taller than the pill; change both sevens together.
 */
const styles = StyleSheet.create({
  card: { gap: 0, padding: 0, overflow: 'hidden' },
  ticket: { flexDirection: 'row' },
  value: { width: 108, alignItems: 'center', justifyContent: 'center', padding: 6 },
  amount: { fontSize: 34, fontWeight: '900', includeFontPadding: false },
  unit: { ...TEXT.note, fontWeight: '700' },
  threshold: { ...TEXT.caption, marginTop: 8, textAlign: 'center' },
  body: { flex: 1, gap: 3, paddingVertical: 10, paddingHorizontal: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  fill: { flex: 1 },
  scene: { ...TEXT.note, flex: 1, color: TournamentColors.accentStrong, fontWeight: '700' },
  title: { ...TEXT.label, fontWeight: '800' },
  note: { ...TEXT.note, color: TournamentColors.textMuted },
  badge: {
    ...TEXT.note,
    marginTop: 4,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 8,
    overflow: 'hidden',
    fontWeight: '700',
  },
  // As high as a finger, around a pill that isn't.
  usePlace: { marginVertical: -7, paddingVertical: 7 },
  use: {
    minHeight: 30,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 15,
    backgroundColor: TournamentColors.accent,
  },
  useLabel: { ...TEXT.small, color: '#FFFFFF', fontWeight: '800' },
  goldUse: { backgroundColor: '#FFCB52' },
  goldUseLabel: { color: '#5C3500' },
  toggle: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 12,
    borderTopWidth: 1,
    borderTopColor: TournamentColors.line,
  },
  notes: { gap: 4, paddingHorizontal: 12, paddingBottom: 12 },
});
