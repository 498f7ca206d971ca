import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ENTERTAINMENT_COLORS } from '@/shell/tabs/voice-tab';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { VoiceRoomListItem } from '../replies';

/**
 * `onPress` hands the item back, so one handler can serve a whole list without a closure for each
 * card.
 */
export type CardProps<Item> = { item: Item; isOpening: boolean; onPress: (item: Item) => void };

/**
 * Unlike in `CardProps`, `onPress` gets no item here: the card that uses the button has to bind
 * its own.
 */
type CardButtonProps = {
  label: string;
  /** Of all that stands on the card, what helps to choose. */
  description: string;
  /**
   * Sets `aria-busy` and lays the veil with its wait sign over the children, which stay mounted
   * below it.
   */
  isOpening: boolean;
  /**
   * Comes after the `card` style, whose hidden overflow cuts the cover and the veil to any rounded
   * corners given here.
   */
  style: StyleProp<ViewStyle>;
  onPress: () => void;
  children: ReactNode;
};

/** A whole card as one button, veiled while what it leads to is being opened. */
export const CardButton = ({ label, description, isOpening, style, onPress, children }: CardButtonProps) => (
  <Press
    accessibilityLabel={label}
    description={description}
    aria-busy={isOpening}
    states={{ pressed: styles.pressed, disabled: {} }}
    style={[styles.card, style]}
    onPress={onPress}
  >
    {children}
    {isOpening && (
      <View style={[StyleSheet.absoluteFill, styles.centre, styles.veil]}>
        <Dark.Wait />
      </View>
    )}
  </Press>
);

type CoverProps = {
  source: string;
  icon: MaterialIconName;
  colors?: readonly [string, string];
  style: StyleProp<ViewStyle>;
};

export const Cover = ({ source, icon, colors = ['#4B2FA8', '#9A5CF0'], style }: CoverProps) => (
  <Picture
    source={source}
    style={[styles.cover, style]}
    standIn={
      <LinearGradient
        colors={colors}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={[StyleSheet.absoluteFill, styles.centre]}
      >
        <MaterialCommunityIcons name={icon} size={32} color="rgba(255, 255, 255, 0.85)" />
      </LinearGradient>
    }
  />
);

/** In the top left corner of a cover. */
export const CoverBadge = ({ mark, text }: { mark: ReactNode; text: string }) => (
  <View style={styles.badge}>
    {mark}
    <Text style={styles.badgeText}>{text}</Text>
  </View>
);

/**
 * A room without a title still gives a whole phrase, 进入语聊房.
 */
export const enterLabel = ({ title }: VoiceRoomListItem) => `进入${title || '语聊房'}`;

/**
 * An empty subtitle or nickname drops out with its comma, but the counts stay even at zero, as
 * their texts are never empty. Owner 甲 without a subtitle, with 3 online and a heat of 20, gives
 * 甲，在线3人，热度20.
 */
export const describeRoom = ({ title_sub, owner, online_count, hot }: VoiceRoomListItem) =>
  [title_sub, owner.nickname, `在线${online_count}人`, `热度${hot}`].filter(Boolean).join('，');

/**
 * `avatar` goes before the owner's name; without it that line begins with the name.
 */
type RoomTextsProps = { room: VoiceRoomListItem; isLarge?: boolean; avatar?: ReactNode };

/** What a card says of a room, on a dark ground. */
export function RoomTexts({ room, isLarge, avatar }: RoomTextsProps) {
  // The later style wins, so `largeSmall` only has to carry what differs from `small`.
  const small = [styles.small, isLarge && styles.largeSmall];
  const iconSize = isLarge ? 14 : 12;
  return (
    <>
      <Text numberOfLines={1} style={[styles.title, isLarge && styles.largeTitle]}>
        {room.title || '未命名语聊房'}
      </Text>
      <Text numberOfLines={1} style={small}>
        {room.title_sub || '欢迎来到语聊房'}
      </Text>
      <View style={styles.facts}>
        {avatar}
        <Text numberOfLines={1} style={[small, styles.owner]}>
          {room.owner.nickname || '房主'}
        </Text>
        <MaterialCommunityIcons name="account-multiple" size={iconSize} color="#B79BFF" />
        <Text style={small}>{room.online_count}</Text>
        <MaterialCommunityIcons name="fire" size={iconSize} color="#FF8A65" />
        <Text style={small}>{room.hot}</Text>
      </View>
    </>
  );
}

/**
 * The badge's radius of 9 is half its height of 18, which makes its ends round; change the two
 * together.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden' },
  pressed: { opacity: 0.78 },
  centre: { alignItems: 'center', justifyContent: 'center' },
  veil: { backgroundColor: 'rgba(16, 12, 44, 0.5)' },
  cover: { backgroundColor: 'rgba(121, 54, 255, 0.16)' },
  badge: {
    position: 'absolute',
    top: 6,
    left: 6,
    height: 18,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 6,
    borderRadius: 9,
    backgroundColor: 'rgba(16, 12, 44, 0.6)',
  },
  badgeText: { ...TEXT.tiny, color: '#FFFFFF', fontWeight: '700' },
  title: { ...TEXT.body, color: ENTERTAINMENT_COLORS.roomText, fontWeight: '800' },
  largeTitle: TEXT.title,
  small: { ...TEXT.caption, color: ENTERTAINMENT_COLORS.roomSecondary },
  largeSmall: TEXT.note,
  facts: { flexDirection: 'row', alignItems: 'center', gap: 3, marginTop: 6 },
  owner: { flex: 1 },
});
