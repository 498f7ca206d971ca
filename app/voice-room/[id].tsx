export { VoiceRoomScreen as default } from '@/features/voice-rooms/room/room-screen';
