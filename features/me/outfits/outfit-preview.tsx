/*
 * Draws the picture of an outfit on a tinted stage, small for the grid and large for the sheet.
 * For an avatar frame the user's round avatar is drawn first, and the item's image is then laid
 * over the full square on top of it.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { RowPicture } from '@/ui/list/row-picture';
import { Picture } from '@/ui/media/picture';

import { darkStyles } from '../kit/dark-look';
import type { OutfitItem } from '../records';
import { isAvatarFrameItem } from './rules';

type OutfitPreviewProps = { item: OutfitItem; avatar: string; large?: boolean };

/** A frame is tried on the user's own avatar. */
export function OutfitPreview({ item, avatar, large }: OutfitPreviewProps) {
  // The circle is smaller than its square, 92 in 104 or 116 in 132, which leaves 12 or 16 points
  // over for the frame to show around the avatar.
  const [circle, side] = large ? [116, 132] : [92, 104];
  return (
    <View style={[darkStyles.centred, styles.stage]}>
      <View style={[darkStyles.centred, { width: side, height: side }]}>
        {isAvatarFrameItem(item) && (
          <Picture
            source={avatar}
            standIn={<MaterialCommunityIcons name="account" size={circle * 0.6} color={Dark.skin.muted} />}
            style={{ width: circle, height: circle, borderRadius: circle / 2, backgroundColor: Dark.skin.soft }}
          />
        )}
        {item.image !== '' && <RowPicture source={item.image} contentFit="contain" style={styles.picture} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { paddingVertical: 12, borderRadius: 12, backgroundColor: 'rgba(126, 89, 255, 0.1)' },
  picture: { position: 'absolute', width: '100%', height: '100%' },
});
