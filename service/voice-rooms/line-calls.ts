import { type Asked, Refusal, fileAddress, page, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { ROOM, pageSize } from './paths.ts';
import { lineRecord } from './records.ts';
import { requireSayOver } from './rights.ts';
import { type Line, type Room, memberIds } from './rooms.ts';

const LONGEST_LINE = 500;

export function lineCalls({ signedIn }: Calls, { clock, live, voiceRooms }: World) {
  signedIn.post(`${ROOM}/messages`, (asked, me) => {
    const room = voiceRooms.findAsMember(asked.room_id, me);
    const [type, content] = [text(asked.message_type), text(asked.content)];
    if (room.muted.has(me)) throw new Refusal('你已被禁言');
    if (type !== 'text' && type !== 'image') throw new Refusal('不支持的消息类型');
    if (!content) throw new Refusal('消息内容不能为空');
    if (content.length > LONGEST_LINE) throw new Refusal(`消息不能超过${LONGEST_LINE}个字`);
    if (type === 'image') fileAddress(content);
    const line: Line = { id: voiceRooms.nextNumber(), from: me, at: clock.now(), type, content };
    room.lines.push(line);
    const record = lineRecord(room, line);
    live.tell(memberIds(room), 'voice.room.message.created', record);
    return record;
  });

  // Pages go back in time, but each runs forward: clients keep lines of the same second as they come.
  signedIn.post(`${ROOM}/history`, (asked, me) => {
    const room = voiceRooms.findAsMember(asked.room_id, me);
    const { data, ...paging } = page(room.lines.toReversed(), asked, pageSize(asked));
    return { ...paging, data: data.reverse().map((line) => lineRecord(room, line)) };
  });

  function findLine({ message_id }: Asked, me: Person) {
    for (const room of voiceRooms.all().filter(({ members }) => members.has(me))) {
      const line = room.lines.find(({ id, type }) => id === whole(message_id) && type !== 'gift');
      if (line) return { room, line };
    }
    throw new Refusal('消息不存在');
  }

  function takeOut(room: Room, line: Line, how: 'recalled' | 'removed') {
    room.lines = room.lines.filter((other) => other !== line);
    const about = { room_id: room.id, message_id: line.id };
    live.tell(memberIds(room), `voice.room.message.${how}`, about);
    return about;
  }

  signedIn.post(`${ROOM}/messages/recall`, (asked, me) => {
    const { room, line } = findLine(asked, me);
    if (line.from !== me) throw new Refusal('只能撤回自己的消息');
    return takeOut(room, line, 'recalled');
  });

  signedIn.post(`${ROOM}/messages/remove`, (asked, me) => {
    const { room, line } = findLine(asked, me);
    requireSayOver(room, me, line.from);
    return takeOut(room, line, 'removed');
  });
}
