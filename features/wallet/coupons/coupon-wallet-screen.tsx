/*
 * Shows the coupon wallet as a page with two rows of filter tabs and an endless list of cards. The
 * screen creates one wallet store, opens it at each focus and renders whatever the store holds;
 * taps on tabs, refresh, notes and further pages go back to that store. The header count, the
 * empty area and the footer read the same load, so they agree on whether it is loading, failed or
 * ready. Using a coupon leaves the store alone and opens a route.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router, useFocusEffect } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { accountSessionGuard } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { errorText } from '@/core/errors';
import { runningStep } from '@/core/loading/loader';
import { useStore } from '@/core/store';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { goBack } from '@/shell/go-back';
import { TabRow } from '@/ui/controls/tab-row';
import { Light } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { openRoute } from '@/ui/page/open-route';
import { AppPageHeader } from '@/ui/page/page-header';
import { PAGE_MAX_CONTENT_WIDTH } from '@/ui/page/page-metrics';
import { PageState } from '@/ui/page/page-state';
import { Press } from '@/ui/skinned/press';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { getCouponWallet } from '../api';
import { COUPON_WALLET_SCENES, COUPON_WALLET_STATUSES, type WalletCoupon } from '../records';
import { CouponCard } from './coupon-card';
import { type CouponWallet, createCouponWallet } from './coupon-wallet';
import type { CouponUsageAction } from './texts';
import { ThemedLabel } from './themed-label';

/**
 * The space at the page's edge is shared between list and cell: the list pads 16 - 12 / 2 = 10 and
 * the cell adds 6, which makes 16.
 */
const INSET = 16;
/**
 * Each cell pads half of this on either side, so two neighbouring cards stand 6 + 6 = 12 apart.
 */
const GAP = 12;
/**
 * One shared array, so that renders without coupons hand the list the same data instead of a new
 * empty array each time.
 */
const NO_COUPONS: WalletCoupon[] = [];

/**
 * Keyed by the status of the filter; a new status tab needs a title here as well.
 */
const EMPTY_TITLES = {
  available: '暂无可使用的优惠券',
  used: '暂无已使用的优惠券',
  unavailable: '暂无不可使用的优惠券',
};

const REFRESH_LOOK = {
  tintColor: TournamentColors.accent,
  colors: [TournamentColors.accent],
  progressBackgroundColor: TournamentColors.surface,
};

/**
 * Built once from the lists that getCouponWallet also checks against, so a tab cannot offer a
 * value that the request would refuse.
 */
const statusTabs = COUPON_WALLET_STATUSES.map(({ value, label }) => ({ key: value, label }));
const sceneTabs = COUPON_WALLET_SCENES.map(({ value, label }) => ({ key: value, label }));

/**
 * The wider bound has to be tested first: 1100 gives 3 columns, 1099 and 740 give 2, and 739 gives
 * 1.
 */
const columnsFor = (width: number) => (width >= 1100 ? 3 : width >= 740 ? 2 : 1);
/**
 * Defined outside the component so that the memoised cards see the same function on each render.
 */
const spend = ({ route }: CouponUsageAction) => openRoute(route);

/**
 * The column count is also the list's key, so crossing a width bound mounts a fresh list instead
 * of changing the columns of a live one. The coupons and open notes survive this because they live
 * in the wallet, not in the list.
 */
export function CouponWalletScreen() {
  const { bottom } = useSafeAreaInsets();
  const columns = columnsFor(useWindowDimensions().width);
  // The initialiser runs once per mounted screen. Creating the wallet in the render body would
  // lose its filter, its pages and its ticket at the next render.
  const [wallet] = useState(() =>
    createCouponWallet({
      account: accountSessionGuard,
      readSession,
      getCouponWallet,
      promptLogin: showGlobalLoginPrompt,
    }),
  );
  // openWallet is passed as it is because it keeps its identity and returns its own clean-up; an
  // inline function would end and restart the visit on each render.
  useFocusEffect(wallet.openWallet);
  const load = useStore(wallet.coupons);
  // Null until a load is ready. Opening notes changes openIds but leaves the coupon array as it
  // was, hence openIds is also given to the list as extraData.
  const coupons = load.is === 'ready' ? load.data : null;
  // This is the total reported with the page, not the number of cards loaded so far.
  const count = coupons ? `共 ${coupons.total} 张` : load.is === 'loading' ? '正在查询' : '查询失败';

  return (
    <View style={styles.page}>
      <AppPageHeader
        title="我的优惠券"
        backgroundColor={TournamentColors.surface}
        titleColor={TournamentColors.text}
        backButtonStyle={styles.back}
        rightContent={<RefreshButton disabled={load.is === 'loading'} onPress={wallet.refreshCurrentWallet} />}
        onBackPress={() => goBack(router, '/me')}
      />
      <Filters wallet={wallet} />
      <View style={[styles.column, styles.list]}>
        <AppList
          key={columns}
          numColumns={columns}
          data={coupons?.list ?? NO_COUPONS}
          extraData={coupons?.openIds}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => (
            <View style={styles.cell}>
              <CouponCard
                item={item}
                isOpen={!!coupons?.openIds.includes(item.id)}
                onToggle={wallet.toggleNotes}
                onUse={spend}
              />
            </View>
          )}
          header={<ThemedLabel style={styles.count}>{count}</ThemedLabel>}
          ListEmptyComponent={<NoCoupons wallet={wallet} />}
          footer={<Footer wallet={wallet} />}
          contentContainerStyle={{ paddingHorizontal: INSET - GAP / 2, paddingBottom: bottom + GAP }}
          refreshLook={REFRESH_LOOK}
          refreshing={runningStep(load) === 'refresh'}
          onRefresh={wallet.refreshCurrentWallet}
          onEndReachedThreshold={0.35}
          onEndReached={() => {
            // After a failed page, scrolling must not ask again by itself, or each arrival at the
            // end would repeat the failing request; the footer offers the retry.
            if (load.is === 'ready' && !load.failed) void wallet.loadMore();
          }}
        />
      </View>
    </View>
  );
}

