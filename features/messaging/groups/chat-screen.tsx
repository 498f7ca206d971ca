import { useFocusEffect } from 'expo-router';
import { useEffect, useState } from 'react';

import { asId } from '@/core/api/readers';
import type { TimelineMessage } from '@/core/realtime/messages';
import { useStore } from '@/core/store';
import { showAppToast } from '@/ui/overlay/toast';
import { HeaderButton } from '@/ui/page/header-button';
import { openRoute } from '@/ui/page/open-route';

import { ChatComposer } from '../composer/chat-composer';
import { ChatPage } from '../kit/chat-page';
import { ChatTimeline } from '../timeline/chat-timeline';
import { createGroupChat } from './group-chat';
import { GroupRoute, type GroupScreenProps, groupHref } from './group-route';

const openMessagesTab = () => openRoute('/(tabs)/messages');

function shutOut(message: string) {
  showAppToast({ message, type: 'warning' });
  openMessagesTab();
}

const senderOf = ({ fromname, fromhead }: TimelineMessage) => ({
  peerName: fromname || '群成员',
  peerAvatar: fromhead ?? '',
});

function openSender({ fromid }: TimelineMessage) {
  const id = asId(fromid);
  if (id) openRoute({ pathname: '/home/user-profile', params: { id } });
}

export const GroupChatScreen = () => <GroupRoute path="/messages/group-chat" screen={Chat} />;

function Chat({ groupId, groupName, session }: GroupScreenProps) {
  const [chat] = useState(() => createGroupChat(groupId));
  const { conversation } = chat;
  const { draft, sending, error } = useStore(conversation);
  const title = useStore(chat.title) || groupName || '群聊';

  useEffect(() => {
    if (session && groupId) return chat.open(session, shutOut);
    if (session !== undefined) chat.conversation.giveUp(session ? '群聊信息无效' : '');
  }, [chat, groupId, session]);

  useFocusEffect(chat.focus);

  // The stored session may hold an earlier name and picture.
  const selfOf = ({ fromname, fromhead }: TimelineMessage) => ({
    selfName: fromname || session?.nickname || '我',
    selfAvatar: fromhead || session?.avatar || '',
  });
  const openInfo = () => openRoute(groupHref('/messages/group-info', groupId, title));

  return (
    <ChatPage
      title={title}
      action={<HeaderButton label="群资料" icon="people-outline" onPress={openInfo} />}
      error={error}
      onBack={openMessagesTab}
    >
      <ChatTimeline
        conversation={conversation}
        loadingText="正在获取群聊消息"
        selfOf={selfOf}
        peerOf={senderOf}
        onStart={chat.loadOlder}
        onPeerAvatarPress={openSender}
      />
      <ChatComposer
        draft={draft}
        canSend={!!session && draft.trim() !== '' && !sending}
        sending={sending}
        onDraftChange={conversation.setDraft}
        onSend={chat.send}
      />
    </ChatPage>
  );
}
