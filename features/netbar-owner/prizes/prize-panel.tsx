/*
 * Shows an owner's prize work in one of three layouts: the redemption counter alone, the prize
 * pool alone, or both. A single mode value, set by the tab row, decides whether the panel's own
 * content or a list of records is on show. The counter gets a callback that raises a count, and
 * that count goes on to the records. The pool's loading and editing hooks sit above the choice
 * between its card and the records, so a change of tab doesn't reset them.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { type ReactNode, useReducer, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { failureText } from '@/core/loading/loader';
import { LOTTERY_COLORS, netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { type Tab, TabRow } from '@/ui/controls/tab-row';
import { Home } from '@/ui/kits';
import { FailureNotice } from '@/ui/list/failure-notice';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { OwnerPanelProps } from '../panel';
import { Counter } from './counter';
import { NETBAR_OWNER_RECORD_MODES, type RecordMode } from './owner-records';
import { FAILED } from './pool';
import { PoolCard } from './pool-card';
import { NetbarOwnerRecordsLive } from './record-list';
import { usePool } from './use-pool';
import { usePoolEditing } from './use-pool-editing';

/** The view's own work, or one of the lists of records. */
type Mode = 'none' | RecordMode;

/**
 * The record tabs follow the shared label table, so a mode added there gets its tab here without
 * further work. Object.entries widens the keys to plain strings, hence the cast.
 */
const PRIZE_TABS: Tab<Mode>[] = [
  { key: 'none', label: '奖品配置' },
  ...Object.entries(NETBAR_OWNER_RECORD_MODES).map(([key, label]) => ({ key: key as RecordMode, label })),
];

/**
 * Built anew for each selection, because the icon's colour is baked into the tab: with
 * 'redemptions' selected, its icon takes onMain and the scan icon takes muted.
 */
function counterTabs(selected: Mode): Tab<Mode>[] {
  // Without "as const" the keys and icon names would widen to string and no longer fit Tab<Mode>
  // or the icon's name.
  const tabs = [
    { key: 'none', label: '扫码核销', icon: 'scan-outline' },
    { key: 'redemptions', label: NETBAR_OWNER_RECORD_MODES.redemptions, icon: 'receipt-outline' },
  ] as const;
  const { onMain, muted } = Home.skin;
  return tabs.map(({ key, label, icon }) => ({
    key,
    label,
    accessibilityLabel: label,
    icon: <Ionicons name={icon} size={16} color={key === selected ? onMain : muted} />,
  }));
}

type NetbarPrizeOwnerProps = OwnerPanelProps & {
  view?: 'prizes' | 'redeem' | 'all';
  /** Scrolls the page that the panel stands in. */
  showTop: () => void;
};

export function NetbarPrizeOwnerLive({ view = 'all', showTop, ...owner }: NetbarPrizeOwnerProps) {
  const [mode, setMode] = useState<Mode>('none');
  /** A list of records on show is read again after each redemption. */
  const [refreshVersion, countRedemption] = useReducer((count) => count + 1, 0);

  // False in mode 'none', which is what lets the layouts below fall back to their own content. A
  // new account, venue or mode changes the key and so mounts a fresh list. The refresh count stays
  // out of the key on purpose: a redemption then reads the page on show again instead of throwing
  // the list back to page 1.
  const records = mode !== 'none' && (
    <NetbarOwnerRecordsLive
      key={[owner.accountKey, owner.venueId, mode].join(':')}
      {...owner}
      mode={mode}
      refreshVersion={refreshVersion}
    />
  );

  // Here the counter and the records take turns, so the counter is unmounted while the redemptions
  // are on show.
  if (view === 'redeem')
    return (
      <View style={look.section}>
        <TabRow tabs={counterTabs(mode)} selected={mode} look={Home.tabs.pill} onSelect={setMode} />
        {records || <Counter onRedeemed={countRedemption} />}
      </View>
    );

  // In 'all' the counter stays mounted below the pool in every mode, so a redemption made there
  // can refresh the records above it.
  return (
    <View style={look.section}>
      <TabRow tabs={PRIZE_TABS} selected={mode} look={Home.tabs.pill} onSelect={setMode} />
      <Pool {...owner} showTop={showTop}>
        {records}
      </Pool>
      {view === 'all' && <Counter onRedeemed={countRedemption} />}
    </View>
  );
}

type PoolProps = OwnerPanelProps & Pick<NetbarPrizeOwnerProps, 'showTop'> & { children: ReactNode };

/** Stays while records take its place: what has been typed is there again afterwards. */
function Pool({ showTop, children, ...owner }: PoolProps) {
  const desk = usePool(owner);
  const editing = usePoolEditing();
  const { load, unreadStock, isLocked } = desk;
  // The load's failure is used only where there is no unreadStock. The notice and the banner stand
  // outside the choice between card and records, so they show above either.
  const failure = unreadStock || failureText(load, FAILED);
  return (
    <>
      {!!failure && (
        <FailureNotice text={failure} retryName="重试读取奖池配置" disabled={isLocked} onRetry={desk.start} />
      )}
      {load.is === 'ready' && load.data.management_limited && (
        <Text style={styles.banner}>门店已暂停营业，配置和补库存已锁定</Text>
      )}
      {children || <PoolCard desk={desk} editing={editing} showTop={showTop} />}
    </>
  );
}

const styles = StyleSheet.create({
  banner: {
    ...TEXT.small,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '#FFF5D6',
    color: LOTTERY_COLORS.warm,
    fontWeight: '600',
  },
});
