import { memo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { Timeline, type TimelineRef } from '@/ui/list/timeline';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import type { RoomMessage } from '../records';
import { RoomIcon } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';
import { useVisit } from '../room/visit';
import { MessageRow } from './message-row';

const keyOf = (message: RoomMessage) => message.id;
const kindOf = (message: RoomMessage) => message.messageType;
const draw = ({ item }: { item: RoomMessage }) => <MessageRow message={item} />;

/** The lines that everybody in the room reads. */
export const PublicChat = memo(function PublicChat() {
  const { lines } = useVisit().room;
  const messages = useStore(lines.messages);
  const hasUnseenMessages = useStore(lines.hasUnseenMessages);
  const timeline = useRef<TimelineRef>(null);

  function jumpToLatestMessages() {
    lines.setAtEnd(true);
    timeline.current?.toEnd();
  }

  return (
    <View style={styles.screen}>
      {messages.length > 0 && (
        <Timeline
          ref={timeline}
          rows={messages}
          keyOf={keyOf}
          kindOf={kindOf}
          draw={draw}
          nearEnd={24}
          onAtEnd={lines.setAtEnd}
        />
      )}
      {hasUnseenMessages && (
        <Press accessibilityLabel="查看新消息" style={styles.pill} onPress={jumpToLatestMessages}>
          <RoomIcon name="arrow-down" size={13} />
          <Text style={styles.pillText}>有新消息</Text>
        </Press>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  screen: { flexGrow: 1, flexShrink: 0, flexBasis: 120, minHeight: 0, marginTop: 6, overflow: 'hidden' },
  pill: {
    position: 'absolute',
    right: 24,
    bottom: 12,
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 12,
    borderRadius: 15,
    backgroundColor: COLORS.blue,
  },
  pillText: { color: COLORS.ink, fontSize: 12, fontWeight: '700' },
});
