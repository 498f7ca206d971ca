/*
 * Turns presses in a voice room into commands for its service, each checked first against the
 * current roles and seats. A press on a seat is sorted by getSeatPress and then opens a layer or
 * runs one of the seat commands. Commands about a person take that person from the open profile
 * layer, so they must run before it closes. Several close the layers only once send reports
 * success.
 */
import { showAppToast } from '@/ui/overlay/toast';

import type { VoiceRoomSeat } from '../records';
import type { LiveRoom } from './live-room';
import { getRightsOver, getSeatPress, isFreePlayerSeat } from './roles';
import type { RoomLayers } from './room-layers';

/** What the room's controls ask of the service. Each looks at the newest snapshot, not at the one that was drawn. */
export function createRoomCommands(room: LiveRoom, layers: RoomLayers) {
  const send = room.sendGuardedRoomCommand;
  const roles = () => room.state.get().roles;
  const seatAt = (index: number) => room.state.get().snapshot.seats.find((seat) => seat.seat_index === index);

  // With no profile open the uid is empty, getRightsOver then grants nothing, and the commands
  // built on this send nothing.
  function target() {
    const { profileUid } = layers.state.get();
    return { target_uid: profileUid, ...getRightsOver(profileUid, room.state.get().snapshot, roles()) };
  }

  function takePlayerSeat({ seat_index }: VoiceRoomSeat) {
    // The seat passed in may be out of date, so only its index is used. Somebody may have sat down
    // or locked it since it was drawn.
    const seat = seatAt(seat_index);
    if (!seat || !isFreePlayerSeat(seat) || seat.locked || roles().ownSeat) return;
    if (send('voice.player_seat.take', { seat_index })) layers.close();
  }

  function toggleSeatLock({ seat_index }: VoiceRoomSeat) {
    const seat = seatAt(seat_index);
    // An occupied seat gives "profile" and is left alone, so only free seats are locked or
    // unlocked.
    const press = seat && getSeatPress(seat, roles());
    if (!seat || (press !== 'manage' && press !== 'lock')) return;
    if (send(seat.locked ? 'voice.seat.unlock' : 'voice.seat.lock', { seat_index })) layers.close();
  }

  function openBossQueue() {
    const { isRoomManager, ownSeat, inBossQueue } = roles();
    // A seated viewer who manages nothing stops here; the layers would close the queue on the next
    // room change anyway.
    if (!isRoomManager && ownSeat) return;
    // Managers only look at the queue, and whoever already waits does not apply twice.
    if (!isRoomManager && !inBossQueue) send('voice.boss_queue.apply');
    layers.show({ bossQueueOpen: true });
  }

  const openProfile = (profileUid: string) => layers.show({ profileUid });
  const openManagerSeatDrawer = (managerSeatIndex: number) => layers.show({ managerSeatIndex });

  return {
    takePlayerSeat,
    toggleSeatLock,
    openBossQueue,
    openProfile,

    pressSeat: (seat: VoiceRoomSeat) => {
      const press = getSeatPress(seat, roles());
      if (press === 'profile') openProfile(seat.uid);
      if (press === 'manage') openManagerSeatDrawer(seat.seat_index);
      if (press === 'lock') toggleSeatLock(seat);
      if (press === 'take') takePlayerSeat(seat);
      if (press === 'queue') openBossQueue();
    },

    cancelBossQueueApplication: () => {
      if (!layers.state.get().cancelApplyConfirmOpen || !roles().inBossQueue) return;
      // Closing before sending clears cancelApplyConfirmOpen, so a second tap stops at the check
      // above.
      layers.close();
      if (send('voice.boss_queue.cancel')) showAppToast({ type: 'success', message: '撤回成功' });
      else showAppToast({ type: 'error', message: '撤回申请未发送，请稍后重试' });
    },

    answerApplication: (answer: 'approve' | 'reject', target_uid: string) => {
      if (target_uid && roles().isRoomManager) send(`voice.boss_queue.${answer}`, { target_uid });
    },

    leaveOwnSeat: () => {
      // The layers close even when there was no seat to leave.
      if (roles().ownSeat) send('voice.seat.leave');
      layers.close();
    },

    toggleHost: () => {
      const { target_uid, canAssignHost, isHost } = target();
      // Revoking needs the same right as assigning, so a host who is offline or has no seat cannot
      // be revoked here.
      if (canAssignHost) send(isHost ? 'voice.host.revoke' : 'voice.host.assign', { target_uid });
    },

    removeFromSeat: () => {
      const { canManageMemberSeat, profileSeat } = target();
      if (canManageMemberSeat && send('voice.seat.remove', { seat_index: profileSeat?.seat_index })) layers.close();
    },

    toggleSeatMicMute: () => {
      const { canManageMemberSeat, profileSeat } = target();
      // Without a seat this picks mute, but canManageMemberSeat is then false and nothing is sent.
      const action = profileSeat?.mic_forced_muted ? 'voice.seat.unmute' : 'voice.seat.mute';
      if (canManageMemberSeat) send(action, { seat_index: profileSeat?.seat_index });
    },

    toggleMemberMessageMute: () => {
      const { target_uid, canModerateMember, profileMember } = target();
      const action = profileMember?.message_muted ? 'voice.member.message.unmute' : 'voice.member.message.mute';
      if (canModerateMember) send(action, { target_uid });
    },

    blacklistMember: () => {
      const { target_uid, canModerateMember } = target();
      if (canModerateMember && send('voice.member.blacklist.add', { target_uid })) layers.close();
    },
  };
}
