import { ScrollView, StyleSheet, View } from 'react-native';

import { AppBackdrop, AppModal } from '@/ui/overlay/modal';
import { Text } from '@/ui/text';

import { Room } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';
import { useRoom, useVisit } from '../room/visit';
import { CloseButton, sheetStyles } from './sheet-parts';

export function Announcement({ visible }: { visible: boolean }) {
  const { layers } = useVisit();
  const text = useRoom(({ snapshot }) => snapshot.title_sub);
  return (
    <AppModal animationType="fade" label="房间公告" visible={visible} onRequestClose={layers.close}>
      <View style={styles.window}>
        <AppBackdrop accessibilityLabel="关闭房间公告" onPress={layers.close} />
        <View style={styles.card}>
          <View style={styles.head}>
            <View style={sheetStyles.fill}>
              <Room.Heading text="房间公告" />
            </View>
            <CloseButton label="关闭公告" />
          </View>
          <ScrollView style={styles.body}>
            <Text style={sheetStyles.text}>{text}</Text>
          </ScrollView>
          <Room.Button label="我知道了" onPress={layers.close} />
        </View>
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(2, 4, 16, 0.56)' },
  card: {
    width: '85%',
    maxWidth: 440,
    maxHeight: '75%',
    gap: 16,
    padding: 18,
    borderWidth: 1,
    borderRadius: 18,
    borderColor: COLORS.line,
    backgroundColor: COLORS.surface,
  },
  head: { flexDirection: 'row', alignItems: 'center' },
  body: { flexGrow: 0, minHeight: 48 },
});
