import type { Href } from 'expo-router';
import { useReducer, useRef, useState } from 'react';
import { Platform, ScrollView, type ScrollViewInstance, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TabRow } from '@/ui/controls/tab-row';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { NetbarActivitiesLive } from '../activities/activities-panel';
import { NetbarPlayerBindingLive } from '../binding/binding-panel';
import { NetbarPlayersLive } from '../binding/players-panel';
import { NetbarLotteryLive } from '../lottery/lottery-panel';
import type { NetbarRecordsMode, NetbarVenue } from '../records';
import { NetbarDetailFeaturePanel } from './feature-panel';
import { NetbarTournamentsLive, type OpenTournament } from './tournaments-panel';
import { VenueFacts, VenueHero } from './venue-header';

const NETBAR_DETAIL_TABS = [
  { key: 'players', label: '电竞师' },
  { key: 'events', label: '网吧赛事' },
  { key: 'activity', label: '活动中心' },
  { key: 'lottery', label: '抽奖' },
  { key: 'booking', label: '在线订座' },
  { key: 'group', label: '用户群' },
] as const;

const NETBAR_DETAIL_TAB_MIN_WIDTH = 86;

type TabKey = (typeof NETBAR_DETAIL_TABS)[number]['key'];

type VenueDetailProps = {
  venue: NetbarVenue;
  accountKey: string;
  onClose: () => void;
  onOpenPlayer: (route: Href) => void;
  onOpenRecords: (mode: NetbarRecordsMode) => void;
  onOpenTournament: OpenTournament;
};

export function NetbarVenueDetailLive({ onClose, ...panel }: VenueDetailProps) {
  const { top, bottom } = useSafeAreaInsets();
  const width = Math.min(useWindowDimensions().width, HOME_LAYOUT.maxWidth);
  const [tab, selectTab] = useState<TabKey>('lottery');

  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      style={[UNANCHORED, { marginTop: top }]}
      contentContainerStyle={styles.page}
    >
      <VenueHero venue={panel.venue} onClose={onClose} />
      <View style={[styles.sheet, { paddingBottom: Math.max(bottom, 24) }]}>
        <VenueFacts venue={panel.venue} width={width} />
        <VenueTabs selected={tab} width={width} onSelect={selectTab} />
        <TabPanel tab={tab} {...panel} />
      </View>
    </ScrollView>
  );
}

/**
 * When the rows of a turned page return above what stands at its edge, a browser would scroll on to keep that in place,
 * down to the end of the new page.
 */
const UNANCHORED = Platform.OS === 'web' ? ({ overflowAnchor: 'none' } as object) : undefined;

type VenueTabsProps = { selected: TabKey; width: number; onSelect: (tab: TabKey) => void };

/** No `TabStrip`: that would bring the default tab to the front, and hide the first two. */
function VenueTabs({ selected, width, onSelect }: VenueTabsProps) {
  const strip = useRef<ScrollViewInstance>(null);
  const rowWidth = Math.max(width - 2 * HOME_LAYOUT.inset, NETBAR_DETAIL_TABS.length * NETBAR_DETAIL_TAB_MIN_WIDTH);
  const tabWidth = rowWidth / NETBAR_DETAIL_TABS.length;
  const leftOf = (tab: TabKey) => HOME_LAYOUT.inset + tabWidth * NETBAR_DETAIL_TABS.findIndex(({ key }) => key === tab);

  // In the narrowest windows the default tab lies beyond the edge.
  const revealSelected = () =>
    strip.current?.scrollTo({ x: Math.max(0, leftOf(selected) + tabWidth - width), animated: false });

  function select(tab: TabKey) {
    strip.current?.scrollTo({ x: Math.max(0, leftOf(tab) + (tabWidth - width) / 2) });
    onSelect(tab);
  }

  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.tabWindow}
      contentContainerStyle={styles.tabInsets}
      onContentSizeChange={revealSelected}
    >
      <TabRow
        tabs={NETBAR_DETAIL_TABS}
        selected={selected}
        look={{ ...tabLook, row: { width: rowWidth } }}
        onSelect={select}
      />
    </ScrollView>
  );
}

function TabPanel({
  tab,
  venue,
  accountKey,
  onOpenPlayer,
  onOpenRecords,
  onOpenTournament,
}: Omit<VenueDetailProps, 'onClose'> & { tab: TabKey }) {
  switch (tab) {
    case 'players':
      return <Companions venue={venue} accountKey={accountKey} onOpenPlayer={onOpenPlayer} />;
    case 'events':
      return <NetbarTournamentsLive venueId={venue.id} onOpenTournament={onOpenTournament} />;
    case 'activity':
      return <NetbarActivitiesLive venueId={venue.id} />;
    case 'lottery':
      return (
        <NetbarLotteryLive
          venueId={venue.id}
          accountKey={accountKey}
          presentation="detail"
          onOpenRecords={onOpenRecords}
        />
      );
    case 'booking':
    case 'group':
      return <NetbarDetailFeaturePanel type={tab} />;
  }
}

function Companions({
  venue,
  accountKey,
  onOpenPlayer,
}: Pick<VenueDetailProps, 'venue' | 'accountKey' | 'onOpenPlayer'>) {
  const [refreshVersion, refreshPlayers] = useReducer((version) => version + 1, 0);
  return (
    <>
      <NetbarPlayerBindingLive
        venueId={venue.id}
        venueNo={venue.venue_no}
        venueName={venue.venue_name}
        accountKey={accountKey}
        onBindingChanged={refreshPlayers}
      />
      <NetbarPlayersLive
        venueId={venue.id}
        accountKey={accountKey}
        refreshVersion={refreshVersion}
        onOpenPlayer={onOpenPlayer}
      />
    </>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, width: '100%', maxWidth: HOME_LAYOUT.maxWidth, alignSelf: 'center', paddingTop: 10 },
  sheet: {
    flexGrow: 1,
    marginTop: -14,
    padding: HOME_LAYOUT.inset,
    borderTopLeftRadius: HOME_LAYOUT.radius,
    borderTopRightRadius: HOME_LAYOUT.radius,
    backgroundColor: '#F8F8FF',
  },
  /** Out to the sheet's edges, where a cut label tells that there is more. */
  tabWindow: {
    flexGrow: 0,
    marginHorizontal: -HOME_LAYOUT.inset,
    marginTop: 8,
    marginBottom: 14,
    borderBottomWidth: 1,
    borderBottomColor: HOME_COLORS.muted,
  },
  tabInsets: { paddingHorizontal: HOME_LAYOUT.inset },
});

const tabLook = StyleSheet.create({
  tab: { flex: 1, height: 46, alignItems: 'center', justifyContent: 'flex-end', gap: 8 },
  label: { ...TEXT.label, color: HOME_COLORS.secondary },
  selectedLabel: { color: HOME_COLORS.text, fontWeight: '800' },
  mark: { width: 24, height: 3, borderRadius: 2 },
  selectedMark: { backgroundColor: HOME_COLORS.primary },
});
