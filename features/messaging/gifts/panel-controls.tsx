import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { firstText } from '@/core/api/readers';
import type { GiftCategory } from '@/core/commerce/gifts';
import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { Diamonds } from './diamonds';

export const GIFT_QUANTITY_OPTIONS = [1, 10, 66, 188];

type Choice = { selected: number; onSelect: (value: number) => void };

export function CategoryTabs({ categories, selected, onSelect }: Choice & { categories: GiftCategory[] }) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.tabs}
      contentContainerStyle={styles.row}
    >
      {categories.map((category, index) => (
        <Pill
          key={index}
          role="tab"
          label={firstText(category.name)}
          active={index === selected}
          onPress={() => onSelect(index)}
        />
      ))}
    </ScrollView>
  );
}

export function QuantityPills({ selected, onSelect }: Choice) {
  return (
    <View style={styles.row}>
      {GIFT_QUANTITY_OPTIONS.map((quantity) => (
        <Pill
          key={quantity}
          role="radio"
          label={`x${quantity}`}
          active={quantity === selected}
          onPress={() => onSelect(quantity)}
        />
      ))}
    </View>
  );
}

type PillProps = { role: 'tab' | 'radio'; label: string; active: boolean; onPress: () => void };

function Pill({ role, label, active, onPress }: PillProps) {
  return (
    <Pressable
      accessibilityRole={role}
      {...(role === 'tab' ? { 'aria-selected': active } : { 'aria-checked': active })}
      style={[styles.pill, role === 'radio' && styles.quantity, active && styles.activePill]}
      onPress={onPress}
    >
      <Text numberOfLines={1} style={[styles.pillLabel, active && styles.activeLabel]}>
        {label}
      </Text>
    </Pressable>
  );
}

type SendRowProps = { total: number; sending: boolean; blocked: boolean; onSend: () => void };

export function SendRow({ total, sending, blocked, onSend }: SendRowProps) {
  return (
    <View style={styles.row}>
      <View style={styles.share}>
        <Text style={styles.totalLabel}>合计</Text>
        <Diamonds size={18}>{total}</Diamonds>
      </View>
      <Home.Button label="赠送" icon="gift" busy={sending} disabled={blocked} style={styles.send} onPress={onSend} />
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { flexGrow: 0, flexShrink: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  share: { flex: 1 },
  pill: {
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 17,
    backgroundColor: TournamentColors.surfaceMuted,
  },
  quantity: { flex: 1, paddingHorizontal: 0 },
  activePill: { borderColor: HOME_COLORS.primary, backgroundColor: TournamentColors.accentWash },
  pillLabel: { fontSize: 13, fontWeight: '800', color: HOME_COLORS.secondary },
  activeLabel: { color: HOME_COLORS.primary },
  totalLabel: { fontSize: 12, lineHeight: 16, color: HOME_COLORS.secondary },
  send: { width: 132 },
});
