/*
 * Draws the end of the gift drawer: the amounts to choose from and the button that sends. Neither
 * part decides anything itself: the chosen amount and the offer come in as props, and presses go
 * to the visit's `giftDrawer`. The button is also the place where the viewer reads why nothing can
 * be sent yet.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { DEEP_PINK, Room } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';
import { useVisit } from '../room/visit';
import { choiceStyles } from './choice-styles';
import { type GiftDrawerMetrics, QUANTITY_ROW_GAP } from './drawer-metrics';
import { type GiftOffer, isGiftLocked, lockText } from './gift-offer';

/**
 * A chip is lit when its number equals the chosen one, so a quantity that is not in this list
 * would light none.
 */
const VOICE_ROOM_GIFT_QUANTITIES = [1, 10, 66, 188];

export function QuantityRow({ chosen, metrics }: { chosen: number; metrics: GiftDrawerMetrics }) {
  const { chooseQuantity } = useVisit().giftDrawer;
  // The chips share the row equally but do not shrink below a scaled 48: at a scale of 1.25 that
  // is 60.
  const size = { flex: 1, minWidth: 48 * metrics.deviceScale, height: metrics.quantityRowHeight };
  return (
    <View style={[styles.quantities, { gap: metrics.gridGap }]}>
      {VOICE_ROOM_GIFT_QUANTITIES.map((quantity) => (
        <Press
          key={quantity}
          accessibilityRole="radio"
          accessibilityLabel={`选择赠送数量${quantity}`}
          aria-checked={quantity === chosen}
          style={[choiceStyles.pill, size, quantity === chosen && choiceStyles.chosen]}
          onPress={() => chooseQuantity(quantity)}
        >
          <Text style={[choiceStyles.text, quantity === chosen && choiceStyles.chosenText]}>{`x${quantity}`}</Text>
        </Press>
      ))}
    </View>
  );
}

export function SendButton({ offer, metrics }: { offer: GiftOffer; metrics: GiftDrawerMetrics }) {
  const { sendSelectedGift } = useVisit().giftDrawer;
  // `isBlocked` already covers a send under way, no gift, a locked gift and no receiver, so the
  // button needs no further test.
  const { gift, receiverUids, isBusy, isBlocked } = offer;
  // The first is drawn and the second is read out. The wait sign goes before any text, and the
  // lock text of a gift before this one: a locked gift with nobody chosen names the rank it needs.
  const [text, label] = receiverUids.length > 0 ? ['赠送', '赠送礼物'] : ['请选择赠送对象', '请选择赠送对象'];
  const size = { height: metrics.sendButtonHeight, marginVertical: metrics.sendActionVerticalPadding };
  // Blocked, it says what is missing: so it is not dimmed like the room's other buttons.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={isBusy}
      disabled={isBlocked}
      style={({ pressed }) => [styles.send, size, pressed && styles.pressed, isBlocked && styles.blocked]}
      onPress={() => void sendSelectedGift()}
    >
      {isBusy ? (
        <Room.Wait />
      ) : (
        <Text style={[styles.sendText, isBlocked && styles.blockedText]}>
          {gift && isGiftLocked(gift) ? lockText(gift) : text}
        </Text>
      )}
    </Pressable>
  );
}

/**
 * `blocked` and `blockedText` stand last in their style lists, so their colours win over the pink
 * ground and the light text.
 */
const styles = StyleSheet.create({
  quantities: {
    flexDirection: 'row',
    paddingTop: QUANTITY_ROW_GAP,
    borderTopWidth: 1,
    borderColor: COLORS.surfaceRaised,
  },
  send: { alignItems: 'center', justifyContent: 'center', borderRadius: 25, backgroundColor: DEEP_PINK },
  pressed: { opacity: 0.78 },
  blocked: { backgroundColor: COLORS.surfaceRaised },
  sendText: { color: COLORS.ink, fontSize: 15, fontWeight: '800' },
  blockedText: { color: COLORS.muted },
});
