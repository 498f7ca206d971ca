/*
 * Draws the row at the top of the home screen: a switch with two tabs and, as children, the
 * controls that belong to the side on show. Nothing here keeps state: the side, the query and the
 * region come in as props, and presses and typed text go back through callbacks. The switch, the
 * search pills and the region button share one pill style, so they have the same height.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { AdministrativeRegion } from '@/core/api/regions';
import { AppTextInput } from '@/ui/controls/text-input';
import { FittedText } from '@/ui/fitted-text';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

/**
 * The tabs stand in this order. The literal keys also make up the type below, so a side added here
 * widens it by itself.
 */
const SIDES = [
  { key: 'home', label: '首页' },
  { key: 'netbar', label: '网吧' },
] as const;

export type HomeSide = (typeof SIDES)[number]['key'];

type TopBarProps = { side: HomeSide; onSideChange: (side: HomeSide) => void; children: ReactNode };

/** The switch between the two sides, and beside it the controls of the side on show. */
export function TopBar({ side, onSideChange, children }: TopBarProps) {
  // The thumb is drawn before the label and so lies behind it. It is placed absolutely and takes
  // no room, which keeps the label centred whether its tab is selected or not.
  return (
    <View style={styles.bar}>
      <View accessibilityRole="tablist" style={[styles.pill, styles.switch]}>
        {SIDES.map(({ key, label }) => (
          <Press
            key={key}
            accessibilityRole="tab"
            aria-selected={key === side}
            style={styles.segment}
            onPress={() => onSideChange(key)}
          >
            {key === side && (
              <LinearGradient colors={[HOME_COLORS.primaryEnd, HOME_COLORS.primary]} style={styles.thumb} />
            )}
            <FittedText style={[styles.segmentLabel, key === side && styles.selectedLabel]}>{label}</FittedText>
          </Press>
        ))}
      </View>
      {children}
    </View>
  );
}

/**
 * Looks like the search field of the other side but takes no text: the hint is a plain label, and
 * the whole pill is one button.
 */
export function PlayerSearchPill({ onPress }: { onPress: () => void }) {
  return (
    <Press accessibilityLabel="打开玩家搜索" style={[styles.pill, styles.search]} onPress={onPress}>
      <Ionicons name="search" size={16} color={HINT_COLOR} />
      <FittedText style={styles.hint}>搜索玩家…</FittedText>
    </Press>
  );
}

/** It filters while the user types, so it has no button to search. */
export function NetbarSearch({ query, onChange }: { query: string; onChange: (query: string) => void }) {
  // The text on show is `query` itself, so clearing means sending '' to the parent. The clear
  // button is there only while there is something to clear, and a touch may land up to 12 points
  // outside it.
  return (
    <View style={[styles.pill, styles.search]}>
      <Ionicons name="search" size={16} color={HINT_COLOR} />
      <AppTextInput
        accessibilityLabel="搜索网吧"
        placeholder="搜索网吧、位置、设施…"
        placeholderTextColor={HINT_COLOR}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        value={query}
        style={styles.input}
        onChangeText={onChange}
      />
      {query !== '' && (
        <Press accessibilityLabel="清除网吧搜索" hitSlop={12} onPress={() => onChange('')}>
          <Ionicons name="close-circle" size={18} color={HINT_COLOR} />
        </Press>
      )}
    </View>
  );
}

/**
 * The caller sets the width; the search pills instead grow to fill what is left of the row.
 */
type RegionButtonProps = { region: AdministrativeRegion; width: number; disabled: boolean; onPress: () => void };

export function RegionButton({ region, width, disabled, onPress }: RegionButtonProps) {
  // The narrowest name wins: a district hides its city, and a lone province shows itself. Empty
  // strings are passed over as well. With no name at all the button falls back to its general
  // label, the outlined icon and the secondary colour.
  const name = region.district_name || region.city_name || region.province_name;
  const color = name ? HOME_COLORS.primary : HOME_COLORS.secondary;
  return (
    <Press
      accessibilityLabel="选择地区"
      description={name || '全部地区'}
      disabled={disabled}
      style={[styles.pill, styles.region, { width }]}
      onPress={onPress}
    >
      <Ionicons name={name ? 'location' : 'location-outline'} size={15} color={color} />
      <Text numberOfLines={1} style={[styles.regionName, { color }]}>
        {name || '地区'}
      </Text>
    </Press>
  );
}

const HINT_COLOR = '#6C6F8F';

/**
 * A radius of 22 is half the pill's height of 44, which makes its ends round; the thumb stays 3
 * away from top and bottom, so it is 38 high with a radius of 19. Each tab gets 49 of the switch:
 * 104 less 3 of padding on either side, halved.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 6, marginBottom: HOME_LAYOUT.gap },
  pill: {
    height: 44,
    borderRadius: 22,
    backgroundColor: HOME_COLORS.surface,
    boxShadow: '0 2px 10px rgba(98, 117, 188, 0.1)',
  },
  switch: { width: 104, flexDirection: 'row', paddingHorizontal: 3 },
  segment: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  thumb: { ...StyleSheet.absoluteFill, top: 3, bottom: 3, borderRadius: 19 },
  segmentLabel: { ...TEXT.body, color: HOME_COLORS.secondary, fontWeight: '700' },
  selectedLabel: { color: HOME_COLORS.surface },
  search: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 5, paddingLeft: 11, paddingRight: 8 },
  hint: { ...TEXT.small, flexShrink: 1, color: HINT_COLOR },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, color: HOME_COLORS.text, fontSize: 13 },
  region: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 4 },
  regionName: { ...TEXT.caption, fontWeight: '700' },
});
