import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { UserAppearance } from '@/ui/people/avatar-frame';
import { createKit } from '@/ui/skinned/create-kit';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { RoomPerson } from '../records';
import { VOICE_ROOM_COLORS as COLORS, nameOf, resolveAssetUrl } from './rules';

export const Room = createKit({
  text: COLORS.ink,
  muted: COLORS.muted,
  card: COLORS.surface,
  line: COLORS.line,
  inset: COLORS.surfaceRaised,
  main: COLORS.blue,
  onMain: COLORS.ink,
  soft: 'rgba(255, 255, 255, 0.12)',
  onSoft: COLORS.ink,
  danger: COLORS.pink,
});

/** A ground that lets the room's picture show through. */
export const GLASS = 'rgba(170, 185, 255, 0.11)';

/** Unlike the palette's pink, it carries white. */
export const DEEP_PINK = '#E0508A';

export const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The props are spread after the default colour so that a given one wins; an explicit undefined
 * would also replace it.
 */
export const RoomIcon = (props: { name: MaterialIconName; size: number; color?: string }) => (
  <MaterialCommunityIcons color={COLORS.ink} {...props} />
);

type RoomAvatarProps = {
  person: Omit<RoomPerson, 'connection_status'>;
  size: number;
  /** For somebody without a picture; the first character of the name unless given. */
  icon?: MaterialIconName;
};

export function RoomAvatar({ person, size, icon }: RoomAvatarProps) {
  const fallback = (
    <View style={styles.standIn}>
      {icon ? (
        <RoomIcon name={icon} size={Math.round(size * 0.5)} />
      ) : (
        <Text style={[styles.initial, { fontSize: Math.round(size * 0.42) }]}>{[...nameOf(person)][0]}</Text>
      )}
    </View>
  );
  return <UserAppearance user={person} avatar={resolveAssetUrl(person.avatar)} size={size} fallback={fallback} />;
}

/**
 * Keyed by the exact text shown, so a reworded badge falls back to gold.
 */
const TAG_COLORS: Record<string, string> = { 房主: COLORS.pink, 主持: COLORS.cyan, 巡管: '#8FE3B0' };

/** "房主", "主持" and the badges that are texts. */
export function RoomTag({ text, style }: { text: string; style?: StyleProp<ViewStyle> }) {
  // The caller's style comes last and can override even the background.
  return (
    <View style={[styles.tag, { backgroundColor: TAG_COLORS[text] ?? COLORS.gold }, style]}>
      <Text style={styles.tagText}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  standIn: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  initial: { color: COLORS.ink, fontWeight: '700' },
  tag: { paddingHorizontal: 6, borderRadius: 8 },
  tagText: { ...TEXT.tiny, color: COLORS.canvas, fontWeight: '800' },
});
