import { OWNER } from '../accounts.ts';

export const voiceRooms = [
  '/voice',
  '/voice-rooms',
  '/voice/create',
  '/voice-room?id=101',
  '/voice-room/106',
  '/me/voice-room',
  { path: '/me/voice-room', as: OWNER },
];
