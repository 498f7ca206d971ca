import { giftRecord } from '../gifts/gifts.ts';
import type { Live } from '../ground.ts';
import { levelOf } from '../people/experience.ts';
import type { Person } from '../people/person.ts';
import { appearanceOf } from '../people/profile.ts';
import { type Line, type Member, type Room, type Seat, isPresent, memberIds } from './rooms.ts';

export const userRecord = (person: Person) => ({
  uid: person.id,
  nickname: person.nickname,
  avatar: person.avatar,
  appearance: appearanceOf(person),
  lv: levelOf(person),
  vip: person.vip ? 1 : 0,
  vip_lv: person.vip,
});

export const roomRecord = (room: Room) => ({
  id: room.id,
  title: room.title,
  title_sub: room.notice,
  image: room.image,
  image_bg: room.background,
  type: room.type,
  open: room.isLive ? 1 : 0,
  hot: room.heat,
  online_count: room.members.size,
  owner: userRecord(room.owner),
});

function presenceRecord(room: Room, person: Person) {
  const online = isPresent(room, person);
  return { ...userRecord(person), online, connection_status: online ? 'online' : 'away' };
}

const seatRecord = (room: Room, { index, type, person, isLocked, isMicOn }: Seat) => ({
  seat_index: index,
  seat_type: type,
  locked: isLocked,
  mic_enabled: isMicOn,
  mic_muted: false,
  mic_forced_muted: person !== null && room.sealed.has(person),
  ...(person ? presenceRecord(room, person) : { uid: '', online: false }),
});

const roleOf = (room: Room, person: Person) =>
  person === room.owner ? 'owner' : room.admins.has(person) ? 'admin' : 'member';

export const memberRecord = (room: Room, { person }: Member) => ({
  ...presenceRecord(room, person),
  role: roleOf(room, person),
  message_muted: room.muted.has(person),
});

const snapshotRecord = (room: Room) => ({
  room_id: room.id,
  room_code: String(660_000 + room.id),
  room_type: 'voice',
  is_open: room.isLive ? 1 : 0,
  title: room.title,
  title_sub: room.notice,
  image: room.image,
  image_bg: room.background,
  hot: room.heat,
  owner_uid: room.owner.id,
  members: [...room.members.values()].map((member) => memberRecord(room, member)),
  seats: room.seats.map((seat) => seatRecord(room, seat)),
  boss_queue: room.queue.map(({ person, at }) => ({ ...userRecord(person), applied_at: at })),
  host_uids: [...room.hosts].map(({ id }) => id),
});

export const showRoom = (live: Live, room: Room, to = memberIds(room)) =>
  live.tell(to, 'voice.room.snapshot_changed', {}, snapshotRecord(room));

export function lineRecord(room: Room, line: Line) {
  const { id, type, from, at } = line;
  const common = { room_id: room.id, message_id: id, message_type: type, sender: userRecord(from), created_at: at };
  switch (line.type) {
    case 'entry':
      return { ...common, content: `${from.nickname}进入房间`, entrance_effect: from.entranceEffect };
    case 'gift':
      return {
        ...common,
        // Clients name the line that they make of a gift's frame so; under another name it would show twice.
        message_id: `gift-${id}`,
        receiver: userRecord(line.to),
        gift: giftRecord(line.gift),
        quantity: line.count,
      };
    default:
      return { ...common, content: line.content };
  }
}
