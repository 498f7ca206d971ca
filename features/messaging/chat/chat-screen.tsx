import { router, useFocusEffect, useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import { preloadPicker } from '@/core/platform/pick-picture';
import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { goBack } from '@/shell/go-back';
import { openRoute } from '@/ui/page/open-route';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { ChatGiftAnimationOverlay } from '../gift-overlay';
import { ChatGiftPanel } from '../gift-panel';
import { ChatPage, ChatStrip } from '../kit/chat-page';
import { listedPeers } from '../kit/listed-peers';
import { ChatTimeline } from '../timeline/chat-timeline';
import { CountButton } from '../timeline/count-button';
import { createPrivateChat } from './private-chat';
import { PrivateComposer } from './private-composer';
import { sendLimitOf } from './records';
import { ChatReportDialog } from './report-dialog';
import { createSenders } from './senders';
import { useVoiceMessage } from './use-voice-message';

/** `service` "1" opens customer service. No name comes along: a link could pass a stranger off as somebody else. */
type PrivateChatRouteParams = { toid: string; service: string };

export function MessageChatScreen() {
  const { toid, service } = useLocalSearchParams();
  const params = { toid: getParamText(toid), service: getParamText(service) };
  // No draft, recording or row of one conversation may stay for the next.
  return <Chat key={`${params.toid} ${params.service}`} params={params} />;
}

function Chat({ params }: { params: PrivateChatRouteParams }) {
  const chat = useOpenChat(params);
  const { conversation, peerId } = chat;
  const [senders] = useState(() => createSenders(chat));
  const voice = useVoiceMessage(chat);

  const { session, peerInfo, wasRefused, fromOthers, panel, giftEffect } = useStore(chat);
  const { error, sending, sendingVoice } = useStore(conversation);
  const globalConfig = useAppConfig();
  const config = peerInfo?.configInfo ?? globalConfig;
  const token = session?.loginToken;
  const isBlocked = chat.isBlocked();

  const { toInfo, fromInfo } = peerInfo ?? {};
  const listed = chat.service ? undefined : listedPeers.get(peerId);
  const name = toInfo?.nickname || listed?.name;
  const peer = { peerName: name || '对方', peerAvatar: toInfo?.avatar ?? listed?.avatar ?? '' };
  const self = {
    selfName: fromInfo?.nickname || session?.nickname || '我',
    selfAvatar: fromInfo?.avatar || session?.avatar || '',
  };

  const openProfile = useCallback(
    () => openRoute({ pathname: '/home/user-profile', params: { id: peerId } }),
    [peerId],
  );
  const endGiftEffect = useCallback(() => chat.update({ giftEffect: null }), [chat]);

  function openMessagesTab() {
    chat.update({ fromOthers: 0 });
    openRoute('/(tabs)/messages');
  }

  return (
    <View style={styles.screen}>
      <ChatPage
        title={name || '聊天'}
        status={!chat.service && toInfo?.is_online != null && <OnlineState isOnline={toInfo.is_online} />}
        error={error}
        onBack={() => goBack(router, '/(tabs)/messages')}
      >
        {!!fromInfo?.gonggao_chat && <ChatStrip tone="notice" text={`温馨提示：${fromInfo.gonggao_chat}`} />}
        {(isBlocked || wasRefused) && (
          <ChatStrip
            tone="limit"
            text={`收到回复前你只能发送${sendLimitOf(config)}条消息，对方回复后，即可与TA畅聊~`}
          />
        )}
        <ChatTimeline
          conversation={conversation}
          loadingText="正在获取消息"
          selfOf={() => self}
          peerOf={() => peer}
          onStart={chat.loadOlder}
          onPeerAvatarPress={openProfile}
          onGiftPress={chat.playGiftOf}
          onPreview={voice.stop}
        >
          {fromOthers > 0 && (
            <CountButton text={`你有${fromOthers}条新消息`} style={styles.fromOthers} onPress={openMessagesTab} />
          )}
        </ChatTimeline>
        <PrivateComposer chat={chat} senders={senders} voice={voice} config={config} />
      </ChatPage>

      <ChatGiftAnimationOverlay fullScreen gift={giftEffect} onFinish={endGiftEffect} />
      <ChatGiftPanel
        visible={panel === 'gift'}
        receiverId={peerId}
        token={token}
        disabled={sending || sendingVoice || isBlocked}
        onClose={() => chat.closePanel('gift')}
        onGiftSent={senders.sendPaidGift}
      />
      <ChatReportDialog
        visible={panel === 'report'}
        peerId={peerId}
        token={token}
        onClose={() => chat.closePanel('report')}
      />
    </View>
  );
}

/** The chat, open for as long as the screen is. */
function useOpenChat(params: PrivateChatRouteParams) {
  const [chat] = useState(() => createPrivateChat({ peerId: params.toid, service: params.service === '1' }));
  const askForLogin = useEffectEvent(() => showGlobalLoginPrompt({ pathname: '/messages/chat', params }));

  useEffect(() => {
    preloadPicker();
    return chat.open(() => askForLogin());
  }, [chat]);
  useRefreshOnFocus(chat.refresh);
  useFocusEffect(chat.focus);
  return chat;
}

function OnlineState({ isOnline }: { isOnline: boolean }) {
  return <Text style={[styles.state, isOnline && styles.online]}>{isOnline ? '在线' : '离线'}</Text>;
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  state: { ...TEXT.note, flexShrink: 0, color: '#63667F', fontWeight: '700' },
  online: { color: '#16A34A' },
  fromOthers: { top: 8, alignSelf: 'center' },
});
