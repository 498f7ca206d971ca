import { type Asked, Refusal, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { World } from '../world.ts';
import { showRoom } from './records.ts';
import { isManager, isStaff, requireManager, requireOwner, requireSayOver } from './rights.ts';
import {
  type Room,
  bossSeatOf,
  dropMember,
  isFree,
  isPresent,
  isQueued,
  leaveQueue,
  memberIds,
  seatOf,
  sit,
  standUp,
} from './rooms.ts';

const ACCEPTING_SECONDS = 10;

type Command = (room: Room, me: Person, asked: Asked) => void;

function seatAt(room: Room, { seat_index }: Asked) {
  const seat = room.seats[whole(seat_index, -1)];
  if (!seat) throw new Refusal('麦位不存在');
  return seat;
}

function ownSeat(room: Room, me: Person) {
  const seat = seatOf(room, me);
  if (!seat) throw new Refusal('你不在麦位上');
  return seat;
}

/** Whoever sits in the seat that a manager acts on. */
function sitterAt(room: Room, me: Person, asked: Asked) {
  const { person } = seatAt(room, asked);
  if (!person) throw new Refusal('该麦位上没有人');
  requireSayOver(room, me, person);
  return person;
}

function headOfQueue(room: Room, me: Person, { target_uid }: Asked) {
  requireManager(room, me);
  const head = room.queue[0]?.person;
  if (head?.id !== whole(target_uid)) throw new Refusal('排麦列表已变化，只能处理队首的申请');
  return head;
}

const lock =
  (isLocked: boolean): Command =>
  (room, me, asked) => {
    requireManager(room, me);
    const seat = seatAt(room, asked);
    if (seat.type === 'owner') throw new Refusal('房主位不能锁定');
    if (seat.type === 'boss' && room.hosts.has(me)) throw new Refusal('主持只能管理普通麦位');
    if (seat.person) throw new Refusal('该麦位上已经有人了');
    seat.isLocked = isLocked;
  };

/** What those in a room may ask for. Each either is refused, or ends with the room shown to everybody. */
export function roomCommands({ clock, live, people, voiceRooms }: World) {
  function targetOf({ target_uid }: Asked) {
    const target = people.byId(whole(target_uid));
    if (!target) throw new Refusal('用户不存在');
    return target;
  }

  function moderated(room: Room, me: Person, asked: Asked) {
    const target = targetOf(asked);
    requireSayOver(room, me, target);
    return target;
  }

  /** Nobody signs in as the owners of the sample rooms, so the service answers for them. */
  function acceptInTime(room: Room, entry: Room['queue'][number]) {
    clock.after(ACCEPTING_SECONDS, () => {
      if (!room.queue.includes(entry) || room.members.get(room.owner)?.connections.size) return;
      if (room.queue[0] !== entry || !isFree(bossSeatOf(room))) return acceptInTime(room, entry);
      sit(room, bossSeatOf(room), entry.person);
      showRoom(live, room);
    });
  }

  const commands: Record<string, Command> = {
    'voice.room.close': (room, me) => {
      requireOwner(room, me);
      const everybody = memberIds(room);
      for (const person of room.members.keys()) dropMember(room, person);
      Object.assign(room, { isLive: false, lines: [] });
      for (const ofThisShow of [room.totals, room.muted, room.sealed]) ofThisShow.clear();
      live.tell(everybody, 'voice.room.closed', { room_id: room.id });
      showRoom(live, room, everybody);
    },

    'voice.seat.mic.enable': (room, me) => {
      const seat = ownSeat(room, me);
      if (room.sealed.has(me)) throw new Refusal('管理员已封麦');
      seat.isMicOn = true;
    },
    'voice.seat.mic.disable': (room, me) => {
      const seat = seatOf(room, me);
      if (seat) seat.isMicOn = false;
    },

    'voice.player_seat.take': (room, me, asked) => {
      const seat = seatAt(room, asked);
      if (seatOf(room, me)) throw new Refusal('你已经在麦位上了');
      if (seat.type !== 'player') throw new Refusal('该麦位不能直接上麦');
      if (!isFree(seat)) throw new Refusal(seat.isLocked ? '该麦位已锁定' : '该麦位上已经有人了');
      sit(room, seat, me);
    },
    'voice.seat.leave': (room, me) => {
      ownSeat(room, me);
      standUp(room, me);
    },
    'voice.seat.remove': (room, me, asked) => standUp(room, sitterAt(room, me, asked)),
    'voice.seat.mute': (room, me, asked) => {
      room.sealed.add(sitterAt(room, me, asked));
      // Lifting the seal must not open a microphone that its owner believes to be off.
      seatAt(room, asked).isMicOn = false;
    },
    'voice.seat.unmute': (room, me, asked) => room.sealed.delete(sitterAt(room, me, asked)),
    'voice.seat.lock': lock(true),
    'voice.seat.unlock': lock(false),

    'voice.boss_queue.apply': (room, me) => {
      if (isManager(room, me)) throw new Refusal('管理员和主持不能申请老板位');
      if (seatOf(room, me)) throw new Refusal('你已经在麦位上了');
      if (isQueued(room, me)) return;
      const entry = { person: me, at: clock.now() };
      room.queue.push(entry);
      if (room.acceptsApplicants) acceptInTime(room, entry);
    },
    'voice.boss_queue.cancel': leaveQueue,
    'voice.boss_queue.approve': (room, me, asked) => {
      const head = headOfQueue(room, me, asked);
      const seat = bossSeatOf(room);
      if (!isFree(seat)) throw new Refusal(seat.isLocked ? '老板位已锁定' : '老板位上已经有人了');
      sit(room, seat, head);
    },
    'voice.boss_queue.reject': (room, me, asked) => leaveQueue(room, headOfQueue(room, me, asked)),

    'voice.member.message.mute': (room, me, asked) => room.muted.add(moderated(room, me, asked)),
    'voice.member.message.unmute': (room, me, asked) => room.muted.delete(moderated(room, me, asked)),
    'voice.member.blacklist.add': (room, me, asked) => {
      const target = moderated(room, me, asked);
      live.tell(memberIds(room), 'voice.room.member.blacklisted', {}, { room_id: room.id, target_uid: target.id });
      dropMember(room, target);
      room.hosts.delete(target);
      room.admins.delete(target);
      room.removed.add(target);
    },

    'voice.host.assign': (room, me, asked) => {
      requireOwner(room, me);
      const target = targetOf(asked);
      if (isStaff(room, target)) throw new Refusal('房主和管理员不能设为主持');
      if (!seatOf(room, target) || !isPresent(room, target)) throw new Refusal('只能把麦上在线的用户设为主持');
      room.hosts.add(target);
    },
    'voice.host.revoke': (room, me, asked) => {
      requireOwner(room, me);
      room.hosts.delete(targetOf(asked));
    },
  };

  for (const [action, obey] of Object.entries(commands)) {
    live.on(action, (asked, me, connection) => {
      // A command names no room: it is meant for the one that this very device has joined.
      const room = voiceRooms.all().find(({ members }) => members.get(me)?.connections.has(connection));
      if (!room) throw new Refusal('请先进入房间');
      obey(room, me, asked);
      showRoom(live, room);
      return { room_id: room.id };
    });
  }
}
