import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import {
  KeyboardAvoidingView,
  type ScrollViewInstance,
  type ScrollViewProps,
  StyleSheet,
  View,
  type ViewInstance,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NetbarOwnerActivitiesLive } from '@/features/home-netbar/owner-activities';
import { Home } from '@/ui/kits';
import { WayBack } from '@/ui/overlay/way-back';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { scrollToView } from '@/ui/page/scroll-to-view';
import { StatusBar } from '@/ui/page/status-bar';
import { StatusBarGround } from '@/ui/page/status-bar-ground';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { NetbarOwnerDashboardLive } from '../dashboard/dashboard-panel';
import { NetbarOwnerIncomeLive } from '../income/income-panel';
import { NetbarPrizeOwnerLive } from '../prizes/prize-panel';
import { NetbarOwnerProfileLive } from '../profile/profile-panel';
import { HERO_OVERLAP, Hero } from './hero';
import { type OwnerIdentity, useOwnerIdentity } from './identity';
import { Overview } from './overview';
import { PlayersDrawer } from './players-drawer';
import type { HubView, ShownView } from './views';

export function MyNetbarScreen() {
  const router = useRouter();
  const { top, bottom } = useSafeAreaInsets();
  const { identity, isLoading, error, loadOwnerIdentity } = useOwnerIdentity();
  const [view, setView] = useState<HubView>('dashboard');
  const page = useRef<ScrollViewInstance>(null);
  const bodyTop = useRef(0);
  const [isUnderStatusBar, setIsUnderStatusBar] = useState(false);
  const shown = view === 'players' ? 'dashboard' : view;

  /** Without one, the page's top. */
  const showView = (part?: ViewInstance | null) => scrollToView(page.current, part, top);

  function openSection(next: HubView) {
    // The editor begins with what the service holds now.
    if (next === 'profile' && view !== 'profile') void loadOwnerIdentity();
    setView(next);
    showView();
  }

  const follow: ScrollViewProps['onScroll'] = ({ nativeEvent }) =>
    setIsUnderStatusBar(nativeEvent.contentOffset.y > bodyTop.current - top);

  const toDashboard = () => openSection('dashboard');

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      <StatusBar style={isUnderStatusBar ? 'dark' : 'light'} />
      <ResponsiveScreen
        scrollRef={page}
        keyboardShouldPersistTaps="handled"
        contentStyle={styles.page}
        onScroll={follow}
      >
        <Hero
          view={shown}
          venue={identity?.venue}
          isLoading={isLoading}
          // As the button says, also where a link or a login has left another tab beneath.
          onBack={() => (view === 'dashboard' ? router.dismissTo('/me') : toDashboard())}
          onGear={() => (identity ? openSection('profile') : void loadOwnerIdentity())}
        />
        <View
          style={[styles.body, shown !== 'dashboard' && styles.sheet, { paddingBottom: bottom + 28 }]}
          onLayout={({ nativeEvent }) => (bodyTop.current = nativeEvent.layout.y)}
        >
          {identity ? (
            <Panel
              view={shown}
              identity={identity}
              onOpen={openSection}
              reload={loadOwnerIdentity}
              showView={showView}
            />
          ) : (
            <Home.Card>
              <NoVenue isLoading={isLoading} error={error} onRetry={loadOwnerIdentity} />
            </Home.Card>
          )}
        </View>
      </ResponsiveScreen>
      <StatusBarGround color={HOME_COLORS.background} opacity={isUnderStatusBar ? 1 : 0} />
      {identity && <PlayersDrawer identity={identity} visible={view === 'players'} onClose={toDashboard} />}
      <WayBack isOpen={shown !== 'dashboard'} onBack={toDashboard} />
    </KeyboardAvoidingView>
  );
}

type NoVenueProps = { isLoading: boolean; error: string; onRetry: () => void };

function NoVenue({ isLoading, error, onRetry }: NoVenueProps) {
  if (isLoading) return <PageState is="loading" kit={Home} text="正在确认网吧负责人身份…" />;
  if (error) return <PageState is="failed" kit={Home} text={error} actionLabel="重试" onActionPress={onRetry} />;
  return (
    <PageState
      is="empty"
      kit={Home}
      icon="storefront-outline"
      text="当前账号没有可管理的网吧"
      hint="如申请尚在审核或需要变更负责人，请从“我的”查看状态并联系平台客服。"
    />
  );
}

type PanelProps = {
  view: ShownView;
  identity: OwnerIdentity;
  onOpen: (view: HubView) => void;
  reload: () => Promise<void>;
  showView: (part?: ViewInstance | null) => void;
};

function Panel({ view, identity: { venue, ...owner }, onOpen, reload, showView }: PanelProps) {
  const key = `${view}-${owner.venueId}${owner.accountKey}`;
  switch (view) {
    case 'dashboard':
      return (
        <>
          <Overview venue={venue} onOpen={onOpen} />
          <NetbarOwnerDashboardLive key={key} {...owner} onIncome={() => onOpen('income')} />
        </>
      );
    case 'profile':
      return (
        <>
          {(venue.profile_status === 'pending' || venue.status !== 'active') && (
            <Home.Button look="soft" label="刷新审核状态" accessibilityLabel="刷新网吧资料审核状态" onPress={reload} />
          )}
          <NetbarOwnerProfileLive owner={venue} onSaved={reload} />
        </>
      );
    case 'activities':
      return <NetbarOwnerActivitiesLive key={key} showTop={showView} />;
    case 'prizes':
    case 'redeem':
      return <NetbarPrizeOwnerLive key={key} {...owner} view={view} showTop={showView} />;
    case 'income':
      return <NetbarOwnerIncomeLive key={key} {...owner} showView={showView} />;
  }
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: HOME_COLORS.background },
  page: { paddingTop: 0, paddingHorizontal: 0, paddingBottom: 0 },
  body: {
    width: '100%',
    maxWidth: HOME_LAYOUT.maxWidth,
    alignSelf: 'center',
    gap: 12,
    marginTop: -HERO_OVERLAP,
    paddingHorizontal: HOME_LAYOUT.inset,
  },
  sheet: {
    minHeight: 560,
    paddingTop: HOME_LAYOUT.inset,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: HOME_COLORS.background,
  },
});
