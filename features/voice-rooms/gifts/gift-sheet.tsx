/*
 * Draws the gift drawer over the room and, apart from it, the notice on a gift whose outcome is
 * unknown. Choices, catalogue, balance and sends live in stores of the visit's `giftDrawer`, so
 * these components only read them and pass presses on. While open, the sheet turns the stores and
 * the room's state into one offer, which the recipient row, the grid and the send button share, so
 * they agree on what is chosen and whether it can be sent. Sizes are shared in the same way,
 * through one metrics object.
 */
import { useMemo } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useStore } from '@/core/store';
import { TabRow } from '@/ui/controls/tab-row';
import { AppNotice } from '@/ui/overlay/notice';
import { openRoute } from '@/ui/page/open-route';
import { useDeeds } from '@/ui/page/use-deeds';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { Room, RoomIcon } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';
import { Sheet } from '../room/sheet';
import { useLayer, useVisit } from '../room/visit';
import { type GiftDrawerMetrics, getGiftDrawerMetrics } from './drawer-metrics';
import { giftsOf } from './gift-drawer';
import { GiftGrid } from './gift-grid';
import { VOICE_ROOM_GIFT_TABS, getGiftOffer } from './gift-offer';
import { RecipientRow } from './recipient-row';
import { QuantityRow, SendButton } from './send-controls';

/** A gift goes on when the drawer closes, and so its end is heard in the whole room. */
export function GiftSheet() {
  const { sends, onShow } = useVisit().giftDrawer;
  const isOpen = useLayer('giftDrawerOpen');
  // Watched here and not in the open sheet, which is unmounted on closing: a drawer opened again
  // during a send is told of it at once.
  const [sending] = useDeeds(onShow, sends);
  const { end } = useStore(sends);
  // Only an end of the kind `unknown` has a text here. For other ends, or none, the text is empty
  // and the notice stays hidden; closing the notice calls `sends.forget`.
  const doubt = end?.is === 'unknown' ? end.text : '';
  return (
    <>
      {isOpen && <OpenGiftSheet isSending={sending !== null} />}
      <AppNotice visible={!!doubt} message={doubt} onClose={sends.forget} />
    </>
  );
}

function OpenGiftSheet({ isSending }: { isSending: boolean }) {
  const { room, giftDrawer } = useVisit();
  const choices = useStore(giftDrawer.choices);
  const catalogue = useStore(giftDrawer.catalogue);
  // Worked out at each render and stored nowhere. When a chosen person leaves the stage, the next
  // room state takes them out of the offer, while `choices` still holds their uid.
  const offer = getGiftOffer(giftsOf(catalogue), choices, useStore(room.state), isSending);
  const { width, height } = useWindowDimensions();
  const bottomInset = useSafeAreaInsets().bottom;
  // The bottom inset is taken out as a number, so the sizes are worked out again only when one of
  // the three values changes, not when the insets come as a new object.
  const metrics = useMemo(() => getGiftDrawerMetrics({ width, height, bottomInset }), [width, height, bottomInset]);
  const { deviceScale, contentWidth, horizontalPadding, headingMinHeight, headingVerticalPadding } = metrics;
  // Used for the wallet and for the panel below it, so that both keep to the same column.
  const content = [styles.content, { width: contentWidth, paddingHorizontal: horizontalPadding }];

  // The grid has the tab as its key, so another tab mounts a new grid and nothing of the old one's
  // state is carried over.
  return (
    <Sheet
      label="送礼物"
      closeLabel="关闭送礼物抽屉"
      style={{ width: metrics.drawerWidth, maxWidth: metrics.drawerWidth }}
    >
      <View style={[styles.walletRow, { minHeight: metrics.walletHeight }]}>
        <View style={content}>
          <Wallet metrics={metrics} />
        </View>
      </View>
      <View style={[content, { height: metrics.panelHeight }]}>
        <View style={[styles.heading, { minHeight: headingMinHeight, paddingVertical: headingVerticalPadding }]}>
          <Text accessibilityRole="header" style={styles.title}>
            送礼物
          </Text>
        </View>
        <RecipientRow offer={offer} metrics={metrics} />
        <TabRow
          tabs={VOICE_ROOM_GIFT_TABS}
          selected={choices.tab}
          look={{
            ...Room.tabs.underline,
            row: [styles.tabs, { minHeight: metrics.tabsMinHeight, gap: 24 * deviceScale }],
            tab: styles.tab,
          }}
          onSelect={giftDrawer.chooseTab}
        />
        <GiftGrid key={choices.tab} offer={offer} load={catalogue} metrics={metrics} />
        <QuantityRow chosen={choices.quantity} metrics={metrics} />
        <SendButton offer={offer} metrics={metrics} />
      </View>
    </Sheet>
  );
}

function Wallet({ metrics }: { metrics: GiftDrawerMetrics }) {
  const { layers, giftDrawer } = useVisit();
  // Until the balance is ready, `--` stands in its place; a balance still loading does not hold up
  // the rest of the drawer.
  const balance = useStore(giftDrawer.balance);
  const { deviceScale, walletPillHeight, walletDividerMargin } = metrics;

  // The layers close before the route opens, so the room is not left with its drawer open behind
  // the recharge page.
  function recharge() {
    layers.close();
    openRoute('/home/recharge');
  }

  // Heights are rounded to whole units: a pill of 40 gives a divider of 25, from 24.8. `hitSlop`
  // widens the small recharge button for the finger without changing how it looks.
  return (
    <View style={[styles.wallet, { height: walletPillHeight }]}>
      <RoomIcon name="diamond-stone" size={18} color={COLORS.cyan} />
      <Text numberOfLines={1} style={styles.balance}>{`钻石 ${(balance.is === 'ready' && balance.data) || '--'}`}</Text>
      <View
        style={[styles.divider, { height: Math.round(walletPillHeight * 0.62), marginHorizontal: walletDividerMargin }]}
      />
      <Press
        accessibilityLabel="充值"
        hitSlop={8}
        style={[styles.recharge, { height: Math.round(27 * deviceScale) }]}
        onPress={recharge}
      >
        <Text style={styles.rechargeText}>充值</Text>
      </Press>
    </View>
  );
}

/**
 * Holds what is the same on every screen. Sizes that depend on the window are set inline from the
 * metrics, so a height missing here is not an oversight.
 */
const styles = StyleSheet.create({
  content: { alignSelf: 'center' },
  walletRow: { justifyContent: 'center', backgroundColor: COLORS.surfaceRaised },
  wallet: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 12,
    paddingRight: 7,
    borderRadius: 23,
    backgroundColor: COLORS.surface,
  },
  balance: { flex: 1, marginLeft: 6, color: COLORS.ink, fontSize: 14, fontWeight: '700' },
  divider: { width: 1, backgroundColor: COLORS.line },
  recharge: { justifyContent: 'center', paddingHorizontal: 14, borderRadius: 16, backgroundColor: COLORS.gold },
  rechargeText: { color: COLORS.canvas, fontSize: 12, fontWeight: '800' },
  heading: { justifyContent: 'center' },
  tabs: { borderBottomWidth: 1, borderColor: COLORS.surfaceRaised },
  tab: { alignItems: 'center', justifyContent: 'flex-end', gap: 4 },
  title: { color: COLORS.ink, fontSize: 15, lineHeight: 18, fontWeight: '800' },
});
