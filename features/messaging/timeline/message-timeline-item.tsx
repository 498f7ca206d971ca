import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isSelfMessage, type TimelineMessage } from '@/core/realtime/messages';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { ChatButton } from '../kit/chat-button';
import { useChatLightStyles } from '../kit/light-theme';
import { formatChatMessageTime, getMessageTimeValue } from '../kit/message-time';
import { MessageBubble, type MessageBubbleProps } from './message-bubble';

export type Self = { selfName: string; selfAvatar: string };
export type Peer = { peerName: string; peerAvatar: string };

type MessageTimelineItemProps = MessageBubbleProps &
  Self &
  Peer & {
    showsTime: boolean;
    /** Only there does the tab key stop at the peer's face: it would need long to get to the text field. */
    isLatestOfPeer: boolean;
    onPeerAvatarPress: (message: TimelineMessage) => void;
  };

/** One message with its sender: an own one at the right, anybody else's at the left. */
export const MessageTimelineItem = memo(function MessageTimelineItem(props: MessageTimelineItemProps) {
  const { showsTime, isLatestOfPeer, selfName, selfAvatar, peerName, peerAvatar, onPeerAvatarPress, ...bubble } = props;
  const { item } = bubble;
  const styles = useChatLightStyles(sheet);
  const isOwn = isSelfMessage(item);
  const [name, avatar] = isOwn ? [selfName, selfAvatar] : [peerName, peerAvatar];
  const time = showsTime ? formatChatMessageTime(getMessageTimeValue(item)) : '';
  const face = <ChatAvatar name={name} avatar={avatar} isOwn={isOwn} />;

  return (
    <View testID="message" style={styles.row}>
      {!!time && <Text style={styles.time}>{time}</Text>}
      <View style={[styles.line, isOwn && styles.ownLine]}>
        {isOwn ? (
          face
        ) : (
          <ChatButton
            accessibilityLabel="查看对方主页"
            hitSlop={8}
            tabIndex={isLatestOfPeer ? 0 : -1}
            onPress={() => onPeerAvatarPress(item)}
          >
            {face}
          </ChatButton>
        )}
        <View style={[styles.column, isOwn && styles.ownColumn]}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <MessageBubble {...bubble} />
        </View>
        {isOwn && item.status === 'failed' && (
          <View accessible accessibilityRole="image" accessibilityLabel="发送失败" style={styles.failed}>
            <MaterialCommunityIcons name="exclamation-thick" size={13} color="#FFFFFF" />
          </View>
        )}
      </View>
    </View>
  );
});

function ChatAvatar({ name, avatar, isOwn }: { name: string; avatar: string; isOwn: boolean }) {
  const styles = useChatLightStyles(sheet);
  const [initial = '聊'] = name.trim();
  return (
    <Picture
      source={avatar}
      style={[styles.avatar, isOwn && styles.ownAvatar]}
      standIn={<Text style={[styles.initial, isOwn && styles.ownInitial]}>{initial}</Text>}
    />
  );
}

const sheet = StyleSheet.create({
  row: { paddingHorizontal: 12, paddingBottom: 10 },
  time: {
    ...TEXT.caption,
    alignSelf: 'center',
    marginTop: 4,
    marginBottom: 8,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 11,
    backgroundColor: 'rgba(255,255,255,0.08)',
    color: '#AFA7C7',
  },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  ownLine: { flexDirection: 'row-reverse' },
  column: { maxWidth: '72%', alignItems: 'flex-start', gap: 4 },
  ownColumn: { alignItems: 'flex-end' },
  name: { ...TEXT.caption, maxWidth: '100%', color: '#AFA7C7' },
  avatar: { width: 36, height: 36, borderRadius: 18, backgroundColor: 'rgba(255,255,255,0.16)' },
  ownAvatar: { backgroundColor: '#6D28D9' },
  initial: { ...TEXT.body, color: '#FFFFFF', fontWeight: '800' },
  // Not "#FFFFFF", which the light theme darkens.
  ownInitial: { color: 'white' },
  failed: {
    alignSelf: 'flex-end',
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 10,
    borderRadius: 10,
    backgroundColor: '#EF4444',
  },
});
