import { type StyleProp, StyleSheet, View, type ViewStyle, useWindowDimensions } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { UserAppearanceBadges } from '@/ui/people/appearance-badges';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { RoomPerson } from '../records';
import { RoomAvatar, RoomIcon, centred } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS, nameOf } from '../room/rules';
import { useVisit } from '../room/visit';

type ActionProps = {
  icon: MaterialIconName;
  label: string;
  color: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  onPress: () => void;
};

const states = { pressed: { opacity: 0.78 }, disabled: { opacity: 0.42 } };

/** Four fill a row. The menu and the seat's drawer offer their choices the same way. */
export function VoiceRoomProfileAction({ icon, label, color, accessibilityLabel = label, ...rest }: ActionProps) {
  return (
    <Press accessibilityLabel={accessibilityLabel} {...rest} states={states} style={styles.action}>
      <View style={[styles.ring, { borderColor: `${color}9A`, backgroundColor: `${color}1A` }]}>
        <RoomIcon name={icon} size={22} color={color} />
      </View>
      <Text numberOfLines={1} style={styles.actionLabel}>
        {label}
      </Text>
    </Press>
  );
}

export function CloseButton({ label, style }: { label: string; style?: StyleProp<ViewStyle> }) {
  return (
    <Press accessibilityLabel={label} hitSlop={10} style={[styles.close, style]} onPress={useVisit().layers.close}>
      <RoomIcon name="close" size={18} />
    </Press>
  );
}

type PersonLineProps = { person: Omit<RoomPerson, 'connection_status'>; avatarSize: number; isViewer?: boolean };

/** Picture, name and badges; takes the room that its row leaves. */
export const PersonLine = ({ person, avatarSize, isViewer }: PersonLineProps) => (
  <View style={styles.person}>
    <RoomAvatar person={person} size={avatarSize} />
    <View style={styles.names}>
      <Text numberOfLines={1} style={[styles.name, isViewer && styles.ownName]}>
        {nameOf(person)}
      </Text>
      <UserAppearanceBadges user={person} />
    </View>
  </View>
);

export const NobodyHere = ({ text }: { text: string }) => (
  <View style={styles.nobody}>
    <RoomIcon name="account-multiple-outline" size={38} color={COLORS.line} />
    <Text style={sheetStyles.hint}>{text}</Text>
  </View>
);

type ListHeight = {
  /** Of all that stands around the rows. */
  besides: number;
  least: number;
  /** As a share of the window. */
  most: number;
};

/** For a sheet with a list, which mounts only what is seen and so can't size it. */
export const useListHeight = (rows: number, { besides, least, most }: ListHeight) =>
  Math.max(least, Math.min(besides + rows * sheetStyles.row.height, useWindowDimensions().height * most));

export const sheetStyles = StyleSheet.create({
  title: { ...TEXT.heading, color: COLORS.ink, fontWeight: '800' },
  text: { ...TEXT.body, color: COLORS.ink },
  hint: { ...TEXT.note, color: COLORS.muted },
  row: { height: 62, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', rowGap: 14 },
  drawer: {
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    borderColor: COLORS.line,
    backgroundColor: COLORS.surface,
  },
  fill: { flex: 1 },
});

const styles = StyleSheet.create({
  action: { width: '25%', alignItems: 'center', gap: 6 },
  ring: { ...centred, width: 46, height: 46, borderWidth: 1, borderRadius: 23 },
  actionLabel: { ...TEXT.note, color: COLORS.ink },
  close: { ...centred, width: 30, height: 30, borderRadius: 15, backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  names: { flex: 1, alignItems: 'flex-start', gap: 2 },
  name: { ...TEXT.body, maxWidth: '100%', color: COLORS.ink, fontWeight: '700' },
  ownName: { color: COLORS.cyan },
  nobody: { ...centred, gap: 8, paddingVertical: 56 },
});
