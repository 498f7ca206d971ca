/*
 * Shows the gift that the visit's queue currently holds, or nothing while it holds none. The
 * gift's display mode decides between animation and banner, and both report their end through
 * finishGiftAnimation, which belongs to the same queue.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useStore } from '@/core/store';
import { ChatGiftAnimationOverlay } from '@/features/messaging/gift-overlay';

import { VOICE_ROOM_GIFT_DISPLAY_MODES } from '../room/rules';
import { useLayer, useVisit } from '../room/visit';

/** An animation takes the whole screen; a banner keeps to the room's column, and under the list of its people. */
export function GiftEffect() {
  const { shown, finishGiftAnimation } = useVisit().giftQueue;
  const gift = useStore(shown);
  const isAudienceOpen = useLayer('audienceOpen');
  const { bottom } = useSafeAreaInsets();
  if (!gift) return null;
  if (gift.displayMode === VOICE_ROOM_GIFT_DISPLAY_MODES.svga) {
    return <ChatGiftAnimationOverlay fullScreen mode="svga" gift={gift} onFinish={finishGiftAnimation} />;
  }
  // Under the audience list the banner is made transparent and not removed, so it stays mounted
  // and can still report its end. The layer takes no touches, which go on to the room beneath.
  return (
    <View style={[styles.layer, { bottom }, isAudienceOpen && styles.hidden]}>
      <View style={styles.column}>
        <ChatGiftAnimationOverlay mode="banner" gift={gift} onFinish={finishGiftAnimation} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', pointerEvents: 'none' },
  hidden: { opacity: 0 },
  column: { flex: 1, width: '100%', maxWidth: 640 },
});
