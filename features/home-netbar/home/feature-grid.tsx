/*
 * Lays out the entries of the home tab as a fixed mosaic: two tall tiles and a column with two
 * flat ones above a pair of small ones. One scale factor, taken from the width on hand, runs
 * through tiles, badges and lettering, so the whole keeps its proportions. A tile shows its
 * picture or, lacking one, drawn art, and reports its entry when pressed; what opens is up to the
 * caller.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import type { Href } from 'expo-router';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

/**
 * The union at the end ties `route` to `pending`: a pending entry needs none, any other must have
 * one. Testing `pending` is therefore enough to make `route` available to the caller.
 */
export type HomeFeatureEntry = {
  title: string;
  /** It carries the title as lettering; a tile without one is drawn. */
  image?: number;
  /**
   * Shown only while the entry is not pending, as a pending one has a fixed badge text.
   */
  badge?: string;
  badgeColor?: string;
} & ({ pending: true } | { pending?: false; route: Href });

/**
 * `satisfies` checks each entry but keeps the exact keys, so a misspelt `ENTRIES` name fails to
 * compile. `orders` has a colour without a badge text: the colour applies to its pending badge.
 */
const ENTRIES = {
  fame: { title: '名人堂', image: require('@/assets/images/tile-fame.png'), pending: true },
  teams: { title: '战队', image: require('@/assets/images/tile-teams.png'), route: '/teams' },
  training: {
    title: '电竞师专区',
    image: require('@/assets/images/tile-training.png'),
    route: '/home/training',
    badge: '专区',
    badgeColor: '#2F6BF0',
  },
  orders: { title: '接单榜', image: require('@/assets/images/tile-orders.png'), pending: true, badgeColor: '#B9482F' },
  mall: { title: '电竞商城', route: '/mall' },
  guardian: { title: '最强守护', image: require('@/assets/images/tile-guardian.png'), pending: true },
} satisfies Record<string, HomeFeatureEntry>;

type Open = (entry: HomeFeatureEntry) => void;

/** The six entries of the home tab. All sizes are those of the reference width, times `scale`. */
export function HomeFeatureGrid({ width, onOpen }: { width: number; onOpen: Open }) {
  const { referenceWidth, featureHeight, featureGap } = HOME_LAYOUT;
  // At the reference width the scale is 1. The `flex` numbers below are left unscaled because they
  // are only ratios: 253, 234 and 250 share out the width that remains after the gaps.
  const scale = width / referenceWidth;
  const tile = { scale, onOpen };
  return (
    <View style={[styles.row, { height: featureHeight * scale, gap: featureGap * scale, marginVertical: 22 * scale }]}>
      <FeatureTile {...tile} entry={ENTRIES.fame} style={{ flex: 253 }} />
      <FeatureTile {...tile} entry={ENTRIES.teams} style={{ flex: 234 }} />
      <View style={{ flex: 250, gap: 10 * scale }}>
        <FeatureTile {...tile} entry={ENTRIES.training} style={{ flex: 85 }} />
        <FeatureTile {...tile} entry={ENTRIES.orders} style={{ flex: 85 }} />
        <View style={[styles.row, { flex: 99, gap: 8 * scale }]}>
          <FeatureTile {...tile} small entry={ENTRIES.mall} style={{ flex: 1 }} />
          <FeatureTile {...tile} small entry={ENTRIES.guardian} style={{ flex: 1 }} />
        </View>
      </View>
    </View>
  );
}

function lettering(scale: number) {
  // The floor keeps small screens legible: a scale of 0.5 gives 9 with a line of 12.6, while 0.3
  // would give 5.4 and is raised to 7 with a line of 9.8.
  const fontSize = Math.max(7, 18 * scale);
  return { fontSize, lineHeight: 1.4 * fontSize };
}

type FeatureTileProps = { entry: HomeFeatureEntry; scale: number; style: ViewStyle; small?: boolean; onOpen: Open };

/**
 * A pending tile can still be pressed and reports its entry like the others. The picture is hidden
 * from screen readers, since the label of the tile already speaks the title.
 */
function FeatureTile({ entry, scale, style, small = false, onOpen }: FeatureTileProps) {
  const { title, image, pending, badgeColor = 'rgba(45, 20, 105, 0.78)' } = entry;
  // Pending wins over a badge of the entry's own.
  const badge = pending ? '筹备中' : entry.badge;
  // The width is a minimum, so a longer text widens the badge leftwards from its fixed right edge.
  const badgeSize = {
    top: 3 * scale,
    right: 3 * scale,
    minWidth: (small ? 60 : 77) * scale,
    paddingHorizontal: 5 * scale,
    borderRadius: 14 * scale,
  };
  return (
    <Press
      accessibilityLabel={pending ? `${title}，筹备中` : title}
      style={[styles.tile, style, { borderRadius: 17 * scale }]}
      onPress={() => onOpen(entry)}
    >
      {image ? (
        <Image
          accessibilityLabel=""
          accessible={false}
          draggable={false}
          source={image}
          contentFit="cover"
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <MallArt title={title} scale={scale} />
      )}
      {!!badge && (
        <View style={[styles.badge, badgeSize, { backgroundColor: badgeColor }]}>
          <Text style={[styles.white, lettering(scale)]}>{badge}</Text>
        </View>
      )}
    </Press>
  );
}

function MallArt({ title, scale }: { title: string; scale: number }) {
  // At scale 1 the circle is 94 across and stands 37.6 above and 28.2 beyond the right edge; the
  // tile's hidden overflow cuts it to an arc.
  const across = 94 * scale;
  const text = lettering(scale);
  return (
    <LinearGradient
      colors={[HOME_COLORS.primaryEnd, HOME_COLORS.primary]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[styles.mall, { paddingVertical: 7 * scale }]}
    >
      <View style={[styles.circle, { width: across, height: across, top: -0.4 * across, right: -0.3 * across }]} />
      <Ionicons name="bag-handle" size={52 * scale} color={HOME_COLORS.surface} />
      <View style={styles.mallTitle}>
        <Text numberOfLines={1} style={[styles.white, text]}>
          {title}
        </Text>
        <Ionicons name="chevron-forward" size={text.fontSize} color={HOME_COLORS.surface} />
      </View>
    </LinearGradient>
  );
}

/**
 * Only what does not depend on the scale is kept here; scaled sizes are added inline. The radius
 * of 999 exceeds half the circle's width, which makes it round at the sizes in use.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  tile: { overflow: 'hidden', backgroundColor: HOME_COLORS.surface },
  badge: { position: 'absolute', alignItems: 'center' },
  white: { color: HOME_COLORS.surface, fontWeight: '700' },
  mall: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'space-between' },
  circle: { position: 'absolute', borderRadius: 999, backgroundColor: 'rgba(255, 255, 255, 0.14)' },
  mallTitle: { flexDirection: 'row', alignItems: 'center' },
});
