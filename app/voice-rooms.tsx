export { VoiceRoomsScreen as default } from '@/features/voice-rooms/lobby/rooms-screen';
