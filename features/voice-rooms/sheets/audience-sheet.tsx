import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppList } from '@/ui/list/list';
import { Text } from '@/ui/text';

import type { VoiceRoomMember } from '../records';
import { findByUid } from '../room/roles';
import { Room } from '../room/room-kit';
import { getSeatStatusLabel } from '../room/rules';
import { Sheet, SheetHandle } from '../room/sheet';
import { useRoom } from '../room/visit';
import { CloseButton, NobodyHere, PersonLine, sheetStyles, useListHeight } from './sheet-parts';

const CLOSE_LABEL = '关闭在线用户列表';
const HEAD_AND_FOOT = 100;

const draw = ({ item }: { item: VoiceRoomMember }) => <MemberRow member={item} />;

export function AudienceSheet() {
  const members = useRoom(({ snapshot }) => snapshot.members);
  const height = useListHeight(members.length, { besides: HEAD_AND_FOOT, least: 300, most: 0.74 });
  const paddingBottom = useSafeAreaInsets().bottom;
  return (
    <Sheet label="在线用户" closeLabel={CLOSE_LABEL} style={[styles.sheet, { height }]}>
      <SheetHandle />
      <View style={styles.head}>
        <View style={sheetStyles.fill}>
          <Room.Heading text="在线用户" note={String(members.length)} />
        </View>
        <CloseButton label={CLOSE_LABEL} />
      </View>
      {members.length > 0 ? (
        <AppList data={members} renderItem={draw} contentContainerStyle={{ paddingBottom }} />
      ) : (
        <NobodyHere text="暂无在线用户" />
      )}
    </Sheet>
  );
}

function MemberRow({ member }: { member: VoiceRoomMember }) {
  const seat = useRoom(({ snapshot }) => findByUid(snapshot.seats, member.uid));
  const unseated = member.role === 'owner' ? '房主' : '观众';
  return (
    <View style={sheetStyles.row}>
      <PersonLine person={member} avatarSize={40} />
      <Text style={sheetStyles.hint}>{seat ? getSeatStatusLabel(seat) : unseated}</Text>
      <View style={styles.online}>
        <View style={styles.dot} />
        <Text style={styles.onlineText}>在线</Text>
      </View>
    </View>
  );
}

const GREEN = '#5BE3A1';

const styles = StyleSheet.create({
  // The rows pass under the home bar.
  sheet: { paddingBottom: 0 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingVertical: 10, paddingHorizontal: 16 },
  online: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: GREEN },
  onlineText: { color: GREEN, fontSize: 12 },
});
