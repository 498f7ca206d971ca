import { type ReactNode, useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { type TimelineMessage, getMessageKey, isSelfMessage } from '@/core/realtime/messages';
import { useStore } from '@/core/store';
import { Timeline, type TimelineRef } from '@/ui/list/timeline';
import { PageState } from '@/ui/page/page-state';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { Conversation } from '../kit/conversation';
import { useChatLightColor } from '../kit/light-theme';
import { shouldShowMessageTime } from '../kit/message-time';
import { CountButton } from './count-button';
import { ChatImagePreviewModal } from './image-preview-modal';
import { MessageTimelineItem, type Peer, type Self } from './message-timeline-item';

type ChatTimelineProps = {
  conversation: Conversation;
  loadingText: string;
  selfOf: (message: TimelineMessage) => Self;
  peerOf: (message: TimelineMessage) => Peer;
  /** The start of the list is near; comes many times. */
  onStart: () => void;
  /** Keep these two the same between drawings, or every row is drawn anew with each letter typed. */
  onPeerAvatarPress: (message: TimelineMessage) => void;
  onGiftPress?: (message: TimelineMessage) => void;
  /** A picture covers the screen. */
  onPreview?: () => void;
  /** Floats over the messages. */
  children?: ReactNode;
};

const kindOf = ({ type }: TimelineMessage) => type;

/** The middle of a chat: its messages or why there are none, and the picture that was opened. */
export function ChatTimeline({
  conversation,
  loadingText,
  selfOf,
  peerOf,
  onStart,
  onPreview,
  children,
  ...presses
}: ChatTimelineProps) {
  const { messages, isLoading, hasFailed, isLoadingOlder, hasMore, newBelow } = useStore(conversation);
  const keys = useMemo(() => keysOf(messages.map(getMessageKey), String), [messages]);
  const keyOf = useCallback((_: TimelineMessage, index: number) => keys[index]!, [keys]);
  const [previewed, setPreviewed] = useState('');
  const tellOfPreview = useEffectEvent(() => onPreview?.());
  useEffect(() => {
    if (previewed) tellOfPreview();
  }, [previewed]);

  const timeline = useRef<TimelineRef>(null);
  useEffect(() => conversation.onToEnd(({ animated }) => timeline.current?.toEnd(animated)), [conversation]);

  // Counted anew after each older page, the labels would wander and push the bubbles about.
  const [labelled] = useState(() => new Map<string, boolean>());

  const fromOthers = messages.filter((message) => !isSelfMessage(message));
  const latestOfEach = new Set(new Map(fromOthers.map((message) => [peerOf(message).peerName, message])).values());

  function draw({ item, index }: { item: TimelineMessage; index: number }) {
    const key = keyOf(item, index);
    if (!labelled.has(key)) labelled.set(key, shouldShowMessageTime(messages, index));
    return (
      <MessageTimelineItem
        item={item}
        playbackId={key}
        showsTime={labelled.get(key)!}
        isLatestOfPeer={latestOfEach.has(item)}
        {...selfOf(item)}
        {...peerOf(item)}
        {...presses}
        onImagePress={setPreviewed}
      />
    );
  }

  return (
    <View style={styles.pane}>
      {messages.length > 0 ? (
        <Timeline
          ref={timeline}
          rows={messages}
          keyOf={keyOf}
          kindOf={kindOf}
          draw={draw}
          head={
            <View style={styles.head}>
              {isLoadingOlder ? <Spinner color="#7C3AED" /> : !hasMore && <HistoryEndNotice />}
            </View>
          }
          onStart={onStart}
          onAtEnd={conversation.setAtEnd}
        />
      ) : isLoading ? (
        <PageState is="loading" text={loadingText} />
      ) : hasFailed ? (
        <PageState is="failed" text="聊天记录加载失败" actionLabel="重试" onActionPress={conversation.enter} />
      ) : (
        <PageState is="empty" icon="chatbubbles-outline" text="还没有聊天记录" />
      )}
      {newBelow > 0 && (
        <CountButton text={`您有${newBelow}条新消息`} style={styles.newBelow} onPress={conversation.toEnd} />
      )}
      {children}
      <ChatImagePreviewModal imageUrl={previewed} onClose={() => setPreviewed('')} />
    </View>
  );
}

function HistoryEndNotice() {
  const color = useChatLightColor();
  return <Text style={[styles.historyEnd, { color: color('#AFA7C7') }]}>无历史消息</Text>;
}

const styles = StyleSheet.create({
  pane: { flex: 1, justifyContent: 'center' },
  head: { height: 44, alignItems: 'center', justifyContent: 'center' },
  historyEnd: TEXT.note,
  newBelow: { right: 14, bottom: 14 },
});
