import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { usePart } from '@/core/store';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { GLASS, RoomIcon } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS, getGiftDisplayText } from '../room/rules';
import { useRoom, useVisit } from '../room/visit';

export const InfoRow = memo(function InfoRow() {
  const { room, layers } = useVisit();
  // It grows with every gift, and the detail is of the moment of entering.
  const heat = useRoom(({ detail, snapshot }) => snapshot.hot || detail?.hot || 0);
  const announcement = useRoom(({ detail, snapshot }) => detail?.titleSub || snapshot.title_sub || '公告');
  const latestGiftMessage = usePart(room.lines.messages, (all) => all.findLast((line) => line.messageType === 'gift'));

  return (
    <View style={styles.row}>
      <View style={[styles.pill, styles.bar]}>
        <RoomIcon name="fire" size={14} color={COLORS.pink} />
        <Text style={styles.label}>热度</Text>
        <Text style={styles.heat}>{heat}</Text>
        {latestGiftMessage && (
          <>
            <View style={styles.divider} />
            <RoomIcon name="gift" size={13} color={COLORS.gold} />
            <Text numberOfLines={1} style={styles.text}>
              {getGiftDisplayText(latestGiftMessage)}
            </Text>
          </>
        )}
      </View>
      <Press
        accessibilityLabel="查看房间公告"
        hitSlop={6}
        style={[styles.pill, styles.announcement]}
        onPress={() => layers.show({ announcementOpen: true })}
      >
        <RoomIcon name="bullhorn" size={12} color={COLORS.cyan} />
        <Text numberOfLines={1} style={styles.text}>
          {announcement}
        </Text>
      </Press>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 8, paddingHorizontal: 12 },
  pill: { height: 28, flexDirection: 'row', alignItems: 'center', borderRadius: 14, backgroundColor: GLASS },
  bar: { flexShrink: 1, gap: 4, paddingHorizontal: 10 },
  announcement: { width: 64, gap: 3, paddingLeft: 8, paddingRight: 4 },
  label: { color: COLORS.muted, fontSize: 11, flexShrink: 0 },
  heat: { color: COLORS.ink, fontSize: 11, fontWeight: '800', flexShrink: 0 },
  divider: { width: 1, height: 12, marginHorizontal: 4, backgroundColor: COLORS.line },
  text: { flexShrink: 1, color: COLORS.ink, fontSize: 11 },
});
