import { isPlatformStaff } from '../badges';
import type { RoomPerson, VoiceRoomMember, VoiceRoomSeat, VoiceRoomSnapshot } from '../records';

/** An empty id is nobody's: a free seat has one, and so has a guest. */
export const findByUid = <T extends { uid: string }>(people: T[], uid: string): T | undefined =>
  uid ? people.find((person) => person.uid === uid) : undefined;

/** Being a host makes nobody staff. */
const isStaff = (member: VoiceRoomMember | undefined) =>
  !!member && (member.role === 'owner' || member.role === 'admin' || isPlatformStaff(member.platform_role));

export const isFreePlayerSeat = (seat: VoiceRoomSeat) => seat.seat_type === 'player' && !seat.uid;

export type RoomRoles = ReturnType<typeof getRoomRoles>;

/** Who the viewer is in this room. The service checks every right again. */
export function getRoomRoles(snapshot: VoiceRoomSnapshot, ownerOfDetail: RoomPerson | null, viewerUid: string) {
  const { seats, members, host_uids, boss_queue } = snapshot;
  const ownSeat = findByUid(seats, viewerUid);
  const ownMember = findByUid(members, viewerUid);
  const ownerSeat = seats.find((seat) => seat.seat_type === 'owner');
  const roomOwner: RoomPerson | null = ownerSeat?.uid
    ? ownerSeat
    : (members.find((member) => member.role === 'owner') ?? ownerOfDetail);
  const ownerUid = roomOwner?.uid || snapshot.owner_uid;
  const isRoomHost = host_uids.includes(viewerUid);
  return {
    viewerUid,
    ownSeat,
    ownMember,
    ownerSeat,
    roomOwner,
    ownerUid,
    isRoomOwner: !!viewerUid && viewerUid === ownerUid,
    isRoomHost,
    isRoomManager: isRoomHost || isStaff(ownMember),
    inBossQueue: !!findByUid(boss_queue, viewerUid),
    viewerMessageMuted: !!ownMember?.message_muted,
    /** What the room says of the viewer's microphone; the sound follows it. */
    micOn: !!ownSeat && ownSeat.mic_enabled && !ownSeat.mic_muted && !ownSeat.mic_forced_muted,
  };
}

/** What the viewer may do to somebody, wherever that person sits now. */
export function getRightsOver(profileUid: string, snapshot: VoiceRoomSnapshot, roles: RoomRoles) {
  const profileSeat = findByUid(snapshot.seats, profileUid);
  const profileMember = findByUid(snapshot.members, profileUid);
  const isHost = snapshot.host_uids.includes(profileUid);
  const isWithinReach = !!profileUid && profileUid !== roles.viewerUid && profileSeat?.seat_type !== 'owner';
  // A host's limits hold whatever else the host is.
  const outranksViewer = roles.isRoomHost && (isHost || isStaff(profileMember));
  const canModerateMember = roles.isRoomManager && isWithinReach && !outranksViewer;
  return {
    profileSeat,
    profileMember,
    isHost,
    canModerateMember,
    canManageMemberSeat: canModerateMember && !!profileSeat,
    canAssignHost: roles.isRoomOwner && isWithinReach && !isStaff(profileMember) && !!profileSeat?.online,
  };
}

export type SeatPress = 'profile' | 'manage' | 'lock' | 'take' | 'queue';

/** What a press on a seat of the grid does; null where it does nothing. */
export function getSeatPress(seat: VoiceRoomSeat, { isRoomManager, isRoomHost }: RoomRoles): SeatPress | null {
  if (seat.uid) return 'profile';
  if (seat.seat_type === 'owner') return null;
  if (isRoomManager && seat.seat_type === 'player') return 'manage';
  if (isRoomManager && !isRoomHost) return 'lock';
  if (seat.locked) return null;
  if (seat.seat_type === 'player') return 'take';
  return seat.seat_type === 'boss' ? 'queue' : null;
}
