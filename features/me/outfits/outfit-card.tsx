/*
 * Draws one tile of the outfit grid: preview, title, in the shop also a description, then a pill
 * and the duration. The mode decides what the pill holds, the price in the shop or the state of
 * use in the bag. A press hands the whole item back to the parent.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';

import { CHOSEN, darkStyles } from '../kit/dark-look';
import type { OutfitItem } from '../records';
import { OutfitPreview } from './outfit-preview';
import { type OutfitMode, getBagStatusTone, getOutfitDuration, getOutfitStatusText, getOutfitTitle } from './rules';

/**
 * Keyed by "price" for the shop and by the results of getBagStatusTone for the bag. A new tone
 * there needs an entry here, or the lookup in OutfitCard no longer passes the type check.
 */
const PILLS = {
  price: { icon: 'diamond-stone', ink: '#8FE3FF', ground: 'rgba(95, 208, 255, 0.14)', edge: 'transparent' },
  using: { icon: 'check-decagram', ink: '#FFFFFF', ground: CHOSEN, edge: 'transparent' },
  expired: { icon: 'clock-outline', ink: Dark.skin.muted, ground: Dark.skin.line, edge: 'transparent' },
  unused: { icon: 'gesture-tap', ink: Dark.skin.onSoft, ground: 'transparent', edge: CHOSEN },
} as const;

type OutfitCardProps = { item: OutfitItem; mode: OutfitMode; avatar: string; onPress: (item: OutfitItem) => void };

/**
 * Memoized by a shallow comparison of props: a tile skips rendering only while item, mode, avatar
 * and onPress stay the same, so the parent has to pass a stable onPress and not a new closure.
 */
export const OutfitCard = memo(function OutfitCard({ item, mode, avatar, onPress }: OutfitCardProps) {
  const isShop = mode === 'shop';
  // An expired item that is also marked as in use gets the expired look, because getBagStatusTone
  // asks for expiry first.
  const { icon, ink, ground, edge } = PILLS[isShop ? 'price' : getBagStatusTone(item)];
  return (
    <Dark.Card style={styles.card} onPress={() => onPress(item)}>
      <OutfitPreview item={item} avatar={avatar} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={darkStyles.title}>
          {getOutfitTitle(item, mode)}
        </Text>
        {isShop && item.body !== '' && (
          <Text numberOfLines={2} style={darkStyles.note}>
            {item.body}
          </Text>
        )}
      </View>
      <View style={styles.facts}>
        <View style={[styles.pill, { backgroundColor: ground, borderColor: edge }]}>
          <MaterialCommunityIcons aria-hidden name={icon} size={13} color={ink} />
          <Text style={[styles.pillText, { color: ink }]}>{isShop ? item.money : getOutfitStatusText(item)}</Text>
        </View>
        <Text style={darkStyles.note}>{getOutfitDuration(item, mode)}</Text>
      </View>
    </Dark.Card>
  );
});

const styles = StyleSheet.create({
  card: { flexGrow: 1, gap: 8, margin: 6, padding: 10 },
  texts: { flexGrow: 1, gap: 2 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 4 },
  pill: { flexDirection: 'row', alignItems: 'center', gap: 3, paddingHorizontal: 7, borderWidth: 1, borderRadius: 12 },
  pillText: { fontSize: 12, lineHeight: 22, fontWeight: '700' },
});
