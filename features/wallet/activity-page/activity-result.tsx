import { Image } from 'expo-image';
import { ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import { CouponIcon } from '@/ui/controls/coupon-icon';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { platformActivityReason } from '../activity/builders';
import { PLATFORM_ACTIVITY_COLORS as COLORS } from '../activity/constants';
import type { PlatformActivityDialog } from '../activity/controller';
import type { PlatformActivity } from '../activity/use-platform-activity';
import { PLATFORM_ACTIVITY_ASSETS as ASSETS } from './assets';
import { ActivityButton, ActivityOverlay, CloseButton, ErrorText, look } from './kit';
import { resultContent } from './page-rules';

const PICTURE_HEIGHT = 150;
/** A reward is a few bold words; a coupon's terms and a failure are sentences. */
const LONGEST_BOLD_LINE = 16;

type ActivityResultProps = { state: PlatformActivity; onLottery: () => void };

/** Every way out closes the dialog, which is what acknowledges a draw. */
export function ActivityResult({ state, onLottery }: ActivityResultProps) {
  const { dialog, closeDialog } = state;
  const maxHeight = useWindowDimensions().height * 0.85;
  return (
    <ActivityOverlay
      label="活动结果"
      visible={!!dialog}
      panelStyle={[styles.panel, { maxHeight }]}
      onClose={closeDialog}
    >
      {dialog && <Result dialog={dialog} state={state} onLottery={onLottery} />}
    </ActivityOverlay>
  );
}

function Result({ dialog, state, onLottery }: ActivityResultProps & { dialog: PlatformActivityDialog }) {
  const { busy, data, error, pendingError, now, closeDialog, drawAgain } = state;
  const lottery = data?.lottery;
  const { picture, title, prizeName, hasCoupon, lines, hints } = resultContent(dialog, lottery?.business_date);
  const hasDraws = !!lottery && lottery.quota > 0 && !error && !platformActivityReason(lottery.activity, now);

  const closeThen = (next: () => unknown) => async () => {
    if (await closeDialog()) next();
  };

  return (
    <>
      <View style={styles.picture}>
        <Image accessibilityLabel="" source={ASSETS[picture]} contentFit="contain" style={StyleSheet.absoluteFill} />
      </View>
      <CloseButton label="关闭结果" disabled={busy} onPress={closeDialog} />
      <ScrollView contentContainerStyle={styles.column}>
        <Text accessibilityRole="header" style={[look.title, styles.title]}>
          {title}
        </Text>
        {!!prizeName && <Text style={styles.prizeName}>{prizeName}</Text>}
        <View style={styles.box}>
          {hasCoupon && (
            <View style={styles.coupon}>
              <CouponIcon scene="tournament_registration" size={40} />
              <Text style={styles.couponUse}>赛事报名专用</Text>
            </View>
          )}
          {lines.map((line, index) => (
            <Text
              key={index}
              selectable
              style={[look.strong, styles.line, line.length > LONGEST_BOLD_LINE && styles.sentence]}
            >
              {line}
            </Text>
          ))}
        </View>
        {hints.map((hint) => (
          <Text key={hint} style={[look.muted, styles.line, hasCoupon && styles.couponHint]}>
            {hint}
          </Text>
        ))}
      </ScrollView>
      {/* Below what scrolls: on a small screen the buttons would seem dead, with the reason out of sight. */}
      {!!pendingError && <ErrorText>{pendingError}</ErrorText>}
      <View style={styles.buttons}>
        {hasDraws && dialog.kind === 'checkin' && (
          <ActivityButton label="去抽奖" disabled={busy} onPress={closeThen(onLottery)} />
        )}
        {hasDraws && dialog.kind === 'draw' && (
          <ActivityButton
            label={dialog.result.prize_type === 'thanks' ? '再试一次' : '继续抽奖'}
            busy={busy}
            onPress={drawAgain}
          />
        )}
        {hasCoupon && (
          <ActivityButton label="查看我的优惠券" disabled={busy} onPress={closeThen(() => openRoute('/me/coupons'))} />
        )}
        <ActivityButton
          label="知道了"
          secondary={hasDraws && dialog.kind !== 'error'}
          busy={busy}
          onPress={closeDialog}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  // The margin keeps the picture's upper half on the screen when the panel is at its tallest.
  panel: {
    maxWidth: 360,
    minHeight: 360,
    flexShrink: 1,
    marginTop: PICTURE_HEIGHT / 2 - 24,
    paddingTop: PICTURE_HEIGHT / 2 + 4,
    borderRadius: 28,
  },
  picture: {
    position: 'absolute',
    top: -PICTURE_HEIGHT / 2,
    right: 0,
    left: 0,
    height: PICTURE_HEIGHT,
    pointerEvents: 'none',
  },
  column: { flexGrow: 1, justifyContent: 'center', gap: 8 },
  title: { fontSize: 22, lineHeight: 30, textAlign: 'center' },
  prizeName: { ...TEXT.heading, color: COLORS.purple, fontWeight: '700', textAlign: 'center' },
  box: {
    gap: 4,
    marginVertical: 2,
    padding: 14,
    borderWidth: 1,
    borderColor: COLORS.border,
    borderRadius: 18,
    backgroundColor: COLORS.background,
  },
  coupon: { alignItems: 'center', gap: 2 },
  couponUse: { ...TEXT.note, color: COLORS.goldText, fontWeight: '600' },
  line: { textAlign: 'center' },
  // So wide that the coupon's hint breaks at its comma.
  couponHint: { maxWidth: 214, alignSelf: 'center' },
  sentence: { ...TEXT.small, fontWeight: '400' },
  buttons: { gap: 10 },
});
