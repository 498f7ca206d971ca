import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Pill } from '@/features/home-netbar/pill';
import type { NetbarOwnerVenue } from '@/features/home-netbar/records';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { FittedText } from '@/ui/fitted-text';
import { Home } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentColors, TournamentShadow } from '@/ui/tokens';

import type { HubView } from './views';

const TILES = [
  { view: 'players', label: '电竞师管理', icon: 'people', color: HOME_COLORS.primary, ground: '#F1EAFF' },
  { view: 'prizes', label: '抽奖管理', icon: 'gift', color: '#E0457B', ground: '#FFEAF2' },
  { view: 'redeem', label: '核销奖品', icon: 'scan', color: '#2563D9', ground: '#E5EEFF' },
  { view: 'activities', label: '网吧活动', icon: 'calendar', color: '#D9770A', ground: '#FFF2DC' },
] as const;

type OverviewProps = { venue: NetbarOwnerVenue; onOpen: (view: HubView) => void };

/** What stands above the day's figures: the venue, and the ways to everything else. */
export function Overview({ venue, onOpen }: OverviewProps) {
  return (
    <>
      <VenueCard venue={venue} onOpen={onOpen} />
      <Section title="门店运营">
        <View style={styles.dot} />
        <Text style={look.note}>实时</Text>
      </Section>
      <View style={look.row}>
        {TILES.map(({ view, label, icon, color, ground }) => (
          <Press key={view} accessibilityLabel={label} style={styles.tile} onPress={() => onOpen(view)}>
            <View style={[styles.plate, { backgroundColor: ground }]}>
              <Ionicons name={icon} size={23} color={color} />
            </View>
            <View style={styles.tileFoot}>
              <FittedText style={styles.tileLabel}>{label}</FittedText>
              <Ionicons name="chevron-forward" size={10} color={TournamentColors.textSoft} />
            </View>
          </Press>
        ))}
      </View>
      <Section title="经营概览">
        <Ionicons name="stats-chart" size={16} color={HOME_COLORS.primary} />
      </Section>
    </>
  );
}

function VenueCard({ venue, onOpen }: OverviewProps) {
  const isOpen = venue.status === 'active';
  return (
    <Home.Card style={styles.venue}>
      <Picture
        source={venue.avatar || venue.cover_image}
        standIn={<Ionicons name="image-outline" size={28} color={TournamentColors.textSoft} />}
        style={styles.picture}
      />
      <View style={styles.facts}>
        <Text numberOfLines={1} style={look.title}>
          {venue.venue_name}
        </Text>
        <View style={styles.place}>
          <Ionicons name="location-outline" size={14} color={HOME_COLORS.secondary} style={styles.pin} />
          <Text numberOfLines={2} style={[look.note, look.grow]}>
            {venue.address}
          </Text>
        </View>
        <View style={styles.state}>
          <Pill tone={isOpen ? 'green' : 'grey'} text={isOpen ? '营业中' : '已停止营业'} />
          <Home.Button isSmall look="soft" label="编辑资料" onPress={() => onOpen('profile')} />
        </View>
      </View>
    </Home.Card>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={[look.title, look.grow]}>
        {title}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  venue: { flexDirection: 'row', alignItems: 'center', padding: 14 },
  picture: { width: 88, height: 88, borderRadius: 16, backgroundColor: HOME_COLORS.muted },
  facts: { flex: 1, gap: 4 },
  place: { flexDirection: 'row', gap: 3 },
  pin: { marginTop: 2 },
  state: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  section: { flexDirection: 'row', alignItems: 'center', gap: 5, marginTop: 6, paddingHorizontal: 4 },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: TournamentColors.success },
  tile: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    paddingVertical: 14,
    borderRadius: 16,
    backgroundColor: HOME_COLORS.surface,
    ...TournamentShadow,
  },
  plate: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  tileFoot: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center' },
  tileLabel: { ...TEXT.note, flexShrink: 1, color: HOME_COLORS.text, fontWeight: '700' },
});
