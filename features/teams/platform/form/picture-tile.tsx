/*
 * A pressable tile for one of a team's pictures. With a picture it shows that and a strip for
 * changing it; without one it shows a plus sign and an invitation to upload. Choosing and
 * uploading are left to onPress.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { IconLine } from '../pieces/icon-line';
import { resolveTeamPicture } from '../team-logo';

type PictureTileProps = {
  /**
   * The stored value, resolved only when drawn. Whether it is empty decides the tile's content,
   * its dashed border and the verb of its label.
   */
  uri: string;
  /** "战队头像" or "战队封面". */
  what: string;
  /** On the strip over a picture that is there. */
  changeLabel: string;
  disabled: boolean;
  /**
   * Applied last, so it can override the tile's own look. The tile sets no size itself, so the
   * caller gives it here.
   */
  style: StyleProp<ViewStyle>;
  onPress: () => void;
};

/**
 * The spoken label joins verb and object: 更换 with 战队头像 gives "更换战队头像", and without a picture it is
 * "上传战队头像".
 */
export function PictureTile({ uri, what, changeLabel, disabled, style, onPress }: PictureTileProps) {
  return (
    <Press
      accessibilityLabel={`${uri ? '更换' : '上传'}${what}`}
      disabled={disabled}
      style={[styles.tile, !uri && styles.empty, style]}
      onPress={onPress}
    >
      {uri ? (
        <>
          <Picture source={resolveTeamPicture(uri)} standIn={null} style={StyleSheet.absoluteFill} />
          <IconLine icon="camera-outline" text={changeLabel} color="#FFFFFF" style={styles.strip} />
        </>
      ) : (
        <>
          <MaterialCommunityIcons name="plus" size={28} color={TournamentColors.accent} />
          <Text style={styles.label}>上传{what}</Text>
        </>
      )}
    </Press>
  );
}

/**
 * The picture fills the tile and the strip lies at its bottom, drawn later and therefore on top.
 * Both are clipped to the rounded corners by the hidden overflow.
 */
const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderRadius: 14,
    backgroundColor: TournamentColors.accentWash,
    overflow: 'hidden',
  },
  empty: { borderWidth: 1, borderStyle: 'dashed', borderColor: '#BDB4FF' },
  label: { ...TEXT.note, color: TournamentColors.accent, fontWeight: '700' },
  strip: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    height: 28,
    justifyContent: 'center',
    backgroundColor: 'rgba(21, 27, 59, 0.62)',
  },
});
