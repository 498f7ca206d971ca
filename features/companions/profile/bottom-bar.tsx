import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { IoniconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { COMPANION_COLORS } from '../colors';
import { texts } from './text-styles';

type BottomBarProps = {
  /** Where the profile was opened for one of its services. */
  order?: { isPaused: boolean; onOrder: () => void; onProgress: () => void };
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
            <WideAction title="立即下单" hint="选择游戏下单" onPress={order.onOrder} />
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
  <Pressable
    {...press}
    accessibilityRole="button"
    accessibilityLabel={title}
    style={({ pressed }) => [styles.small, (pressed || press.disabled) && styles.dimmed]}
  >
    <Ionicons name={icon} size={22} color={COMPANION_COLORS.text} />
    <Text style={texts.caption}>{title}</Text>
  </Pressable>
);

const WideAction = ({ title, hint, ...press }: ActionProps & { hint: string }) => (
  <Pressable
    {...press}
    accessibilityRole="button"
    accessibilityLabel={title}
    style={({ pressed }) => [styles.wide, pressed && styles.dimmed]}
  >
    <LinearGradient
      colors={press.disabled ? ['#3A3F5C', '#3A3F5C'] : COMPANION_COLORS.violet}
      end={{ x: 1, y: 0.5 }}
      start={{ x: 0, y: 0.5 }}
      style={styles.wideFace}
    >
      <Text style={texts.button}>{title}</Text>
      <Text style={[texts.caption, styles.hint]}>{hint}</Text>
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
    borderTopColor: COMPANION_COLORS.border,
    backgroundColor: '#0A0F28',
  },
  actions: { width: '100%', maxWidth: 720, flexDirection: 'row', alignItems: 'center', alignSelf: 'center', gap: 4 },
  small: { minWidth: 54, minHeight: 48, alignItems: 'center', justifyContent: 'center', gap: 3 },
  dimmed: { opacity: 0.6 },
  wide: { flex: 1, marginLeft: 8 },
  wideFace: { minHeight: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 25 },
  hint: { color: 'rgba(255, 255, 255, 0.78)' },
});
