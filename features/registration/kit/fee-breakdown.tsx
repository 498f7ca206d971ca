/*
 * Shows how a registration fee comes about: the original price, the sum per member where that
 * applies, the discount, and a card for each coupon used. `FeeTerms` sets the same breakdown above
 * the paragraphs of a dialog. Everything comes from the props, and the figures are shown as they
 * stand: nothing here adds them up, so totals that disagree with the entries would both appear.
 */
import { StyleSheet, View } from 'react-native';

import { type Fields, asNumber, asRecords, asText, firstText, isWhole } from '@/core/api/readers';
import { CouponIcon } from '@/ui/controls/coupon-icon';
import { FittedText } from '@/ui/fitted-text';
import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { type FeeCarrier, PER_PERSON_PRICING, hasDiscount } from '../fees';
import { look } from './look';

const { skin } = Light;

/**
 * Ids may be text here, which is why `CouponCard` converts them before it compares.
 */
type Member = { user_id: number | string; nickname?: string };

type RegistrationFeeBreakdownProps = {
  snapshot?: FeeCarrier | null;
  /** To name the holders of the coupons. */
  members?: readonly Member[];
};

/** How a fee comes about; nothing for a record without a breakdown. */
export function RegistrationFeeBreakdown({ snapshot, members = [] }: RegistrationFeeBreakdownProps) {
  if (!snapshot || !isWhole(snapshot.original_amount_diamonds)) return null;

  // The payment in a squad's list comes here unchecked.
  const entries = asRecords(snapshot.member_fees);
  // The stated count, not the number of entries; in an unchecked record the two may differ.
  const count = asNumber(snapshot.member_count);
  const mode = snapshot.signup_pricing_mode;
  // A named mode decides. Without one, a record with member entries is taken as charged per
  // member.
  const isPerMember = mode ? mode === PER_PERSON_PRICING : entries.length > 0;
  // Goes by the total discount, whereas each card below depends on the discount of its own entry.
  const isDiscounted = hasDiscount(snapshot);

  return (
    <View style={styles.breakdown}>
      <View style={styles.line}>
        <Text style={look.muted}>{isPerMember ? `报名原价 · ${count} 人` : '报名原价'}</Text>
        <Text style={styles.value}>{`${snapshot.original_amount_diamonds} 钻石`}</Text>
      </View>
      {isPerMember && (
        <Text style={styles.note}>{`${asNumber(snapshot.unit_fee_diamonds)} 钻石 / 人 × ${count} 人`}</Text>
      )}
      <View style={styles.line}>
        <Text style={look.muted}>抵用券优惠</Text>
        <Text style={[styles.value, isDiscounted ? styles.accent : styles.unused]}>
          {isDiscounted ? `−${snapshot.discount_diamonds} 钻石` : '本次未使用抵用券'}
        </Text>
      </View>
      {entries.filter(hasDiscount).map((entry) => (
        <CouponCard key={asText(entry.user_id)} entry={entry} members={members} />
      ))}
      {isDiscounted && <Text style={styles.note}>自动匹配最优券 · 每位参赛成员限用一张</Text>}
    </View>
  );
}

/**
 * Empty paragraphs are dropped. Each text is also its React key, so no two paragraphs of a dialog
 * may be equal.
 */
type FeeTermsProps = RegistrationFeeBreakdownProps & { paragraphs: string[] };

/** What a dialog asks to be confirmed: the fee, and what follows from a yes. */
export const FeeTerms = ({ paragraphs, ...fee }: FeeTermsProps) => (
  <View style={styles.terms}>
    <RegistrationFeeBreakdown {...fee} />
    {paragraphs.filter(Boolean).map((paragraph) => (
      <Text key={paragraph} style={look.muted}>
        {paragraph}
      </Text>
    ))}
  </View>
);

/**
 * Trades font size for width as the number grows, minus sign not counted: 50 has two digits and
 * gets 72 wide at size 22, 1200 has four and gets 92 at size 17. `FittedText` may shrink the
 * figure further.
 */
function discountColumn(digits: number) {
  if (digits <= 3) return { width: 72, fontSize: 22 };
  if (digits <= 6) return { width: 92, fontSize: 17 };
  return digits <= 10 ? { width: 108, fontSize: 14 } : { width: 120, fontSize: 10 };
}

function CouponCard({ entry, members }: { entry: Fields; members: readonly Member[] }) {
  const title = firstText(entry.coupon_title, '赛事抵用券');
  // Only the member's id is converted, so the entry's own must be a number to match; otherwise the
  // name falls back to the entry's.
  const member = members.find(({ user_id }) => Number(user_id) === entry.user_id);
  // The name in the member list goes before the one stored with the fee; with neither, the id
  // stands in, as in "成员 3".
  const holder = firstText(member?.nickname, entry.nickname, `成员 ${asText(entry.user_id)}`);
  const discount = asText(entry.discount_diamonds);
  const { width, fontSize } = discountColumn(discount.length);

  // The discount is one accessible element, so a screen reader gets "抵扣 50 钻石" instead of a signed
  // figure and a separate unit.
  return (
    <View style={styles.coupon}>
      <CouponIcon scene="tournament_registration" size={36} />
      <View style={styles.about}>
        <Text accessibilityLabel={title} numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <View style={styles.holderLine}>
          <Text accessibilityLabel={`持有人：${holder}`} numberOfLines={1} style={styles.holder}>
            {holder}
          </Text>
          <Text style={[styles.tag, styles.accent]}>赛事报名专用</Text>
        </View>
      </View>
      <View accessible accessibilityLabel={`抵扣 ${discount} 钻石`} style={[styles.discount, { width }]}>
        <FittedText minimumFontScale={0.4} style={[styles.figure, styles.accent, { fontSize }]}>
          {`−${discount}`}
        </FittedText>
        <Text style={[styles.unit, styles.accent]}>钻石</Text>
      </View>
    </View>
  );
}

/**
 * In a coupon card the title and the holder's name give way when space is short, while the tag
 * keeps its width. The figure's line height stays at 26 for every font size, so the number of
 * digits doesn't change the height of that line.
 */
const styles = StyleSheet.create({
  breakdown: { alignSelf: 'stretch', gap: 8 },
  terms: { alignSelf: 'stretch', gap: 10, marginTop: 14 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  value: { ...TEXT.body, flexShrink: 1, color: skin.text, fontWeight: '600' },
  accent: { color: skin.onSoft },
  unused: { color: skin.muted, fontSize: 13, fontWeight: '400' },
  note: { ...TEXT.caption, color: skin.muted },
  coupon: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 10,
    paddingLeft: 10,
    borderWidth: 1,
    borderColor: '#DDD5FF',
    borderRadius: 12,
    backgroundColor: TournamentColors.accentWash,
  },
  about: { flex: 1, minWidth: 0, gap: 4 },
  title: { ...TEXT.small, color: skin.text, fontWeight: '700' },
  holderLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  holder: { ...TEXT.caption, flexShrink: 1, color: skin.muted },
  tag: {
    ...TEXT.tiny,
    flexShrink: 0,
    paddingHorizontal: 4,
    borderRadius: 4,
    backgroundColor: skin.soft,
  },
  discount: { alignItems: 'center', borderLeftWidth: 1, borderLeftColor: '#DDD5FF' },
  figure: { lineHeight: 26, fontWeight: '800' },
  unit: TEXT.caption,
});
