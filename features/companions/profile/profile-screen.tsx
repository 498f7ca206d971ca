import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router, useLocalSearchParams } from 'expo-router';
import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { Animated, ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { listOf } from '@/core/api/readers';
import { Refusal } from '@/core/errors';
import { failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getHomeUserProfile } from '@/core/profile/people';
import { getParamText } from '@/core/route-param';
import { ChatGiftPanel } from '@/features/messaging/gift-panel';
import { toOrderParams, useOrderGate } from '@/features/orders/order-gate';
import { promptingLogin } from '@/shell/access/failures';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { AppNotice } from '@/ui/overlay/notice';
import { APP_BACK_BUTTON_SIZE, AppBackButton } from '@/ui/page/back-button';
import { openRoute } from '@/ui/page/open-route';
import { getPageContentWidth } from '@/ui/page/page-metrics';
import { PageState } from '@/ui/page/page-state';
import { StatusBar } from '@/ui/page/status-bar';
import { StatusBarGround } from '@/ui/page/status-bar-ground';
import { Press } from '@/ui/skinned/press';

import { getHomeUserGoods } from '../api';
import { GROUND } from '../colors';
import { BottomBar } from './bottom-bar';
import { Cover, Hero } from './hero';
import { PeiwanProgressDrawer } from './progress-drawer';
import { type HomeUserGoodsItem, type HomeUserProfile, normalizeProfileData, readGoodsItem } from './records';
import { IntroAndGifts, PersonalData, Services } from './sections';
import { type Following, type ProfileActions, toProfile, useProfileActions } from './use-profile-actions';

type UserProfileRouteParams = Partial<Record<'id' | 'gameId' | 'game_id' | 'netbar_id', string>>;
type Visit = { id: string; gameId: string; netbarId: string };
type Loaded = { profile: HomeUserProfile; services: HomeUserGoodsItem[] };

const LOAD_FAILED = '用户主页加载失败';
const COVER_HEIGHT = 300;
const ROOM_FOR_BOTTOM_BAR = 118;

export function HomeUserProfileScreen() {
  const params = useLocalSearchParams<UserProfileRouteParams>();
  const id = getParamText(params.id);
  const gameId = getParamText(params.gameId) || getParamText(params.game_id);
  return (
    <View style={styles.screen}>
      <StatusBar style="light" />
      <ProfileBody key={id} id={id} gameId={gameId} netbarId={getParamText(params.netbar_id)} />
    </View>
  );
}

/** Waits for both calls; a profile can do without its services, and keeps those on show where they don't come again. */
async function loadProfile(userId: string, onShow: HomeUserGoodsItem[] = []): Promise<Loaded> {
  if (!userId) throw new Refusal('用户不存在');
  const [user, goods] = await Promise.allSettled([getHomeUserProfile({ userId }), getHomeUserGoods({ userId })]);
  if (user.status === 'rejected') throw user.reason;
  const profile = normalizeProfileData(user.value);
  if (!profile) throw new Refusal(LOAD_FAILED);
  return { profile, services: goods.status === 'fulfilled' ? listOf(readGoodsItem)(goods.value) : onShow };
}

function ProfileBody(visit: Visit) {
  const { id } = visit;
  const [load, loader] = useLoader<Loaded>();
  const loadAnew = useCallback(
    () =>
      void loader.load(
        'first',
        promptingLogin(() => loadProfile(id), toProfile(id)),
      ),
    [loader, id],
  );
  useEffect(() => loadAnew(), [loadAnew]);

  if (load.is === 'ready') {
    const readAgain = () => loader.load('quiet', () => loadProfile(id, load.data.services));
    const following: Following = {
      onFollowed(followed) {
        loader.change((held) => ({ ...held, profile: { ...held.profile, followed } }));
        // There is one fan more, or less.
        void readAgain();
      },
      onShow: { get: loader.get, readAgain },
      isFollowed() {
        const now = loader.get();
        return now.is === 'ready' && now.data.profile.followed;
      },
    };
    return <Profile {...load.data} visit={visit} following={following} />;
  }
  return (
    <Page>
      <Dark.Card>
        {load.is === 'loading' ? (
          <PageState kit={Dark} is="loading" text="正在加载用户主页" />
        ) : (
          <PageState
            kit={Dark}
            is="failed"
            text={failureText(load, LOAD_FAILED)}
            actionLabel="重试"
            onActionPress={loadAnew}
          />
        )}
      </Dark.Card>
    </Page>
  );
}

type ProfileProps = Loaded & { visit: Visit; following: Following };

function Profile({ profile, services, visit, following }: ProfileProps) {
  const { id, gameId, netbarId } = visit;
  const { opening, isStarting, startOrder, open, gateDialog } = useOrderGate('/home/user-profile', visit);
  const actions = useProfileActions(id, profile, following, open);
  const [isQueueOpen, setIsQueueOpen] = useState(false);
  const selected = services.find((service) => service.id === gameId);
  const isGiftOnItsWay = opening === 'chat';

  function openOrderDetailPage(service: HomeUserGoodsItem) {
    if (!service.id) return;
    const params = toOrderParams({ id: service.ownerId || id, gameId: service.id, netbarId });
    openRoute({ pathname: '/home/order', params });
  }

  /** An older order may lead here for a service that is no longer on offer. */
  const openSettlementPage = () => (selected ? startOrder() : actions.tell('该服务暂不可下单'));

  const order = {
    isPaused: selected?.isPaused ?? false,
    isStarting,
    onOrder: openSettlementPage,
    onProgress: () => open('queue', async () => setIsQueueOpen(true)),
  };
  return (
    <>
      <Page
        cover={profile.cover}
        action={
          !actions.isOwnProfile && (
            <BlockButton {...actions.block} ask={() => open('block', async () => actions.block.ask())} />
          )
        }
      >
        <Hero profile={profile} isFollowRunning={actions.follow.isRunning} onFollow={actions.follow.toggle} />
        <Services services={services} onOrder={openOrderDetailPage} />
        <PersonalData {...profile} />
        <IntroAndGifts
          profile={profile}
          onAllGifts={() => pushProtectedRoute(router, { pathname: '/home/gift-user', params: { id } })}
        />
      </Page>
      <BottomBar
        order={gameId ? order : undefined}
        isGiftOnItsWay={isGiftOnItsWay}
        onChat={actions.openChatPage}
        onGift={() => open('gift', actions.openGiftPanel)}
      />
      <ChatGiftPanel {...actions.giftPanel} disabled={isGiftOnItsWay} />
      <PeiwanProgressDrawer sellId={Number(id)} visible={isQueueOpen} onClose={() => setIsQueueOpen(false)} />
      <Dialogs {...actions} />
      {gateDialog}
    </>
  );
}

/** The cover reaches the window's edges, which is why this is no `ResponsiveScreen`. */
function Page({ cover, action, children }: { cover?: string; action?: ReactNode; children: ReactNode }) {
  const { top, bottom } = useSafeAreaInsets();
  const width = getPageContentWidth(useWindowDimensions().width);
  const [offset] = useState(() => new Animated.Value(0));
  const [follow] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: offset } } }], { useNativeDriver: false }),
  );
  const opacity = offset.interpolate({ inputRange: [0, 48], outputRange: [0, 1], extrapolate: 'clamp' });
  return (
    <>
      <ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={follow}
        contentContainerStyle={{ paddingTop: top + 12, paddingBottom: bottom + ROOM_FOR_BOTTOM_BAR }}
      >
        {!!cover && <Cover uri={cover} height={top + COVER_HEIGHT} />}
        <View style={[styles.content, { width }]}>
          <View style={[styles.topRow, !!cover && styles.aboveCover]}>
            <AppBackButton onPress={() => goBack(router)} />
            {action}
          </View>
          {children}
        </View>
      </ScrollView>
      <StatusBarGround color={GROUND} opacity={opacity} />
    </>
  );
}

