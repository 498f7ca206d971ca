import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { usePart } from '@/core/store';
import { Picture } from '@/ui/media/picture';
import { UserAppearanceBadges } from '@/ui/people/appearance-badges';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { VoiceRoomSeat } from '../records';
import { type SeatPress, getSeatPress } from '../room/roles';
import { GLASS, RoomAvatar, RoomIcon, RoomTag, centred } from '../room/room-kit';
import {
  VOICE_ROOM_BOSS_SEAT_IMAGE_PATH,
  VOICE_ROOM_COLORS as COLORS,
  formatReceivedGiftValue,
  getSeatStatusLabel,
  nameOf,
  onFileHost,
} from '../room/rules';
import { useRoom, useVisit } from '../room/visit';
import { SpeakingRing } from './speaking-ring';

export const OwnerSpotlight = memo(function OwnerSpotlight() {
  const { commands } = useVisit();
  const ownerSeat = useRoom(({ roles }) => roles.ownerSeat);
  const roomOwner = useRoom(({ roles }) => roles.roomOwner);
  const ownerUid = useRoom(({ roles }) => roles.ownerUid);
  return (
    <View style={styles.spotlight}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="查看房主资料"
        disabled={!ownerSeat?.uid}
        style={({ pressed }) => [styles.ownerFrame, pressed && styles.pressed]}
        onPress={() => commands.openProfile(ownerUid)}
      >
        {ownerSeat && <SpeakingRing seat={ownerSeat} size={80} growth={1.24} />}
        {ownerSeat ? (
          <RoomAvatar person={ownerSeat} size={66} icon="microphone" />
        ) : (
          <RoomIcon name="microphone" size={32} />
        )}
        {roomOwner?.connection_status === 'away' && <AwayCover size={66} />}
        <RoomTag text="房主" style={styles.overEdge} />
      </Pressable>
      <View style={styles.ownerLine}>
        <Text numberOfLines={1} style={styles.ownerName}>
          {roomOwner?.nickname || ownerUid || '房主'}
        </Text>
        <UserAppearanceBadges user={roomOwner} />
        <GiftValue uid={ownerUid} />
      </View>
    </View>
  );
});

export const SeatGrid = memo(function SeatGrid() {
  const seats = useRoom(({ snapshot }) => snapshot.seats);
  return (
    <View style={styles.grid}>
      {seats.map((seat, place) => seat.seat_type !== 'owner' && <SeatTile key={place} seat={seat} />)}
    </View>
  );
});

const SeatTile = memo(function SeatTile({ seat }: { seat: VoiceRoomSeat }) {
  const { commands, layers } = useVisit();
  const press = useRoom(({ roles }) => getSeatPress(seat, roles));
  const commandPending = useRoom((state) => state.commandPending);
  const isSelected = usePart(layers.state, ({ profileUid }) => !!seat.uid && seat.uid === profileUid);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={describeSeat(seat, press)}
      disabled={!press || commandPending}
      style={({ pressed }) => [
        styles.tile,
        !!seat.uid && seat.connection_status === 'away' && styles.away,
        seat.locked && styles.locked,
        isSelected && styles.selected,
        pressed && styles.pressed,
      ]}
      onPress={() => commands.pressSeat(seat)}
    >
      {seat.uid ? <Seated seat={seat} /> : <FreeSeat seat={seat} />}
    </Pressable>
  );
});

function describeSeat(seat: VoiceRoomSeat, press: SeatPress | null): string {
  if (press === 'manage') return `打开${seat.seat_index}号麦位操作`;
  if (press === 'lock') return `${seat.locked ? '解除锁定' : '锁定'}${seat.seat_index}号麦位`;
  return `${getSeatStatusLabel(seat)} ${seat.uid ? nameOf(seat) : '空麦位'}`;
}

