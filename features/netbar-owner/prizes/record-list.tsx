/*
 * Reads and shows one page of an owner's draws, winnings or redemptions. The query key joins the
 * account, venue, mode and page with two counters, and a change in any of them asks for a new
 * read. The refresh button and the retry raise one counter, while the caller raises the other
 * through a prop. The cards and columns hold no state: they are drawn from the record and the mode
 * alone.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { NetbarCredentialRow } from '@/features/home-netbar/credential-row';
import { netbarTime } from '@/features/home-netbar/lottery-rules';
import { PageTurner } from '@/features/home-netbar/page-turner';
import { IconButton, PanelHeading } from '@/features/home-netbar/panel-pieces';
import { Pill, type PillTone } from '@/features/home-netbar/pill';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { useAccountQuery } from '@/shell/access/use-account-query';
import type { IoniconName } from '@/ui/icon-names';
import { Home } from '@/ui/kits';
import { FailureNotice } from '@/ui/list/failure-notice';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { getNetbarOwnerRecords } from '../api';
import type { OwnerPanelProps } from '../panel';
import {
  NETBAR_OWNER_RECORD_MODES,
  NETBAR_OWNER_RECORD_STATUSES,
  type NetbarOwnerRecord,
  type RecordMode,
  type RecordStatus,
  readNetbarOwnerRecords,
} from './owner-records';
import { IconPlate } from './pieces';

const EMPTY_ICONS: Record<RecordMode, IoniconName> = {
  draws: 'receipt-outline',
  winnings: 'gift-outline',
  redemptions: 'ticket-outline',
};

/**
 * Typed over the full set of statuses, as the icons above are over the modes: a new member fails
 * to compile until it has an entry here.
 */
const TONES: Record<RecordStatus, PillTone> = { redeemed: 'green', valid: 'amber', expired: 'red', thanks: 'grey' };

type RecordsProps = OwnerPanelProps & {
  mode?: RecordMode;
  /** Any change reads the page on show again. */
  refreshVersion?: number;
};

export function NetbarOwnerRecordsLive({ venueId, accountKey, mode = 'draws', refreshVersion = 0 }: RecordsProps) {
  // The page is kept together with the mode it was chosen for, so that a later change of mode can
  // be noticed.
  const [choice, setChoice] = useState({ mode, page: 1 });
  const [reloads, setReloads] = useState(0);
  // A page chosen under another mode doesn't count. With { mode: 'draws', page: 3 } stored and
  // 'winnings' now passed in, this gives 1 in the very same render, so page 3 of the winnings is
  // never asked for.
  const page = choice.mode === mode ? choice.page : 1;
  // The request, the reader and the key take mode and page from the same render, so an answer is
  // read against what was asked. Whatever the read depends on must also stand in the key, or a
  // change of it would go unnoticed.
  const { loading, data, error } = useAccountQuery(
    async () => readNetbarOwnerRecords(await getNetbarOwnerRecords(mode, page), venueId, page, mode),
    { key: [accountKey, venueId, mode, page, reloads, refreshVersion].join(':'), failed: '记录读取失败，请重试' },
  );

  function refresh() {
    // Back to the first page, and the count goes up as well: for an owner already on page 1 the
    // key would otherwise stay the same and nothing would be read. React applies both changes in
    // one render, so the key changes once.
    setChoice({ mode, page: 1 });
    setReloads(reloads + 1);
  }

  const label = NETBAR_OWNER_RECORD_MODES[mode];
  // Loading, failure and data are tested separately, not as alternatives, so a page the hook still
  // holds stays visible beside a spinner or a notice.
  return (
    <>
      <PanelHeading title={label} note={data ? `${data.total} 条记录` : '—'}>
        <IconButton icon="refresh" label="刷新记录" onPress={refresh} />
      </PanelHeading>
      {loading && <PageState is="loading" kit={Home} text="正在读取" />}
      {!!error && <FailureNotice text={error} onRetry={refresh} />}
      {data?.items.length === 0 && (
        <PageState is="empty" kit={Home} icon={EMPTY_ICONS[mode]} text={`暂无${label}`} hint="有新记录后会显示在这里" />
      )}
      {data?.items.map((record) => (
        <RecordCard key={record.draw_id} record={record} mode={mode} />
      ))}
      {data && <PageTurner shown={data} onTurn={(to) => setChoice({ mode, page: to })} />}
    </>
  );
}

/** The time that matters most in the state that a record is in. */
function lastColumnOf({ status, prize, created_at, expires_at, redeemed_at }: NetbarOwnerRecord) {
  // Must come before the test of the prize: a redeemed record that carries a prize would otherwise
  // show when it expires.
  if (status === 'redeemed') return { label: '核销时间', value: netbarTime(redeemed_at || expires_at) };
  // Takes in each record with a prize that isn't redeemed, expired ones too. Only a draw without a
  // prize is left for the time of the draw.
  if (prize) return { label: '有效期至', value: netbarTime(expires_at) };
  return { label: '抽奖时间', value: netbarTime(created_at) };
}

/**
 * The prize, not the status, decides whether the card reads as a win: without one it shows the
 * cross, '谢谢参与' and '未中奖'. The mode matters only for the icon of a record with a prize, a check
 * mark among redemptions and a gift elsewhere.
 */
function RecordCard({ record, mode }: { record: NetbarOwnerRecord; mode: RecordMode }) {
  const { prize, status } = record;
  const wonIcon = mode === 'redemptions' ? 'checkmark' : 'gift-outline';
  return (
    <Home.Card>
      <View style={look.row}>
        <IconPlate icon={prize ? wonIcon : 'close'} isMuted={!prize} />
        <View style={look.grow}>
          <Text numberOfLines={2} style={look.label}>
            {prize?.name || '谢谢参与'}
          </Text>
          <Text style={look.note}>{netbarTime(record.created_at)}</Text>
        </View>
        <Pill tone={TONES[status]} text={NETBAR_OWNER_RECORD_STATUSES[status]} />
      </View>
      <NetbarCredentialRow value={record.draw_no} />
      <View style={styles.columns}>
        <Column label="消耗积分" value={String(record.cost)} />
        <View style={look.grow}>
          <Column label="奖品内容" value={prize?.content || '未中奖'} />
        </View>
        <Column {...lastColumnOf(record)} />
      </View>
      {!!prize?.conditions && <Text numberOfLines={1} style={look.note}>{`条件：${prize.conditions}`}</Text>}
    </Home.Card>
  );
}

function Column({ label, value }: { label: string; value: string }) {
  return (
    <View>
      <Text style={look.note}>{label}</Text>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: 14 },
  value: { ...TEXT.note, color: HOME_COLORS.text, fontWeight: '600' },
});
