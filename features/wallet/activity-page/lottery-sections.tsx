/*
 * Lays out the lottery part of the activity page: a hero card, the wheel or an empty-pool card,
 * the draws left today, the draw button and the notices beneath it. What it shows comes from the
 * activity data and the shared activity state passed in, and `drawAction` turns both into the
 * button's label and block. Presses go back to that same state through `submitDraw` and `reload`,
 * so nothing is stored here.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

import { PLATFORM_ACTIVITY_COLORS as COLORS, PLATFORM_ACTIVITY_ROUTES } from '../activity/constants';
import type { PlatformActivityData } from '../activity/records';
import type { PlatformActivity } from '../activity/use-platform-activity';
import { HeroCard } from './hero-card';
import { Activity, ActivityButton, ErrorText, Footnote, Notice, look } from './kit';
import { LotteryWheel, WHEEL_OVERLAP } from './lottery-wheel';
import { drawAction } from './page-rules';

/**
 * An empty `closure` means the lottery is open; any other text is the reason it is closed and
 * becomes the button's label.
 */
type LotterySectionsProps = { state: PlatformActivity; data: PlatformActivityData; closure: string };

export function LotterySections({ state, data: { checkin, lottery, prizes }, closure }: LotterySectionsProps) {
  const { busy, refreshing, pending, pendingError, rotation, reload, submitDraw } = state;
  const hasPrizes = prizes.length > 0;
  // `hasPrizes` picks the wheel and also blocks a new draw, so an empty list cannot start one. An
  // open draw passes that block and can still be confirmed without a wheel.
  const { label, disabled } = drawAction({ lottery, hasPrizes, closure, isPending: !!pending, pendingError, busy });
  return (
    <>
      <View>
        <HeroCard title="签到抽奖" text="签到可获得抽奖机会" style={hasPrizes && styles.backdrop} />
        {hasPrizes ? (
          <LotteryWheel prizes={prizes} rotation={rotation} />
        ) : (
          <Activity.Card style={styles.emptyPool}>
            <MaterialCommunityIcons name="gift-off-outline" size={64} color={COLORS.purpleLight} />
            <Text style={look.note}>奖池暂不可用，请稍后再来</Text>
          </Activity.Card>
        )}
        <Text style={[look.strong, styles.quota]}>
          今日剩余 <Text style={styles.count}>{lottery.quota}</Text> 次
        </Text>
        <Text style={look.note}>当日有效，次日不结转</Text>
      </View>
      <View style={styles.draw}>
        <ActivityButton gold label={label} disabled={disabled || refreshing} busy={busy} onPress={submitDraw} />
        <Text style={look.note}>{pending ? '继续确认同一次抽奖，不会新开一次抽奖' : '消耗 1 次抽奖机会'}</Text>
      </View>
      {!!pendingError && (
        <Notice>
          <ErrorText>{pendingError}</ErrorText>
          <ActivityButton secondary label="重新读取记录" busy={refreshing || busy} onPress={reload} />
        </Notice>
      )}
      {lottery.quota === 0 && !pending && <NoDrawsLeft isCheckedIn={checkin.checked_in} busy={busy} />}
      <Footnote text="签到可获得抽奖机会，具体以每日奖励为准" smallPrint="轮盘扇区面积不代表中奖概率" />
    </>
  );
}

/**
 * Stands in when the quota is 0 and no draw is open. The check-in button goes away once today's
 * check-in is done, since a second visit would bring nothing new today.
 */
function NoDrawsLeft({ isCheckedIn, busy }: { isCheckedIn: boolean; busy: boolean }) {
  // `replace` swaps the current route instead of stacking one, so going back does not land on the
  // lottery again.
  const toCheckin = () => router.replace(PLATFORM_ACTIVITY_ROUTES.checkin);
  return (
    <Notice>
      <Text style={look.note}>
        {isCheckedIn ? '今日已签到，可查看后续签到奖励' : '今日暂无抽奖机会，可前往每日签到查看奖励'}
      </Text>
      {!isCheckedIn && <ActivityButton secondary label="去签到" disabled={busy} onPress={toCheckin} />}
    </Notice>
  );
}

/**
 * `backdrop` is applied with the wheel alone: the wheel is pulled up by 92, so 92 + 4 = 96 of
 * bottom padding keeps the card's text clear of it.
 */
const styles = StyleSheet.create({
  backdrop: { paddingBottom: WHEEL_OVERLAP + 4 },
  emptyPool: { alignItems: 'center', marginVertical: 16, paddingVertical: 48 },
  quota: { lineHeight: 32, textAlign: 'center' },
  count: { color: COLORS.purple, fontSize: 24, fontWeight: '800' },
  draw: { gap: 8 },
});