/**
 * The screen disables it during a first load, in which refreshCurrentWallet would do nothing
 * anyway.
 */
function RefreshButton({ disabled, onPress }: { disabled: boolean; onPress: () => void }) {
  return (
    <Press accessibilityLabel="刷新优惠券" disabled={disabled} style={styles.refresh} onPress={onPress}>
      <MaterialCommunityIcons name="refresh" size={22} color={TournamentColors.text} />
    </Press>
  );
}

type OfWallet = { wallet: CouponWallet };

/**
 * Reads the filter by its own subscription, so the selected tab follows at once, before any
 * coupons arrive. Each row passes just its own half of the filter, and select keeps the other
 * half.
 */
function Filters({ wallet }: OfWallet) {
  const filter = useStore(wallet.filter);
  return (
    <View style={styles.filters}>
      <View style={styles.column}>
        <TabRow
          tabs={statusTabs}
          selected={filter.status}
          look={statusLook}
          onSelect={(status) => wallet.select({ status })}
        />
        <TabRow
          tabs={sceneTabs}
          selected={filter.scene}
          look={sceneLook}
          onSelect={(scene) => wallet.select({ scene })}
        />
      </View>
    </View>
  );
}

/**
 * Stands in the list's place while there are no cards, which covers three cases: still loading,
 * failed, or loaded with nothing in it. The hint on how to get coupons belongs to the available
 * tab, since it would make no sense under used ones.
 */
function NoCoupons({ wallet }: OfWallet) {
  const load = useStore(wallet.coupons);
  const { status } = useStore(wallet.filter);
  return (
    <View style={styles.noCoupons}>
      {load.is === 'loading' && <PageState is="loading" text="正在加载优惠券" />}
      {load.is === 'failed' && (
        <PageState
          is="failed"
          text="优惠券暂时无法显示"
          hint={wallet.getCouponErrorText(load.error)}
          actionLabel="重新加载"
          onActionPress={wallet.refreshCurrentWallet}
        />
      )}
      {load.is === 'ready' && (
        <PageState
          is="empty"
          icon={<MaterialCommunityIcons name="ticket-percent-outline" size={56} color={TournamentColors.textSoft} />}
          text={EMPTY_TITLES[status]}
          hint={status === 'available' ? '签到、参与抽奖获得的优惠券会放在这里' : undefined}
        />
      )}
    </View>
  );
}

/**
 * Appears once a first page is there and more remain. A failure is looked at before a running
 * load, and the idle button comes last; it lets the user go on even if the list never reports its
 * end, as with a page too short to scroll.
 */
function Footer({ wallet }: OfWallet) {
  const load = useStore(wallet.coupons);
  if (load.is !== 'ready' || !load.data.has_more) return null;
  if (load.failed) {
    const text = `${errorText(load.failed.error, '更多优惠券加载失败')}，点此重试`;
    return (
      <Press accessibilityLabel={text} onPress={wallet.loadMore}>
        <ListStatus is="failed" text={text} />
      </Press>
    );
  }
  if (load.running) return <ListStatus is="loading" text="正在加载更多" />;
  return <Light.Button look="soft" label="加载更多" style={styles.more} onPress={wallet.loadMore} />;
}

/**
 * Tabs share the width equally, with the mark at the bottom edge. The unselected mark has a size
 * but no colour, so selecting a tab shifts nothing.
 */
const statusLook = StyleSheet.create({
  tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'flex-end', gap: 7 },
  label: { ...TEXT.label, color: TournamentColors.textMuted, fontWeight: '600' },
  selectedLabel: { color: TournamentColors.text, fontWeight: '900' },
  mark: { width: 24, height: 3, borderRadius: 2 },
  selectedMark: { backgroundColor: TournamentColors.accent },
});

/**
 * A radius of 16 is half the minimum height of 32, which rounds the ends fully.
 */
const sceneLook = StyleSheet.create({
  row: { gap: 8, paddingVertical: 12, paddingHorizontal: INSET },
  tab: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 16,
    backgroundColor: TournamentColors.background,
  },
  selectedTab: { backgroundColor: TournamentColors.accent },
  label: { ...TEXT.small, color: TournamentColors.textMuted, fontWeight: '700' },
  selectedLabel: { color: '#FFFFFF' },
});

/**
 * The column style is shared by filters and list, so both stay centred and equally wide on large
 * screens. The count pads sideways by 6, like a cell, to line up with the cards.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: TournamentColors.background },
  back: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
  refresh: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  filters: { backgroundColor: TournamentColors.surface },
  column: { width: '100%', maxWidth: PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
  list: { flex: 1 },
  count: {
    ...TEXT.small,
    paddingVertical: GAP,
    paddingHorizontal: GAP / 2,
    color: TournamentColors.textMuted,
  },
  more: { alignSelf: 'center', minWidth: 140 },
  cell: { paddingHorizontal: GAP / 2, paddingBottom: GAP },
  noCoupons: { paddingTop: 80 },
});