const BlockButton = ({ isRunning, ask }: ProfileActions['block']) => (
  <Press accessibilityLabel="拉黑用户" disabled={isRunning} style={styles.block} onPress={ask}>
    <MaterialCommunityIcons name="account-cancel-outline" size={22} color="#FFFFFF" />
  </Press>
);

const Dialogs = ({ block, feedback }: ProfileActions) => (
  <>
    <AppConfirmDialog
      visible={block.isAsked}
      icon="account-cancel-outline"
      title="确认拉黑"
      message="拉黑后，你将不再看到该用户的资料、帖子和评论，也无法与其互动。确定要拉黑吗？"
      confirmLabel="确定拉黑"
      isRunning={block.isRunning}
      mayCancel={!block.isRunning}
      onCancel={block.cancel}
      onConfirm={block.confirm}
    />
    <AppNotice visible={feedback.visible} message={feedback.message} onClose={feedback.close} />
  </>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: GROUND },
  // Touches between the buttons reach the cover.
  content: { alignSelf: 'center', gap: 14, pointerEvents: 'box-none' },
  topRow: { flexDirection: 'row', justifyContent: 'space-between', pointerEvents: 'box-none' },
  aboveCover: { marginBottom: 90 },
  block: {
    width: APP_BACK_BUTTON_SIZE,
    height: APP_BACK_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Dark.skin.line,
    borderRadius: APP_BACK_BUTTON_SIZE / 2,
    backgroundColor: Dark.skin.card,
  },
});
