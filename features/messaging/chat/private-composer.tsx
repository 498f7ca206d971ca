/*
 * Connects a private chat's state and its senders to the shared composer. Draft, sending flags,
 * open panel and pending clip are read from the conversation and chat stores, while the handlers
 * write back to those stores, so what shows follows the store and not local state. Text, faces and
 * confirmed clips go straight to the senders; pictures first pass through permission and picking
 * here. The gift and picture handlers ask `chat.mayBegin()` before doing anything else.
 */
import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { Keyboard } from 'react-native';

import { type AppConfig, getAppEmojiGroups } from '@/core/api/app-config';
import { errorText } from '@/core/errors';
import { useStore } from '@/core/store';
import { useWayBack } from '@/ui/overlay/way-back';
import { ANDROID_PERMISSION_SCENES } from '@/ui/permissions/permission-scenes';
import { useAndroidPermission } from '@/ui/permissions/permissions';

import { ChatComposer } from '../composer/chat-composer';
import { type ChatImageSource, pickChatImageAsset } from './pick-image';
import type { Panel, PrivateChat } from './private-chat';
import type { Senders } from './senders';
import type { useVoiceMessage } from './use-voice-message';

type PrivateComposerProps = {
  chat: PrivateChat;
  senders: Senders;
  voice: ReturnType<typeof useVoiceMessage>;
  config: AppConfig;
};

/** The composer with what its buttons do in a private chat. */
export function PrivateComposer({ chat, senders, voice, config }: PrivateComposerProps) {
  const { conversation } = chat;
  const { draft, sending, sendingVoice } = useStore(conversation);
  const { panel, pendingVoice } = useStore(chat);
  // Kept here and not in the emoji panel, which unmounts when closed, so the chosen group is still
  // selected when the panel opens again.
  const [emojiGroupIndex, setEmojiGroupIndex] = useState(0);
  const { requestAppPermission } = useAndroidPermission();
  const isSendingAnyMessage = sending || sendingVoice;
  // The panel stands in the keyboard's place, and closes as that does.
  useWayBack(useIsFocused() && panel === 'emoji', () => chat.closePanel('emoji'));

  // One field holds the open panel, so opening one replaces another: with 'voice' open, toggling
  // 'emoji' gives 'emoji', and toggling it again gives null.
  function toggle(next: Panel) {
    Keyboard.dismiss();
    chat.update({ panel: panel === next ? null : next });
  }

  // Opening the gift panel drops a recorded clip that still waits to be sent.
  function openGiftPanel() {
    if (!chat.mayBegin()) return;
    Keyboard.dismiss();
    conversation.setError('');
    chat.update({ panel: 'gift', pendingVoice: null });
  }

  // Does not ask `mayBegin()`, so a chat that may not send can still report. Without a peer only
  // the keyboard closes.
  function openReport() {
    Keyboard.dismiss();
    if (chat.peerId) chat.update({ panel: 'report' });
  }

  // Recording stops before the picker opens. A falsy result from the picker sends nothing and
  // shows no error; failures of picking and sending both end in the catch.
  async function pickAndSend(source: ChatImageSource) {
    if (!chat.mayBegin()) return;
    voice.stop();
    try {
      const picture = await pickChatImageAsset({ source });
      if (picture) await senders.sendImage(picture);
    } catch (error) {
      conversation.setError(errorText(error, '图片发送失败'));
    }
  }

  // Camera permission comes first, then the same path as the album. `pickAndSend` catches picking
  // and sending errors itself, so those never show as a permission failure here.
  async function takeAndSend() {
    if (!chat.mayBegin()) return;
    voice.stop();
    conversation.setError('');
    try {
      if (await requestAppPermission(ANDROID_PERMISSION_SCENES.CHAT_CAMERA)) await pickAndSend('camera');
      else conversation.setError('未获得相机权限，无法拍照发送');
    } catch (error) {
      conversation.setError(errorText(error, '相机权限申请失败'));
    }
  }

  return (
    <ChatComposer
      canSendRichMessages={!chat.service}
      draft={draft}
      canSend={draft.trim() !== '' && !isSendingAnyMessage && chat.hasParties()}
      sending={sending}
      sendingVoice={sendingVoice}
      isSendingAnyMessage={isSendingAnyMessage}
      onDraftChange={conversation.setDraft}
      onDraftFocus={() => chat.closePanel('emoji')}
      onSend={senders.sendText}
      voiceMode={panel === 'voice'}
      recorderState={voice.state}
      pendingVoice={pendingVoice}
      onToggleVoiceMode={() => toggle('voice')}
      onVoiceRecordPress={voice.press}
      onConfirmVoiceSend={senders.sendPendingVoice}
      onCancelPendingVoice={() => chat.update({ pendingVoice: null })}
      emojiPanelOpen={panel === 'emoji'}
      emojiGroups={getAppEmojiGroups(config)}
      emojiGroupIndex={emojiGroupIndex}
      onToggleEmojiPanel={() => toggle('emoji')}
      onEmojiGroupChange={setEmojiGroupIndex}
      onEmojiPress={senders.sendFace}
      onSendAlbumImage={() => pickAndSend('album')}
      onSendCameraImage={takeAndSend}
      onGiftPanelOpen={openGiftPanel}
      onReportOpen={openReport}
    />
  );
}
