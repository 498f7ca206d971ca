import { StyleSheet, View } from 'react-native';

import { host } from '@/core/api/environment';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { openShareSheet } from '@/ui/overlay/share-sheet';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';
import { Sheet, SheetHandle } from '../room/sheet';
import { getRoomTitle, useRoom, useVisit } from '../room/visit';
import { VoiceRoomProfileAction as Action, sheetStyles } from './sheet-parts';

export function RoomMenu() {
  const { room, layers } = useVisit();
  const title = useRoom(getRoomTitle);
  const isRoomOwner = useRoom(({ roles }) => roles.isRoomOwner);
  const commandPending = useRoom((state) => state.commandPending);

  function shareVoiceRoom() {
    openShareSheet({ message: `${title} ${host}/h5/voice-room?id=${room.roomId}` }).catch(() =>
      showAppToast({ type: 'warning', message: '分享暂不可用' }),
    );
  }

  return (
    <Sheet label="房间操作" closeLabel="关闭房间操作菜单">
      <SheetHandle />
      <Text accessibilityRole="header" style={[sheetStyles.title, styles.title]}>
        房间操作
      </Text>
      <View style={[sheetStyles.actions, styles.actions]}>
        <Action icon="share-variant" label="分享房间" color={COLORS.cyan} onPress={shareVoiceRoom} />
        <Action icon="logout" label="离开房间" color={COLORS.gold} onPress={room.leaveVoiceRoom} />
        {isRoomOwner && (
          <Action
            icon="power"
            label="关闭房间"
            accessibilityLabel="关闭房间并结束直播"
            color="#FF5C7A"
            disabled={commandPending}
            onPress={() => layers.show({ closeRoomDialogOpen: true })}
          />
        )}
      </View>
    </Sheet>
  );
}

export function CloseRoomDialog({ visible }: { visible: boolean }) {
  const { room, layers } = useVisit();
  const commandPending = useRoom((state) => state.commandPending);
  return (
    <AppConfirmDialog
      visible={visible}
      title="关闭房间"
      message="关闭后所有用户都会退出房间，确定结束直播吗？"
      dismissOnBackdropPress
      confirmLabel="结束直播"
      mayConfirm={!commandPending}
      onCancel={layers.close}
      onConfirm={room.closeVoiceRoom}
    />
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 12, textAlign: 'center' },
  actions: { paddingTop: 20, paddingBottom: 28, paddingHorizontal: 12 },
});
