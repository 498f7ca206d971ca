import { useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { readTime } from '@/core/time';
import type { PlatformTeamMessage } from '@/features/teams/records';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { Team } from '../kit';
import { TeamLogo } from '../team-logo';
import { formatTalvoNumber } from '../texts';

/** Always in seconds; twelve or twenty-four hours as the device has it. */
const timeOf = (seconds: number) =>
  readTime(seconds, Infinity)?.toLocaleTimeString([], { hour: '2-digit', minute: '2-digit' });

/** One page at most, opened at its newest. */
export function MessageList({ messages }: { messages: PlatformTeamMessage[] }) {
  const list = useRef<ScrollViewInstance>(null);
  const keys = keysOf(messages, ({ id }) => id);
  const newest = messages.at(-1)?.id;
  const showNewest = () => list.current?.scrollToEnd({ animated: false });
  // On a full page each message pushes one out, and the size may stay as it is.
  useEffect(showNewest, [newest]);
  return (
    <ScrollView
      tabIndex={0}
      ref={list}
      nestedScrollEnabled
      showsVerticalScrollIndicator={false}
      contentContainerStyle={styles.messages}
      onContentSizeChange={showNewest}
    >
      {messages.map((message, place) => (
        <View key={keys[place]} style={styles.message}>
          <TeamLogo circular uri={message.avatar} seed={message.user_id} size={38} />
          <View style={styles.words}>
            <View style={styles.head}>
              <Text numberOfLines={1} style={styles.name}>
                {message.nickname || formatTalvoNumber(message)}
              </Text>
              <Text style={styles.time}>{timeOf(message.created_at)}</Text>
            </View>
            <Text selectable style={styles.bubble}>
              {message.content}
            </Text>
          </View>
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  messages: { gap: 14, padding: 10 },
  message: { flexDirection: 'row', gap: 8 },
  words: { flex: 1, gap: 4 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...TEXT.note, flexShrink: 1, color: Team.skin.muted, fontWeight: '700' },
  time: { ...TEXT.caption, flexShrink: 0, color: Team.skin.muted },
  bubble: {
    ...TEXT.body,
    maxWidth: '96%',
    alignSelf: 'flex-start',
    paddingHorizontal: 10,
    paddingVertical: 7,
    borderRadius: 12,
    borderTopLeftRadius: 3,
    backgroundColor: TournamentColors.accentWash,
    color: Team.skin.text,
  },
});
