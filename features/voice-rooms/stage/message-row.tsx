import { Image } from 'expo-image';
import { memo, useLayoutEffect, useState } from 'react';
import { Animated, Dimensions, Easing, Pressable, StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { useNativeDriver } from '@/ui/native-driver';
import { UserAppearanceBadges } from '@/ui/people/appearance-badges';
import { UserLevelIcon } from '@/ui/people/level-icon';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { RoomMessage } from '../records';
import { GLASS, RoomAvatar, RoomIcon, RoomTag } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS, formatRoomEntryName, getGiftDisplayText, resolveAssetUrl } from '../room/rules';
import { useRoom, useVisit } from '../room/visit';

/** More than the longest text needs, unless it is hundreds of empty ones. */
const MOST_LINES = 80;

type RowProps = { message: RoomMessage };

export const MessageRow = memo(function MessageRow({ message }: RowProps) {
  const { messageType } = message;
  const Row = messageType === 'entry' ? RoomEntryMessage : messageType === 'gift' ? GiftRow : ChatRow;
  return (
    <View style={styles.row}>
      <Row message={message} />
    </View>
  );
});

/** What makes a view a button to the sender's profile. */
function useSenderButton({ senderId, senderName }: RoomMessage) {
  const { commands } = useVisit();
  return {
    accessibilityRole: 'button',
    accessibilityLabel: `查看${senderName}资料`,
    disabled: !senderId,
    onPress: () => commands.openProfile(senderId),
  } as const;
}

/** The list draws a line anew whenever it is scrolled back into view; it has entered only once. */
const haveSlidIn = new WeakSet<RoomMessage>();

function RoomEntryMessage({ message }: RowProps) {
  const [translateX] = useState(() => new Animated.Value(0));
  useLayoutEffect(() => {
    if (message.isHistory || haveSlidIn.has(message)) return;
    haveSlidIn.add(message);
    translateX.setValue(Math.max(320, Dimensions.get('window').width));
    const slide = { toValue: 0, duration: 360, easing: Easing.out(Easing.cubic) };
    Animated.timing(translateX, { ...slide, useNativeDriver }).start();
    return () => translateX.setValue(0);
  }, [message, translateX]);

  return (
    <Animated.View style={[styles.shrinking, { transform: [{ translateX }] }]}>
      <Pressable {...useSenderButton(message)} style={styles.entry}>
        <Text numberOfLines={1} style={styles.entrySuffix}>
          <Text style={styles.entryName}>{formatRoomEntryName(message.senderName)}</Text>
          {!!message.entryEffectName && <Text style={styles.entryEffect}> 搭乘{message.entryEffectName}</Text>}
          {' 进入房间'}
        </Text>
      </Pressable>
    </Animated.View>
  );
}

const GiftRow = ({ message }: RowProps) => (
  <View style={[styles.bubble, styles.gift]}>
    <Picture
      source={resolveAssetUrl(message.giftImage)}
      contentFit="contain"
      standIn={<RoomIcon name="gift" size={18} color={COLORS.gold} />}
      style={styles.giftPicture}
    />
    <Text numberOfLines={2} style={styles.giftText}>
      {getGiftDisplayText(message)}
    </Text>
  </View>
);

function ChatRow({ message }: RowProps) {
  const { senderId: uid, senderName: nickname, senderAvatar: avatar, appearance } = message;
  const toSender = useSenderButton(message);
  const office = useRoom(({ roles, snapshot }) => {
    if (uid && uid === roles.ownerUid) return '房主';
    return snapshot.host_uids.includes(uid) ? '主持' : '';
  });

  return (
    <View style={styles.bubble}>
      <Pressable {...toSender}>
        <RoomAvatar person={{ uid, nickname, avatar, appearance }} size={25} icon="account" />
      </Pressable>
      <View style={styles.body}>
        <View style={styles.sender}>
          {!!office && <RoomTag text={office} />}
          <Pressable {...toSender} style={styles.shrinking}>
            <Text numberOfLines={1} style={styles.name}>
              {nickname}
            </Text>
          </Pressable>
          {message.badges.map((badge) => (
            <RoomTag key={badge} text={badge} />
          ))}
          <UserAppearanceBadges user={message} />
          <UserLevelIcon level={message.senderLevel} />
        </View>
        {message.messageType === 'image' ? (
          <Image
            accessibilityLabel="表情"
            source={resolveAssetUrl(message.content)}
            recyclingKey={message.id}
            contentFit="contain"
            style={styles.emoji}
          />
        ) : (
          <Text numberOfLines={message.content.length > MOST_LINES ? MOST_LINES : 0} style={styles.text}>
            {message.content}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingTop: 7, paddingLeft: 12, paddingRight: 44 },
  shrinking: { flexShrink: 1, maxWidth: '100%' },
  bubble: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 8,
    paddingVertical: 7,
    paddingHorizontal: 9,
    borderRadius: 12,
    backgroundColor: GLASS,
  },
  body: { flexShrink: 1, gap: 2 },
  sender: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4, rowGap: 2 },
  name: { ...TEXT.note, color: COLORS.muted },
  text: { ...TEXT.body, color: COLORS.ink },
  emoji: { width: 55, height: 41 },
  gift: { alignItems: 'center', paddingVertical: 5, backgroundColor: 'rgba(96, 62, 20, 0.5)' },
  giftPicture: { width: 26, height: 26 },
  giftText: { ...TEXT.note, flexShrink: 1, color: '#FFE7AD' },
  entry: { paddingVertical: 5, paddingHorizontal: 10, borderRadius: 14, backgroundColor: 'rgba(68, 125, 255, 0.24)' },
  entryName: { color: COLORS.cyan, fontWeight: '700' },
  entryEffect: { color: COLORS.gold },
  entrySuffix: { ...TEXT.note, color: '#D5DDF5' },
});
