import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { asText } from '@/core/api/readers';
import {
  type TimelineMessage,
  formatMessageText,
  getMessageMediaUrl,
  getVoiceSeconds,
  isSelfMessage,
  isVoiceMessage,
} from '@/core/realtime/messages';
import { Picture } from '@/ui/media/picture';
import { useVoiceClip } from '@/ui/media/use-voice-clip';
import { chatVoicePlaybackController } from '@/ui/media/voice-clip';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getGiftMessageImage, getGiftMessageTitle } from '../gift-message';
import { ChatButton } from '../kit/chat-button';
import { useChatLightStyles } from '../kit/light-theme';

/**
 * More than the longest text needs, unless it is thousands of empty ones, which would put all others out of reach. Only
 * for a text that could have as many: a browser cuts the upper accents off a limited one.
 */
const MOST_LINES = 1000;

export type MessageBubbleProps = {
  item: TimelineMessage;
  playbackId: string;
  onImagePress: (url: string) => void;
  onGiftPress?: (message: TimelineMessage) => void;
};

/** What a message says, in the form of its type. Pictures have fixed sizes: loading them moves nothing. */
export function MessageBubble({ item, playbackId, onImagePress, onGiftPress }: MessageBubbleProps) {
  const { styles, bubble, color } = useBubbleLook(item);
  if (item.type === 'liwuuser') return <GiftMessageBubble item={item} onPress={() => onGiftPress?.(item)} />;

  // Only a gift may be a record.
  const plain = { type: item.type, content: asText(item.content), data: asText(item.data) };
  const url = getMessageMediaUrl(plain);
  if (isVoiceMessage(item)) return <VoiceMessageBubble item={item} playbackId={playbackId} url={url} />;

  const brokenMark = <MaterialCommunityIcons name="image-off-outline" size={28} color="#A3A6BF" />;
  if (url && item.type === 'face') {
    return <Picture source={url} contentFit="contain" standIn={brokenMark} style={styles.face} />;
  }
  if (url && item.type === 'image') {
    return (
      <ChatButton accessibilityLabel="查看大图" onPress={() => onImagePress(url)}>
        <Picture source={url} standIn={brokenMark} style={styles.picture} />
      </ChatButton>
    );
  }
  const text = formatMessageText(plain);
  return (
    <View style={bubble}>
      <Text selectable numberOfLines={text.length > MOST_LINES ? MOST_LINES : 0} style={[styles.text, { color }]}>
        {text}
      </Text>
    </View>
  );
}

function VoiceMessageBubble({ item, playbackId, url }: { item: TimelineMessage; playbackId: string; url: string }) {
  const { styles, bubble, color } = useBubbleLook(item);
  const { isPlaying, toggle } = useVoiceClip(chatVoicePlaybackController, playbackId, url);
  return (
    <ChatButton aria-busy={isPlaying} style={[bubble, styles.voice]} onPress={toggle}>
      <MaterialCommunityIcons name={isPlaying ? 'pause' : 'volume-high'} size={18} color={color} />
      <Text style={[styles.text, { color }]}>语音 {getVoiceSeconds(item)}s</Text>
    </ChatButton>
  );
}

function GiftMessageBubble({ item, onPress }: { item: TimelineMessage; onPress: () => void }) {
  const { styles, bubble, color } = useBubbleLook(item);
  return (
    <ChatButton accessibilityLabel="播放礼物动效" style={[bubble, styles.gift]} onPress={onPress}>
      <Picture
        source={getGiftMessageImage(item)}
        contentFit="contain"
        standIn={<MaterialCommunityIcons name="gift" size={26} color="#FFD166" />}
        style={styles.giftTile}
      />
      <View style={styles.giftTexts}>
        <Text numberOfLines={1} style={[styles.giftTitle, { color }]}>
          {getGiftMessageTitle(item)}
        </Text>
        <Text style={[styles.giftNote, { color }]}>{isSelfMessage(item) ? '已送出' : '收到礼物'}</Text>
      </View>
    </ChatButton>
  );
}

/** Purple with white writing for an own message, white with dark writing for another's. */
function useBubbleLook(item: TimelineMessage) {
  const styles = useChatLightStyles(sheet);
  const isOwn = isSelfMessage(item);
  return { styles, bubble: [styles.bubble, isOwn ? styles.own : styles.peer], color: isOwn ? '#FFFFFF' : '#201631' };
}

const sheet = StyleSheet.create({
  bubble: { maxWidth: '100%', minHeight: 40, paddingHorizontal: 13, paddingVertical: 9, borderRadius: 18 },
  own: { borderBottomRightRadius: 6, backgroundColor: '#7C3AED' },
  peer: { borderBottomLeftRadius: 6, backgroundColor: '#FFFFFF' },
  text: TEXT.label,
  face: { width: 76, height: 76 },
  picture: { width: 184, height: 228, borderRadius: 14, backgroundColor: 'rgba(255,255,255,0.08)' },
  voice: { minWidth: 92, flexDirection: 'row', alignItems: 'center', gap: 6 },
  gift: { minWidth: 176, maxWidth: 220, flexDirection: 'row', alignItems: 'center', gap: 10 },
  giftTile: { width: 44, height: 44, padding: 2, borderRadius: 12, backgroundColor: 'rgba(167, 139, 250, 0.24)' },
  giftTexts: { flexShrink: 1, gap: 2 },
  giftTitle: { ...TEXT.body, fontWeight: '800' },
  giftNote: { ...TEXT.note, opacity: 0.88 },
});
