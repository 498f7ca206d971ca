import { page, text, whole } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import { roomCommands } from './commands.ts';
import { roomGiftCalls } from './gift-calls.ts';
import { lineCalls } from './line-calls.ts';
import { ownerCalls } from './owner-calls.ts';
import { ROOM, pageSize } from './paths.ts';
import { presenceCommands } from './presence.ts';
import { roomRecord } from './records.ts';
import { relayCalls } from './voice-socket.ts';

export function voiceRoomCalls(calls: Calls, world: World) {
  const { open, signedIn } = calls;
  const { voiceRooms } = world;
  for (const part of [ownerCalls, lineCalls, roomGiftCalls, relayCalls]) part(calls, world);
  presenceCommands(world);
  roomCommands(world);

  open.post('/api/v2/realtime/rooms', (asked) => {
    const type = text(asked.xiaolei);
    const rooms = voiceRooms.all().filter((room) => room.isLive && (!type || room.type === type));
    return page(rooms.sort((one, other) => other.heat - one.heat).map(roomRecord), asked, pageSize(asked));
  });

  signedIn.post(`${ROOM}/detail`, ({ room_id }) => {
    const room = voiceRooms.find(room_id);
    return { ...roomRecord(room), status: voiceRooms.isApproved(room) ? 1 : 0 };
  });

  // The link that people share.
  open.get(
    '/h5/voice-room',
    ({ id }) => new Response(null, { status: 302, headers: { Location: `/voice-room?id=${whole(id)}` } }),
  );
}
