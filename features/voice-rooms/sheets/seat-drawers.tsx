import { ScrollView, StyleSheet, View } from 'react-native';

import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import type { VoiceRoomSeat } from '../records';
import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';
import { useRoom, useVisit } from '../room/visit';
import { VoiceRoomProfileAction as Action, sheetStyles } from './sheet-parts';

export function ManagerSeatDrawer({ managerSeatIndex }: { managerSeatIndex: number | null }) {
  const { layers, commands } = useVisit();
  const managerSeat = useRoom(({ snapshot }) =>
    snapshot.seats.find((seat) => seat.seat_type === 'player' && seat.seat_index === managerSeatIndex),
  );
  const isSeated = useRoom(({ roles }) => !!roles.ownSeat);
  const commandPending = useRoom((state) => state.commandPending);

  return (
    <AppBottomDrawer
      visible={!!managerSeat}
      title={managerSeat ? `${managerSeatIndex}号麦` : '麦位操作'}
      closeAccessibilityLabel="关闭麦位操作"
      maxHeight="46%"
      contentStyle={sheetStyles.drawer}
      onClose={layers.close}
    >
      {managerSeat && (
        <View style={[sheetStyles.actions, styles.actions]}>
          {!managerSeat.locked && !isSeated && (
            <Action
              icon="microphone-plus"
              label="上麦"
              accessibilityLabel={`上${managerSeatIndex}号麦`}
              color={COLORS.cyan}
              disabled={commandPending}
              onPress={() => commands.takePlayerSeat(managerSeat)}
            />
          )}
          <Action
            icon={managerSeat.locked ? 'lock-open-variant' : 'lock'}
            label={managerSeat.locked ? '解除锁定' : '锁定麦位'}
            accessibilityLabel={`${managerSeat.locked ? '解除锁定' : '锁定'}${managerSeatIndex}号麦位`}
            color={COLORS.gold}
            disabled={commandPending}
            onPress={() => commands.toggleSeatLock(managerSeat)}
          />
        </View>
      )}
    </AppBottomDrawer>
  );
}

export function SeatPicker({ visible }: { visible: boolean }) {
  const { layers } = useVisit();
  const playerSeats = useRoom(({ snapshot }) => snapshot.seats).filter((seat) => seat.seat_type === 'player');
  return (
    <AppBottomDrawer
      visible={visible}
      title="选择麦位"
      subtitle="选择一个空闲的普通麦位上麦"
      closeAccessibilityLabel="关闭麦位选择"
      maxHeight="68%"
      contentStyle={sheetStyles.drawer}
      onClose={layers.close}
    >
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.rows}>
        {playerSeats.map((seat, place) => (
          <SeatRow key={place} seat={seat} />
        ))}
      </ScrollView>
    </AppBottomDrawer>
  );
}

function SeatRow({ seat }: { seat: VoiceRoomSeat }) {
  const { commands } = useVisit();
  const commandPending = useRoom((state) => state.commandPending);
  const hindrance = (seat.uid && '使用中') || (seat.locked && '已锁');
  const status = hindrance || '空闲';
  return (
    <Press
      accessibilityLabel={`${seat.seat_index}号麦，${status}`}
      disabled={!!hindrance || commandPending}
      style={styles.row}
      onPress={() => commands.takePlayerSeat(seat)}
    >
      <Text style={styles.number}>{seat.seat_index}</Text>
      <Text style={[sheetStyles.text, sheetStyles.fill]}>{seat.seat_index}号麦</Text>
      <Text style={[sheetStyles.text, !hindrance && styles.free]}>{status}</Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  actions: { paddingVertical: 12 },
  rows: { gap: 6 },
  row: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: COLORS.surfaceRaised,
  },
  number: {
    width: 26,
    overflow: 'hidden',
    borderRadius: 13,
    backgroundColor: COLORS.line,
    color: COLORS.ink,
    fontSize: 13,
    lineHeight: 26,
    fontWeight: '800',
    textAlign: 'center',
  },
  free: { color: COLORS.cyan, fontWeight: '700' },
});
