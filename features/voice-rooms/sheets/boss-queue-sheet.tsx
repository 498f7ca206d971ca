import { StyleSheet, View } from 'react-native';

import { serviceClock } from '@/core/realtime/service-clock';
import { AppList } from '@/ui/list/list';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { Shield } from '@/ui/overlay/shield';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import type { VoiceRoomBossQueueEntry } from '../records';
import { findByUid } from '../room/roles';
import { Room, RoomIcon } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS, formatBossQueueWaitTime } from '../room/rules';
import { Sheet, SheetHandle } from '../room/sheet';
import { useLayer, useRoom, useVisit } from '../room/visit';
import { NobodyHere, PersonLine, sheetStyles, useListHeight } from './sheet-parts';

type QueueRowProps = { entry: VoiceRoomBossQueueEntry; place: number };

const draw = ({ item, index }: { item: VoiceRoomBossQueueEntry; index: number }) => (
  <QueueRow entry={item} place={index} />
);

export function BossQueueSheet() {
  const { layers, commands } = useVisit();
  const queue = useRoom(({ snapshot }) => snapshot.boss_queue);
  const ownEntry = useRoom(({ snapshot, viewerUid }) => findByUid(snapshot.boss_queue, viewerUid));
  const commandPending = useRoom((state) => state.commandPending);
  const cancelApplyConfirmOpen = useLayer('cancelApplyConfirmOpen');
  const height = useListHeight(queue.length, { besides: HEAD_AND_FOOT, least: 430, most: 0.82 });

  return (
    <>
      <Sheet label="老板位排麦列表" closeLabel="关闭排麦列表" isCovered={cancelApplyConfirmOpen} style={{ height }}>
        <SheetHandle />
        <Text accessibilityRole="header" style={[sheetStyles.title, styles.notice]}>
          {ownEntry ? '已申请上麦，等待主持接受' : '老板位排麦列表'}
        </Text>
        <View style={styles.heading}>
          <Text style={sheetStyles.hint}>排麦 {queue.length}</Text>
          <Text style={sheetStyles.hint}>等待时长</Text>
        </View>
        <View style={sheetStyles.fill}>
          {queue.length > 0 ? <AppList data={queue} renderItem={draw} /> : <NobodyHere text="当前暂无排麦申请" />}
        </View>
        {ownEntry && (
          <View style={[sheetStyles.row, styles.ownBar]}>
            <Text style={styles.place}>{queue.indexOf(ownEntry) + 1}</Text>
            <Text numberOfLines={1} style={[sheetStyles.text, sheetStyles.fill]}>
              {ownEntry.nickname || '我'}
            </Text>
            <Room.Button
              isSmall
              look="danger"
              label="撤回申请"
              accessibilityLabel="撤回上麦申请"
              onPress={() => layers.show({ bossQueueOpen: true, cancelApplyConfirmOpen: true })}
            />
          </View>
        )}
      </Sheet>
      <AppConfirmDialog
        inline
        visible={cancelApplyConfirmOpen}
        title="撤回申请"
        message="是否确定撤回上麦申请"
        dismissOnBackdropPress
        confirmLabel="确认"
        mayConfirm={!commandPending}
        onCancel={layers.stepBack}
        onConfirm={commands.cancelBossQueueApplication}
      />
    </>
  );
}

function QueueRow({ entry, place }: QueueRowProps) {
  const { commands } = useVisit();
  const isViewer = useRoom(({ viewerUid }) => entry.uid === viewerUid);
  const mayAnswer = useRoom(({ roles }) => roles.isRoomManager) && place === 0;
  const commandPending = useRoom((state) => state.commandPending);
  return (
    <View style={sheetStyles.row}>
      <Text style={styles.place}>{place + 1}</Text>
      <PersonLine person={entry} avatarSize={45} isViewer={isViewer} />
      {mayAnswer && (
        <View style={styles.answers}>
          <Press
            accessibilityLabel="拒绝队首上麦申请"
            disabled={commandPending}
            style={styles.answer}
            onPress={() => commands.answerApplication('reject', entry.uid)}
          >
            <RoomIcon name="close" size={18} color={COLORS.pink} />
          </Press>
          <Press
            accessibilityLabel="同意队首上麦"
            disabled={commandPending}
            style={[styles.answer, styles.approve]}
            onPress={() => commands.answerApplication('approve', entry.uid)}
          >
            <RoomIcon name="check" size={18} />
          </Press>
          {/* Whoever moves up must be read before they are answered. */}
          <Shield key={entry.uid} />
        </View>
      )}
      <Text style={[sheetStyles.hint, styles.wait]}>
        {formatBossQueueWaitTime(entry.applied_at, serviceClock.now() / 1000)}
      </Text>
    </View>
  );
}

const HEAD_AND_FOOT = 150;

const styles = StyleSheet.create({
  notice: { marginVertical: 12, textAlign: 'center' },
  heading: { flexDirection: 'row', justifyContent: 'space-between', paddingBottom: 6, paddingHorizontal: 16 },
  place: { minWidth: 16, color: COLORS.gold, fontSize: 14, fontWeight: '800', textAlign: 'center' },
  wait: { minWidth: 58, textAlign: 'right' },
  answers: { flexDirection: 'row', gap: 10 },
  answer: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: COLORS.surfaceRaised,
  },
  approve: { backgroundColor: COLORS.blue },
  ownBar: { backgroundColor: COLORS.surfaceRaised },
});
