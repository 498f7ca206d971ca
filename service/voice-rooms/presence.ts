import { Refusal } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { World } from '../world.ts';
import { memberRecord, showRoom } from './records.ts';
import { type Member, type Room, dropMember, memberIds, ownerSeatOf, seatOf, sit } from './rooms.ts';

const KEPT_SECONDS = 30;

/** Coming, going, and losing the connection. */
export function presenceCommands({ clock, live, voiceRooms }: World) {
  /** The latest absence of each member: the end of an earlier one takes nobody out. */
  const absences = new WeakMap<Member, object>();

  /** Where somebody is; a regular is in several rooms, but in only one of them with a device. */
  const visitsOf = (me: Person) =>
    voiceRooms.all().flatMap((room) => {
      const member = room.members.get(me);
      return member && (!member.isRegular || member.connections.size > 0) ? [{ room, member }] : [];
    });

  function leave(room: Room, { person, isRegular, connections }: Member) {
    connections.clear();
    const seat = seatOf(room, person);
    if (seat) seat.isMicOn = false;
    if (!isRegular) dropMember(room, person);
    showRoom(live, room);
  }

  live.on('voice.room.join', ({ room_id }, me, connection) => {
    const room = voiceRooms.find(room_id);
    if (room.removed.has(me)) throw new Refusal('你已被移出该房间，无法再次进入');
    if (!room.isLive && me !== room.owner) throw new Refusal('房主暂未开播', 'ROOM_NOT_LIVE');

    for (const earlier of visitsOf(me).filter((visit) => visit.room !== room)) {
      const isElsewhere = [...earlier.member.connections].some((other) => other !== connection);
      leave(earlier.room, earlier.member);
      // Another device still shows that room, and must close its microphone.
      if (isElsewhere) showRoom(live, earlier.room, [me.id]);
    }

    const known = room.members.get(me);
    const member = known ?? { person: me, connections: new Set(), isRegular: false, isAway: false };
    // A regular's open microphone is the service's play; the person who comes in has opened none.
    const seat = member.isRegular && member.connections.size === 0 && seatOf(room, me);
    if (seat) seat.isMicOn = false;
    member.connections.add(connection);
    member.isAway = false;
    room.members.set(me, member);
    if (!known && me === room.owner) sit(room, ownerSeatOf(room), me);
    showRoom(live, room);
    if (!known) {
      live.tell(memberIds(room), 'voice.room.member.joined', {
        room_id: room.id,
        member: { ...memberRecord(room, member), entrance_effect: me.entranceEffect },
        joined_at: clock.now(),
      });
    }
    return { room_id: room.id };
  });

  // Never refused: the client has moved on, and would show the refusal in its next room.
  live.on('voice.room.leave', (_, me, connection) => {
    for (const { room, member } of visitsOf(me)) {
      member.connections.delete(connection);
      if (member.connections.size === 0) leave(room, member);
    }
    return {};
  });

  live.onLost((me, connection) => {
    for (const { room, member } of visitsOf(me)) {
      if (!member.connections.delete(connection) || member.connections.size > 0) continue;
      if (member.isRegular) return leave(room, member);
      const absence = {};
      absences.set(member, absence);
      member.isAway = true;
      showRoom(live, room);
      clock.after(KEPT_SECONDS, () => {
        if (member.isAway && absences.get(member) === absence && room.members.get(me) === member) leave(room, member);
      });
    }
  });
}
