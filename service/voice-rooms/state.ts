import type { Ground } from '../ground.ts';
import { createRooms } from './rooms.ts';
import { openSampleRooms } from './sample/rooms.ts';

export function voiceRoomState({ clock, people }: Ground) {
  const voiceRooms = createRooms(clock);
  openSampleRooms(voiceRooms, people);
  return { voiceRooms };
}