function Seated({ seat }: { seat: VoiceRoomSeat }) {
  const isHost = useRoom(({ snapshot }) => snapshot.host_uids.includes(seat.uid));
  return (
    <>
      <View style={[styles.frame, seat.seat_type === 'boss' && styles.gold, isHost && styles.aboveTag]}>
        <SpeakingRing seat={seat} size={70} growth={1.28} />
        <RoomAvatar person={seat} size={60} icon="microphone" />
        {seat.connection_status === 'away' && <AwayCover size={60} />}
        {isHost && <RoomTag text="主持" style={styles.overEdge} />}
      </View>
      <View style={styles.line}>
        <Text style={styles.seatNumber}>{seat.seat_index}</Text>
        <Text numberOfLines={1} style={styles.name}>
          {nameOf(seat)}
        </Text>
      </View>
      <View style={[styles.line, styles.wrapping]}>
        <UserAppearanceBadges user={seat} />
        <GiftValue uid={seat.uid} />
      </View>
    </>
  );
}

function FreeSeat({ seat }: { seat: VoiceRoomSeat }) {
  const isOpenBossSeat = seat.seat_type === 'boss' && !seat.locked;
  const caption = (seat.seat_type === 'player' && `${seat.seat_index}号麦`) || (seat.seat_type === 'boss' && '老板位');
  return (
    <>
      <View style={[styles.frame, styles.free, isOpenBossSeat ? styles.gold : styles.dashed]}>
        {isOpenBossSeat ? (
          <Picture
            source={onFileHost(VOICE_ROOM_BOSS_SEAT_IMAGE_PATH)}
            standIn={<RoomIcon name="crown" size={28} color={COLORS.gold} />}
            style={styles.bossPicture}
          />
        ) : (
          <RoomIcon name={seat.locked ? 'lock' : 'plus'} size={24} color={COLORS.muted} />
        )}
      </View>
      <Text style={[styles.caption, isOpenBossSeat && styles.goldText]}>{seat.locked ? '已锁' : caption}</Text>
    </>
  );
}

const AwayCover = ({ size }: { size: number }) => (
  <View style={[styles.cover, { width: size, height: size, borderRadius: size / 2 }]}>
    <RoomIcon name="coffee" size={22} />
  </View>
);

function GiftValue({ uid }: { uid: string }) {
  const value = useRoom(({ receivedGiftValues }) => receivedGiftValues[uid]);
  return (
    <View style={styles.value}>
      <RoomIcon name="diamond-stone" size={10} color={COLORS.cyan} />
      <Text style={styles.valueText}>{formatReceivedGiftValue(value)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  spotlight: { alignItems: 'center', paddingTop: 12, paddingHorizontal: 24 },
  ownerFrame: { ...centred, width: 74, height: 74, borderWidth: 2, borderRadius: 37, borderColor: COLORS.pink },
  ownerLine: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 10 },
  ownerName: { ...TEXT.small, flexShrink: 1, color: COLORS.ink, fontWeight: '800' },
  overEdge: { position: 'absolute', bottom: -7 },
  aboveTag: { marginBottom: 4 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', columnGap: '1.3%', rowGap: 8, paddingTop: 12, paddingHorizontal: 10 },
  tile: { width: '24%', minHeight: 106, alignItems: 'center', gap: 3 },
  away: { opacity: 0.72 },
  locked: { opacity: 0.62 },
  selected: { transform: [{ scale: 1.04 }] },
  pressed: { opacity: 0.78, transform: [{ scale: 0.96 }] },
  frame: { ...centred, width: 64, height: 64, borderRadius: 32 },
  free: { backgroundColor: GLASS },
  gold: { borderWidth: 2, borderColor: COLORS.gold },
  dashed: { borderWidth: 1, borderStyle: 'dashed', borderColor: 'rgba(155, 169, 207, 0.7)' },
  bossPicture: { width: 60, height: 60, borderRadius: 30 },
  cover: { ...centred, position: 'absolute', backgroundColor: 'rgba(6, 9, 31, 0.56)' },
  line: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 3 },
  wrapping: { flexWrap: 'wrap' },
  seatNumber: {
    ...TEXT.tiny,
    minWidth: 14,
    flexShrink: 0,
    overflow: 'hidden',
    borderRadius: 7,
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
    color: COLORS.ink,
    textAlign: 'center',
  },
  name: { ...TEXT.caption, flexShrink: 1, color: COLORS.ink, fontWeight: '700' },
  caption: { ...TEXT.caption, color: COLORS.muted },
  goldText: { color: COLORS.gold },
  value: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  valueText: { ...TEXT.tiny, color: '#BFEFFF' },
});
