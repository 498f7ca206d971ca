import { StyleSheet, View } from 'react-native';

import { useChatLightStyles } from '../kit/light-theme';
import { ChatEmojiPanel, type ChatEmojiPanelProps } from './emoji-panel';
import { ComposerIconButton } from './icon-button';
import { ComposerInputBar, type ComposerInputBarProps } from './input-bar';
import { PendingVoiceBar } from './pending-voice-bar';

type Handler = () => void;

/** A chat of texts alone gives `draft`, `canSend`, `sending`, `onDraftChange` and `onSend`, and no more. */
type ChatComposerProps = ComposerInputBarProps &
  ChatEmojiPanelProps & {
    /** A recorded clip that waits to be sent or dropped. */
    pendingVoice?: { seconds: number } | null;
    onCancelPendingVoice?: Handler;
    onConfirmVoiceSend?: Handler;
    /** Without it there is no toolbar. */
    onSendAlbumImage?: Handler;
    onSendCameraImage?: Handler;
    onGiftPanelOpen?: Handler;
    onReportOpen?: Handler;
  };

/** The foot of a chat. It holds no state: it only decides what shows and what can be pressed. */
export function ChatComposer(props: ChatComposerProps) {
  const { canSendRichMessages, pendingVoice, emojiPanelOpen } = props;
  const styles = useChatLightStyles(sheet);
  return (
    <View style={styles.dock}>
      {canSendRichMessages && pendingVoice && (
        <PendingVoiceBar
          seconds={pendingVoice.seconds}
          isSending={props.sendingVoice}
          onCancel={props.onCancelPendingVoice}
          onConfirm={props.onConfirmVoiceSend}
        />
      )}
      <ComposerInputBar {...props} />
      {props.onSendAlbumImage && <MediaToolbar {...props} />}
      {canSendRichMessages && emojiPanelOpen && <ChatEmojiPanel {...props} />}
    </View>
  );
}

function MediaToolbar({ canSendRichMessages, isSendingAnyMessage: disabled, ...on }: ChatComposerProps) {
  const styles = useChatLightStyles(sheet);
  return (
    <View style={styles.toolbar}>
      <ComposerIconButton label="选择相册图片" icon="image-outline" disabled={disabled} onPress={on.onSendAlbumImage} />
      <ComposerIconButton label="拍照发送" icon="camera-outline" disabled={disabled} onPress={on.onSendCameraImage} />
      {canSendRichMessages && (
        <>
          <ComposerIconButton label="赠送礼物" icon="gift-outline" disabled={disabled} onPress={on.onGiftPanelOpen} />
          <ComposerIconButton label="举报该用户" icon="alert-outline" onPress={on.onReportOpen} />
        </>
      )}
    </View>
  );
}

const sheet = StyleSheet.create({
  dock: { zIndex: 1, borderTopWidth: 1, borderTopColor: 'rgba(255,255,255,0.1)' },
  toolbar: { minHeight: 54, flexDirection: 'row', gap: 12, paddingHorizontal: 12 },
});
