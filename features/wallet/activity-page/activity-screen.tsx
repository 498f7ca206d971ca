import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { goBack } from '@/shell/go-back';
import { openRoute } from '@/ui/page/open-route';
import { AppPageHeader } from '@/ui/page/page-header';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import {
  PLATFORM_ACTIVITY_COLORS as COLORS,
  PLATFORM_ACTIVITY_LAYOUT as LAYOUT,
  PLATFORM_ACTIVITY_ROUTES,
  type PlatformActivityMode,
} from '../activity/constants';
import { platformActivityTime } from '../activity/coupons';
import type { PlatformActivityInfo } from '../activity/records';
import { type PlatformActivity, usePlatformActivity } from '../activity/use-platform-activity';
import { ActivityResult } from './activity-result';
import { ActivityRules } from './activity-rules';
import { PLATFORM_ACTIVITY_ASSETS } from './assets';
import { CheckinSections } from './checkin-sections';
import { CouponMilestones } from './coupon-milestones';
import { Activity, ActivityButton, ErrorText, Notice, look } from './kit';
import { LotterySections } from './lottery-sections';
import { closureText } from './page-rules';
import { PrizeList } from './prize-list';

const HEADER_INK = '#20213A';

const openLottery = () => openRoute(PLATFORM_ACTIVITY_ROUTES.lottery);

export const CheckinScreen = () => <PlatformActivityScreen mode="checkin" />;
export const LotteryScreen = () => <PlatformActivityScreen mode="lottery" />;

function PlatformActivityScreen({ mode }: { mode: PlatformActivityMode }) {
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const state = usePlatformActivity(mode);
  const [showsRules, setShowsRules] = useState(false);
  const isLottery = mode === 'lottery';

  return (
    <View style={styles.screen}>
      <AppPageHeader
        title={isLottery ? '签到抽奖' : '每日签到'}
        backgroundColor={COLORS.background}
        titleColor={HEADER_INK}
        titleStyle={styles.title}
        backButtonStyle={styles.back}
        contentMaxWidth={LAYOUT.maxWidth}
        rightContent={<RulesButton onPress={() => setShowsRules(true)} />}
        onBackPress={() => goBack(router, isLottery ? PLATFORM_ACTIVITY_ROUTES.checkin : '/me')}
      />
      <ResponsiveScreen
        contentStyle={[styles.scroll, { paddingBottom: bottom + 28 }]}
        refreshing={state.refreshing && !state.loading}
        refreshTintColor={COLORS.purple}
        refreshColors={[COLORS.purple]}
        refreshProgressBackgroundColor={COLORS.surface}
        onRefresh={() => {
          if (!state.busy) void state.reload();
        }}
      >
        <View style={styles.content}>
          <Body mode={mode} state={state} />
        </View>
      </ResponsiveScreen>
      <ActivityRules visible={showsRules} data={state.data} bottom={bottom} onClose={() => setShowsRules(false)} />
      <ActivityResult state={state} onLottery={openLottery} />
      <PicturesAhead />
    </View>
  );
}

function Body({ mode, state }: { mode: PlatformActivityMode; state: PlatformActivity }) {
  const { loading, error, data, dialog, now } = state;
  if (loading) return <Loading />;
  if (error) return <Failure state={state} />;
  // A login is needed, and the prompt for it is open.
  if (!data) return null;

  const isLottery = mode === 'lottery';
  const closure = closureText(mode, data, now);
  const prizes = dialog?.kind === 'draw' ? dialog.prizes : data.prizes;
  return (
    <>
      {isLottery ? (
        <LotterySections state={state} data={{ ...data, prizes }} closure={closure} />
      ) : (
        <CheckinSections state={state} data={data} closure={closure} onLottery={openLottery} />
      )}
      <CouponMilestones status={data.checkin} showDailyCheckinLink={isLottery} />
      {isLottery && prizes.length > 0 && <PrizeList prizes={prizes} />}
      {!!closure && <Closure text={closure} activity={data[mode].activity} />}
    </>
  );
}

/** A browser would bring the wheel's and the dialog's pictures late, and that of a failure when the network is gone. */
function PicturesAhead() {
  return (
    <View aria-hidden style={styles.unseen}>
      {Object.entries(PLATFORM_ACTIVITY_ASSETS).map(([name, source]) => (
        <Image accessibilityLabel="" key={name} source={source} style={StyleSheet.absoluteFill} />
      ))}
    </View>
  );
}

function RulesButton({ onPress }: { onPress: () => void }) {
  return (
    <Press accessibilityLabel="活动规则" style={styles.rules} onPress={onPress}>
      <MaterialCommunityIcons name="information-outline" size={18} color={HEADER_INK} />
      <Text style={styles.rulesText}>规则</Text>
    </Press>
  );
}

function Loading() {
  return (
    <View accessible accessibilityLabel="正在加载活动" style={styles.loading}>
      <Activity.Wait text="正在加载活动…" />
      <Image
        accessibilityLabel=""
        source={PLATFORM_ACTIVITY_ASSETS.rewardSkeleton}
        contentFit="contain"
        style={styles.skeleton}
      />
    </View>
  );
}

function Failure({ state: { error, refreshing, reload } }: { state: PlatformActivity }) {
  return (
    <Activity.Card style={styles.failure}>
      <MaterialCommunityIcons name="cloud-alert-outline" size={56} color={COLORS.purpleLight} />
      <Text accessibilityRole="header" style={look.title}>
        加载失败，请重试
      </Text>
      <ErrorText>{error}</ErrorText>
      <ActivityButton label="重新加载" busy={refreshing} onPress={reload} />
    </Activity.Card>
  );
}

function Closure({ text, activity: { start_at, end_at } }: { text: string; activity: PlatformActivityInfo }) {
  return (
    <Notice>
      <Text accessibilityRole="alert" style={look.note}>
        {text}
      </Text>
      {start_at > 0 && <Text style={look.note}>{`开始时间：${platformActivityTime(start_at)}（北京时间）`}</Text>}
      {end_at > 0 && <Text style={look.note}>{`结束时间：${platformActivityTime(end_at)}（北京时间）`}</Text>}
    </Notice>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.background },
  title: { fontWeight: '600' },
  back: { borderColor: '#E2E5F0', backgroundColor: COLORS.surface },
  rules: { minWidth: 44, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 3, paddingHorizontal: 4 },
  rulesText: { ...TEXT.body, color: HEADER_INK },
  scroll: { paddingTop: 8, paddingHorizontal: LAYOUT.inset },
  content: { width: '100%', maxWidth: LAYOUT.maxWidth - 2 * LAYOUT.inset, alignSelf: 'center', gap: 16 },
  unseen: { position: 'absolute', top: 0, width: 1, height: 1, opacity: 0, pointerEvents: 'none' },
  loading: { gap: 12, paddingTop: 48 },
  skeleton: { width: '100%', height: 170 },
  failure: { alignItems: 'center', marginTop: 32, padding: 24 },
});
