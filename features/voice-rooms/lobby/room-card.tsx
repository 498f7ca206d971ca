/*
 * Draws one live room as a dark card for the lobby's grid: cover, a badge and the room's texts
 * with the owner's picture. It holds no state and passes the pressed item back to the list.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { ENTERTAINMENT_COLORS, ENTERTAINMENT_LAYOUT } from '@/shell/tabs/voice-tab';
import { Picture } from '@/ui/media/picture';

import type { VoiceRoomListItem } from '../replies';
import { CardButton, type CardProps, Cover, CoverBadge, RoomTexts, describeRoom, enterLabel } from './card-pieces';

/**
 * Redrawn only when item, `isOpening` or `onPress` changes by reference, so the list has to keep
 * its handler stable.
 */
export const EntertainmentRoomCard = memo(function EntertainmentRoomCard(props: CardProps<VoiceRoomListItem>) {
  const { item, isOpening, onPress } = props;
  // Takes the place of the owner's picture, at the same 16 points, so the text beside it doesn't
  // shift.
  const nobody = <MaterialCommunityIcons name="account-circle" size={16} color={ENTERTAINMENT_COLORS.roomSecondary} />;
  return (
    <CardButton
      label={enterLabel(item)}
      description={describeRoom(item)}
      isOpening={isOpening}
      style={styles.card}
      onPress={() => onPress(item)}
    >
      <Cover source={item.image} icon="waveform" style={styles.cover} />
      <CoverBadge mark={<MaterialCommunityIcons name="waveform" size={12} color="#FFFFFF" />} text="语聊" />
      <View style={styles.body}>
        <RoomTexts room={item} avatar={<Picture source={item.owner.avatar} standIn={nobody} style={styles.avatar} />} />
      </View>
    </CardButton>
  );
});

/**
 * The cover takes its height from the aspect ratio, so this card needs no width from its list.
 */
const styles = StyleSheet.create({
  card: { borderRadius: ENTERTAINMENT_LAYOUT.radius, backgroundColor: ENTERTAINMENT_COLORS.roomSurface },
  cover: { width: '100%', aspectRatio: ENTERTAINMENT_LAYOUT.coverAspectRatio },
  body: { padding: 8, paddingTop: 7 },
  avatar: { width: 16, height: 16, marginRight: 1, borderRadius: 8 },
});
