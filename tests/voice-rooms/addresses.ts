export const voiceRooms = [
  '/voice',
  '/voice-rooms',
  '/voice/create',
  '/voice-room?id=101',
  '/voice-room/106',
  '/me/voice-room',
  { path: '/me/voice-room', as: '13800000003' },
];
