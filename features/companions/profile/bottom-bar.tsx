import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { texts } from '@/features/orders/texts';
import { FittedText } from '@/ui/fitted-text';
import type { IoniconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { createButton } from '@/ui/skinned/button';
import { Press } from '@/ui/skinned/press';

import { VIOLET } from '../colors';

const WideAction = createButton({ ...Dark.skin, main: VIOLET });

/** Grey in place of pale: why nothing can be ordered is to be read on it. */
const PausedAction = createButton({
  ...Dark.skin,
  states: { pressed: {}, disabled: { backgroundColor: '#3A3F5C' }, disabledLabel: Dark.skin.onMain },
});

type BottomBarProps = {
  /** Where the profile was opened for one of its services. */
  order?: { isPaused: boolean; isStarting: boolean; onOrder: () => void; onProgress: () => void };
  isGiftOnItsWay: boolean;
  onChat: () => void;
  onGift: () => void;
};

export function BottomBar({ order, isGiftOnItsWay, onChat, onGift }: BottomBarProps) {
  const { bottom } = useSafeAreaInsets();
  const gift = <SmallAction icon="gift-outline" title="送礼物" disabled={isGiftOnItsWay} onPress={onGift} />;
  return (
    <View style={[styles.bar, { paddingBottom: 12 + bottom }]}>
      {order ? (
        <View style={styles.actions}>
          <SmallAction icon="chatbubble-ellipses-outline" title="私聊" onPress={onChat} />
          {gift}
          <SmallAction icon="hourglass-outline" title="陪玩进度" onPress={order.onProgress} />
          {order.isPaused ? (
            <PausedAction disabled label="暂停接单" hint="暂不可下单" style={styles.wide} />
          ) : (
            <WideAction
              label="立即下单"
              hint="选择游戏下单"
              busy={order.isStarting}
              style={styles.wide}
              onPress={order.onOrder}
            />
          )}
        </View>
      ) : (
        <View style={styles.actions}>
          {gift}
          <WideAction label="私聊" hint="发送消息互动" style={styles.wide} onPress={onChat} />
        </View>
      )}
    </View>
  );
}

type SmallActionProps = { icon: IoniconName; title: string; disabled?: boolean; onPress: () => void };

const SmallAction = ({ icon, title, ...press }: SmallActionProps) => (
  <Press {...press} accessibilityLabel={title} style={styles.small}>
    <Ionicons name={icon} size={22} color={Dark.skin.text} />
    <FittedText style={texts.caption}>{title}</FittedText>
  </Press>
);

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderTopColor: Dark.skin.line,
    backgroundColor: '#0A0F28',
  },
  actions: { width: '100%', maxWidth: 720, flexDirection: 'row', alignItems: 'center', alignSelf: 'center', gap: 4 },
  small: { width: 54, minHeight: 48, alignItems: 'center', justifyContent: 'center', gap: 3 },
  wide: { flex: 1, marginLeft: 8 },
});
