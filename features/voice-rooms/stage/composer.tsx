import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getAppEmojiGroups, refreshAppConfig, useAppConfig } from '@/core/api/app-config';
import { usePart, useStore } from '@/core/store';
import { AppTextInput } from '@/ui/controls/text-input';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { DEEP_PINK, Room, RoomIcon } from '../room/room-kit';
import {
  VOICE_ROOM_AUDIO_STATES,
  VOICE_ROOM_COLORS as COLORS,
  VOICE_ROOM_COMPOSER_MODES as MODES,
} from '../room/rules';
import { useRoom, useVisit } from '../room/visit';
import { EmojiPanel } from './emoji-panel';

/** Down to the edge of the screen, so that what is open in it ends nowhere above that. */
export function Composer() {
  const paddingBottom = useSafeAreaInsets().bottom;
  const { room, layers } = useVisit();
  const composerMode = useStore(layers.composer);
  const changeMode = layers.composer.set;
  const sending = useRoom((state) => state.sending);
  const viewerMessageMuted = useRoom(({ roles }) => roles.viewerMessageMuted);
  const emojiGroups = useEmojiGroups();
  const [emojiGroupIndex, setEmojiGroupIndex] = useState(0);
  const [draft, setDraft] = useState('');

  const field = useRef<TextInputInstance>(null);
  useEffect(() => {
    if (composerMode === MODES.text) field.current?.focus();
  }, [composerMode]);

  function send(messageType: 'text' | 'image', content: string, failed: string, onSent?: () => void) {
    if (!content) return;
    void room.say(messageType, content, failed, () => {
      onSent?.();
      changeMode(MODES.closed);
    });
  }

  // What was typed on while the line was on its way stays.
  const dropSent = () => setDraft((typed) => (typed.startsWith(draft) ? typed.slice(draft.length) : typed));
  const sendRoomText = () => send('text', draft.trim(), '消息发送失败', dropSent);
  const sendRoomEmoji = (path: string) => send('image', path, '表情发送失败');

  if (composerMode === MODES.closed) {
    return (
      <View style={{ paddingBottom }}>
        <Shortcuts onChat={() => changeMode(MODES.text)} />
      </View>
    );
  }
  const isTyping = composerMode === MODES.text;
  return (
    <View style={[styles.open, { paddingBottom }]}>
      <View style={styles.row}>
        <AppTextInput
          ref={field}
          value={draft}
          placeholder="聊一聊吧"
          placeholderTextColor={COLORS.muted}
          returnKeyType="send"
          submitBehavior="submit"
          editable={isTyping && !viewerMessageMuted}
          style={styles.field}
          onChangeText={setDraft}
          onSubmitEditing={sendRoomText}
        />
        <Press
          accessibilityLabel={isTyping ? '打开表情包' : '切换文字输入'}
          style={styles.round}
          onPress={() => changeMode(isTyping ? MODES.emoji : MODES.text)}
        >
          <RoomIcon name={isTyping ? 'emoticon-happy-outline' : 'keyboard-outline'} size={23} />
        </Press>
        <Press
          accessibilityLabel="发送消息"
          disabled={sending || !draft.trim()}
          style={[styles.round, styles.send]}
          onPress={sendRoomText}
        >
          {sending ? <Room.Wait /> : <RoomIcon name="send" size={19} />}
        </Press>
      </View>
      {!isTyping && (
        <EmojiPanel
          groups={emojiGroups}
          groupIndex={emojiGroupIndex}
          disabled={sending}
          onGroupChange={setEmojiGroupIndex}
          onPick={sendRoomEmoji}
        />
      )}
    </View>
  );
}

function useEmojiGroups() {
  const groups = getAppEmojiGroups(useAppConfig());
  const areMissing = groups.length === 0;
  useEffect(() => {
    // Without them the panel says that there are none.
    if (areMissing) refreshAppConfig().catch(() => {});
  }, [areMissing]);
  return groups;
}

function Shortcuts({ onChat }: { onChat: () => void }) {
  const { giftDrawer } = useVisit();
  const isMuted = useRoom(({ roles }) => roles.viewerMessageMuted);
  return (
    <View style={styles.row}>
      <Press
        accessibilityLabel={isMuted ? '当前已被禁言' : '聊一聊'}
        disabled={isMuted}
        style={[styles.pill, styles.chat]}
        onPress={onChat}
      >
        <RoomIcon name="emoticon-happy-outline" size={20} color={COLORS.muted} />
        <Text style={styles.hint}>{isMuted ? '已被禁言' : '聊一聊'}</Text>
      </Press>
      <SeatShortcut />
      <Press accessibilityLabel="打开礼物面板" style={[styles.round, styles.gift]} onPress={() => giftDrawer.open()}>
        <RoomIcon name="gift" size={22} />
      </Press>
    </View>
  );
}

function SeatShortcut() {
  const { commands, layers, sound } = useVisit();
  const { ownSeat, isRoomManager, micOn } = useRoom(({ roles }) => roles);
  const commandPending = useRoom((state) => state.commandPending);
  const isReady = usePart(sound.state, ({ rtcState }) => rtcState === VOICE_ROOM_AUDIO_STATES.ready);
  // Whatever the room says, the microphone shows as on until the engine has confirmed that it is off.
  const isLive = usePart(sound.state, ({ mayBeCapturing, unheardOff }) => mayBeCapturing || (micOn && !unheardOff));

  if (!ownSeat && !isLive) {
    return (
      <Press
        accessibilityLabel={isRoomManager ? '选择普通麦位上麦' : '申请上麦'}
        disabled={commandPending}
        style={styles.pill}
        onPress={isRoomManager ? () => layers.show({ seatPickerOpen: true }) : commands.openBossQueue}
      >
        <RoomIcon name="microphone-plus" size={19} color={COLORS.cyan} />
        <Text style={styles.label}>上麦</Text>
      </Press>
    );
  }

  const isSealed = !!ownSeat?.mic_forced_muted;
  const whileOff = isSealed ? '管理员已封麦' : '开启麦克风';
  return (
    <Press
      accessibilityLabel={isLive ? '关闭麦克风' : whileOff}
      disabled={commandPending || isSealed || !isReady || !ownSeat}
      style={[styles.round, isLive && styles.live]}
      onPress={sound.toggleMicrophone}
    >
      <RoomIcon name={isLive ? 'microphone' : 'microphone-off'} size={22} color={isLive ? COLORS.canvas : COLORS.ink} />
    </Press>
  );
}

const control = { height: 44, borderRadius: 22, backgroundColor: 'rgba(255, 255, 255, 0.12)' };

const styles = StyleSheet.create({
  open: { backgroundColor: COLORS.surface },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 10, paddingHorizontal: 12 },
  field: { ...control, flex: 1, minWidth: 0, paddingHorizontal: 16, color: COLORS.ink, fontSize: 15 },
  round: { ...control, width: 44, alignItems: 'center', justifyContent: 'center' },
  pill: { ...control, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 14 },
  chat: { flex: 1 },
  hint: { color: COLORS.muted, fontSize: 14 },
  label: { color: COLORS.ink, fontSize: 14, fontWeight: '700' },
  send: { backgroundColor: COLORS.blue },
  gift: { backgroundColor: DEEP_PINK },
  live: { backgroundColor: COLORS.cyan },
});
