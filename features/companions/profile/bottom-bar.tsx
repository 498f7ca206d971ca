import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { texts } from '@/features/orders/texts';
import type { IoniconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { VIOLET } from '../colors';

const PAUSED = ['#3A3F5C', '#3A3F5C'] as const;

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
            <WideAction disabled title="暂停接单" hint="暂不可下单" />
          ) : (
            <WideAction title="立即下单" hint="选择游戏下单" isBusy={order.isStarting} onPress={order.onOrder} />
          )}
        </View>
      ) : (
        <View style={styles.actions}>
          {gift}
          <WideAction title="私聊" hint="发送消息互动" onPress={onChat} />
        </View>
      )}
    </View>
  );
}

type ActionProps = { title: string; disabled?: boolean; onPress?: () => void };

const SmallAction = ({ icon, title, ...press }: ActionProps & { icon: IoniconName }) => (
  <Press {...press} accessibilityLabel={title} style={styles.small}>
    <Ionicons name={icon} size={22} color={Dark.skin.text} />
    <Text style={texts.caption}>{title}</Text>
  </Press>
);

type WideActionProps = ActionProps & { hint: string; isBusy?: boolean };

/** The kit's button has one line, and pales where it can't be pressed: why it can't is to be read here. */
const WideAction = ({ title, hint, isBusy, disabled, onPress }: WideActionProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={title}
    aria-busy={isBusy}
    disabled={disabled || isBusy}
    style={({ pressed }) => [styles.wide, pressed && styles.pressed]}
    onPress={onPress}
  >
    <LinearGradient
      colors={disabled ? PAUSED : VIOLET}
      end={{ x: 1, y: 0.5 }}
      start={{ x: 0, y: 0.5 }}
      style={styles.wideFace}
    >
      <Text style={texts.button}>{title}</Text>
      {isBusy ? <Dark.Wait /> : <Text style={[texts.caption, styles.hint]}>{hint}</Text>}
    </LinearGradient>
  </Pressable>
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
  small: { minWidth: 54, minHeight: 48, alignItems: 'center', justifyContent: 'center', gap: 3 },
  wide: { flex: 1, marginLeft: 8 },
  pressed: { opacity: 0.75 },
  wideFace: { minHeight: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 25 },
  hint: { color: 'rgba(255, 255, 255, 0.78)' },
});
