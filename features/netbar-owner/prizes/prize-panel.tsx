import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { LOTTERY_COLORS, netbarLotteryStyles } from '@/features/home-netbar/lottery-styles';
import { type Tab, TabRow } from '@/ui/controls/tab-row';
import { FailureNotice } from '@/ui/list/failure-notice';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import type { OwnerPanelProps } from '../panel';
import { Counter } from './counter';
import type { Desk, DeskSubject } from './desk';
import { NETBAR_OWNER_RECORD_MODES, type RecordMode } from './owner-records';
import { PoolCard } from './pool-card';
import { NetbarOwnerRecordsLive } from './record-list';
import { useDesk } from './use-desk';

/** The view's own work, or one of the lists of records. */
type Mode = 'none' | RecordMode;

const PRIZE_TABS: Tab<Mode>[] = [
  { key: 'none', label: '奖品配置' },
  ...Object.entries(NETBAR_OWNER_RECORD_MODES).map(([key, label]) => ({ key: key as RecordMode, label })),
];

function counterTabs(selected: Mode): Tab<Mode>[] {
  const tabs = [
    { key: 'none', label: '扫码核销', icon: 'scan-outline' },
    { key: 'redemptions', label: NETBAR_OWNER_RECORD_MODES.redemptions, icon: 'receipt-outline' },
  ] as const;
  return tabs.map(({ key, label, icon }) => ({
    key,
    label,
    accessibilityLabel: label,
    icon: <Ionicons name={icon} size={16} color={key === selected ? '#FFFFFF' : HOME_COLORS.secondary} />,
  }));
}

type NetbarPrizeOwnerProps = OwnerPanelProps &
  Partial<DeskSubject> & {
    /** Scrolls the page that the panel stands in. */
    showTop: () => void;
  };

export function NetbarPrizeOwnerLive({ venueId, accountKey, view = 'all', showTop }: NetbarPrizeOwnerProps) {
  const desk = useDesk({ venueId, accountKey, view });
  const refreshVersion = useStore(desk.counter.refreshVersion);
  const [mode, setMode] = useState<Mode>('none');

  const records = mode !== 'none' && (
    <NetbarOwnerRecordsLive
      key={[accountKey, venueId, mode].join(':')}
      venueId={venueId}
      accountKey={accountKey}
      mode={mode}
      refreshVersion={refreshVersion}
    />
  );

  if (view === 'redeem') {
    const select = (next: Mode) => {
      setMode(next);
      desk.counter.dropLookup();
    };
    return (
      <View style={netbarLotteryStyles.section}>
        <TabRow tabs={counterTabs(mode)} selected={mode} look={tabLook} onSelect={select} />
        {records || <Counter desk={desk} />}
      </View>
    );
  }

  return (
    <View style={netbarLotteryStyles.section}>
      <TabRow tabs={PRIZE_TABS} selected={mode} look={tabLook} onSelect={setMode} />
      <Notices desk={desk} />
      {records || <PoolCard desk={desk} showTop={showTop} />}
      {view === 'all' && <Counter desk={desk} />}
    </View>
  );
}

function Notices({ desk }: { desk: Desk }) {
  const load = useStore(desk.loader);
  const error = useStore(desk.operations.errorLine);
  const isLocked = useStore(desk.operations.isLocked);
  return (
    <>
      {!!error && <FailureNotice text={error} retryName="重试读取奖池配置" disabled={isLocked} onRetry={desk.start} />}
      {load.is === 'ready' && load.data.management_limited && (
        <Text style={styles.banner}>门店已暂停营业，配置和补库存已锁定</Text>
      )}
    </>
  );
}

const tabLook = StyleSheet.create({
  row: { padding: 4, borderRadius: 24, backgroundColor: '#EFE8FF' },
  tab: {
    flex: 1,
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 20,
  },
  selectedTab: { backgroundColor: HOME_COLORS.primary },
  pressedTab: { opacity: 0.75 },
  label: { color: HOME_COLORS.secondary, fontSize: 14, lineHeight: 20, fontWeight: '600' },
  selectedLabel: { color: '#FFFFFF', fontWeight: '700' },
});

const styles = StyleSheet.create({
  banner: {
    padding: 12,
    borderRadius: 12,
    backgroundColor: '#FFF5D6',
    color: LOTTERY_COLORS.warm,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '600',
  },
});
