import { StyleSheet, View } from 'react-native';

import { firstText } from '@/core/api/readers';
import type { GiftCategory } from '@/core/commerce/gifts';
import { TabStrip } from '@/ui/controls/tab-row';
import { Home } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { Diamonds } from './diamonds';

export const GIFT_QUANTITY_OPTIONS = [1, 10, 66, 188];

type Choice = { selected: number; onSelect: (value: number) => void };

export const CategoryTabs = ({ categories, ...choice }: Choice & { categories: GiftCategory[] }) => (
  <TabStrip
    tabs={categories.map(({ name }, key) => ({ key, label: firstText(name) }))}
    look={styles}
    style={styles.strip}
    {...choice}
  />
);

export function QuantityPills({ selected, onSelect }: Choice) {
  return (
    <View style={styles.row}>
      {GIFT_QUANTITY_OPTIONS.map((quantity) => {
        const isSelected = quantity === selected;
        return (
          <Press
            key={quantity}
            accessibilityRole="radio"
            aria-checked={isSelected}
            style={[styles.tab, styles.quantity, isSelected && styles.selectedTab]}
            onPress={() => onSelect(quantity)}
          >
            <Text style={[styles.label, isSelected && styles.selectedLabel]}>{`x${quantity}`}</Text>
          </Press>
        );
      })}
    </View>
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
  strip: { flexShrink: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  share: { flex: 1 },
  tab: {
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
  selectedTab: { borderColor: HOME_COLORS.primary, backgroundColor: TournamentColors.accentWash },
  label: { fontSize: 13, fontWeight: '800', color: HOME_COLORS.secondary },
  selectedLabel: { color: HOME_COLORS.primary },
  totalLabel: { ...TEXT.note, color: HOME_COLORS.secondary },
  send: { width: 132 },
});
